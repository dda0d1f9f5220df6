/*
 * Closes the listing form with a note to the platform, a summary of the changes found and the
 * buttons to save, submit and clear. The state belongs to the bench: a typed note goes out through
 * bench.apply and comes back in work. Saving and submitting both run persistProduct and differ
 * only in forReview.
 */
import { Send } from 'lucide-react';
import { ActionButton } from '#ui/console/actions.tsx';
import { TonePill } from '#ui/console/CommercePrimitives.tsx';
import { ConsoleButton } from '#ui/console/ConsoleControls.tsx';
import { TextAreaField } from '#ui/form/fields.tsx';
import { FormSection } from './FormSection.tsx';
import type { ListingProduct } from './listingProduct.ts';
import type { ModeTexts } from './modeTexts.ts';
import { persistProduct } from './persistProduct.ts';
import type { Workbench } from './useWorkbench.ts';
import { type ListingWork, productChangeLabels, withWork } from './workbenchState.ts';

/**
 * Detected changes come first; without them, the base snapshot tells an edit that has changed
 * nothing from a new entry. With one changed label the pill reads 识别到 1 项变更 in gold, while the
 * other two cases leave tone undefined.
 */
function changeSummary(work: ListingWork) {
  const labels = productChangeLabels(work);
  if (labels.length > 0) {
    const text = `本次系统识别到的改动：${labels.join('、')}。平台审核台会同步看到你的说明和改动摘要。`;
    return { label: `识别到 ${labels.length} 项变更`, tone: 'gold', text };
  }
  return work.productBaseSnapshot
    ? { label: '暂未识别到字段变化', text: '如果这是一次价格或资料修正，请先完成至少一项字段修改，再提交给平台。' }
    : { label: '当前为全新录入', text: '全新录入商品时，这一栏可作为上新重点说明，帮助平台更快理解审核重点。' };
}

interface ListingSubmissionBarProps {
  bench: Workbench;
  texts: ModeTexts;
  products: readonly ListingProduct[] | undefined;
  /** The listing being edited is on sale. */
  isApproved: boolean;
}

export function ListingSubmissionBar({ bench, texts, products, isApproved }: ListingSubmissionBarProps) {
  const { work, isSaving } = bench;
  const { label, tone, text } = changeSummary(work);
  // Only the wording depends on isApproved; the action and its arguments are the same for a draft
  // and for an approved listing.
  const [save, submit] = isApproved ? ['更新已获批商品', '提交平台复核'] : ['保存草稿', '提交平台审核'];
  // Shared by both buttons, so that neither can be pressed while the other one's work is running.
  const saving = { action: persistProduct, disabled: isSaving };
  // The title marks the note as required in every mode but CREATE. That is only a label: nothing
  // in this component holds back a submission without a note.
  return (
    <>
      <FormSection
        title={`${texts.noteLabel}${work.productWorkbenchMode === 'CREATE' ? '（选填）' : '（提交必填）'}`}
        hint={text}
        badge={<TonePill label={label} tone={tone} />}
      >
        <TextAreaField
          label="填写给平台的说明"
          path="productSubmissionNote"
          rows={3}
          placeholder={texts.notePlaceholder}
          value={work.productSubmissionNote}
          disabled={isSaving}
          onChange={(productSubmissionNote) => bench.apply(withWork({ productSubmissionNote }))}
        />
      </FormSection>
      <footer className="listing-buttons">
        <ActionButton {...saving} on={{ bench, products, forReview: false }}>
          {isSaving ? '正在保存...' : save}
        </ActionButton>
        <ActionButton {...saving} on={{ bench, products, forReview: true }} tone="gold" solid icon={Send}>
          {isSaving ? '正在提交...' : submit}
        </ActionButton>
        <ConsoleButton onClick={bench.resetForm}>清空</ConsoleButton>
      </footer>
    </>
  );
}
