/*
 * Shows the consumer page of one version in a modal, drawn from the snapshot that came with the
 * queue item, so opening it starts no request of its own here.
 */
import { ProductPreview } from '#catalogue/published/preview/ProductPreview.tsx';
import type { Device } from '#catalogue/published/renderer/PublishedTravelDetailContent.tsx';
import { ConsoleCloseButton, ConsoleModal } from '#ui/console/ConsoleModal.tsx';
import type { ProductVersionReviewItem } from './productVersion.ts';

interface ProductPreviewModalProps {
  item: ProductVersionReviewItem;
  device: Device;
  onClose: () => void;
}

/**
 * The snapshot can be null by its type, but the card disables its opening button in that case, so
 * the admission page opens this only for versions that have one.
 */
export function ProductPreviewModal({ item, device, onClose }: ProductPreviewModalProps) {
  return (
    <ConsoleModal
      label="消费者页面预览"
      onClose={onClose}
      width="min(1080px, 100%)"
      maxHeight="94vh"
      padding={0}
      overlayStyle={{ padding: '12px' }}
    >
      <div className="admission-preview">
        <header>
          <div>
            <h2>消费者页面预览</h2>
            <p className="hq-muted">{item.title}</p>
          </div>
          <ConsoleCloseButton label="关闭消费者页面预览" onClick={onClose} />
        </header>
        <div className="admission-preview-page">
          <ProductPreview snapshot={item.snapshot} device={device} consumerOnly />
        </div>
      </div>
    </ConsoleModal>
  );
}
