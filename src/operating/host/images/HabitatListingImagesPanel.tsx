/*
 * Shows the habitat's picture slots, with upload, clearing and a large preview, and a row of pills
 * that sums up progress. Without a habitat it shows a hint, since the actions need a habitat's id.
 * Changes go through the shared action runner; the pictures shown come back in through the
 * `habitat` prop and aren't stored here. The one local state is the slot being previewed.
 */
import { useState } from 'react';
import { clearImage, uploadImage } from '#operating/host/hostActions.ts';
import type { HostHabitat } from '#operating/host/hostConsoleState.ts';
import { HostConsoleModal } from '#operating/host/hostParts.tsx';
import { useActions } from '#ui/console/actions.tsx';
import { ConsoleSection, Pills, TonePill } from '#ui/console/CommercePrimitives.tsx';
import { ConsoleNote } from '#ui/console/ConsolePanels.tsx';
import { PictureSlot, PictureSlots } from '#ui/files/PictureSlot.tsx';
import { HABITAT_IMAGE_SLOTS, type HabitatImageSlot, isEmptyImageSlot } from './imageSlots.ts';

interface HabitatListingImagesPanelProps {
  habitat: HostHabitat | null;
  canManageImages: boolean;
}

export function HabitatListingImagesPanel({ habitat, canManageImages }: HabitatListingImagesPanelProps) {
  // Holds the slot as it was when opened. A later `habitat` doesn't change an open preview until
  // it is closed and opened again.
  const [previewed, setPreviewed] = useState<HabitatImageSlot | null>(null);
  // The pills draw on two sources: the finished count and the "required" flag are the server's,
  // while the number of empty slots is counted here from the addresses. The total is the length of
  // the fixed list, so it stays 9 whatever the server sends.
  return (
    <ConsoleSection
      title="上架图片"
      subtitle="上传供应方准备好的实景图或按提示词生成后的效果图。上传即作为平台可审材料；必需图齐后即可送审。"
    >
      {habitat ? (
        <>
          <Pills>
            <TonePill label={`已完成 ${habitat.imageReadyCount} / ${HABITAT_IMAGE_SLOTS.length} 张`} />
            <TonePill
              tone={habitat.requiredImageSlotsReady ? 'green' : 'gold'}
              label={`门面必需图 ${habitat.requiredImageSlotsReady ? '已齐' : '未齐'}`}
            />
            <TonePill label={`空缺槽位 ${habitat.imageSlotList.filter(isEmptyImageSlot).length} 张`} />
            <TonePill label="上传即进入平台审校材料" />
          </Pills>
          <PictureSlots>
            {habitat.imageSlotList.map((slot) => (
              <SlotCard
                key={slot.slotKey}
                id={habitat.id}
                slot={slot}
                canManage={canManageImages}
                onPreview={() => setPreviewed(slot)}
              />
            ))}
          </PictureSlots>
        </>
      ) : (
        <ConsoleNote dashed>先创建民宿，再来挂图片槽位。</ConsoleNote>
      )}
      {previewed && (
        <HostConsoleModal title={previewed.label} closeLabel="关闭预览" onClose={() => setPreviewed(null)}>
          <img className="host-preview" src={previewed.url} alt={previewed.label} />
        </HostConsoleModal>
      )}
    </ConsoleSection>
  );
}

interface SlotCardProps {
  id: string;
  slot: HabitatImageSlot;
  canManage: boolean;
  onPreview: () => void;
}

/**
 * One card per slot, keyed by `slotKey`. Running actions are shared between the cards, so the
 * label and the lock are worked out separately: the card whose key matches says "上传中..." or
 * "清空中...", while a busy 'slot' key disables its neighbours as well.
 */
function SlotCard({ id, slot, canManage, onPreview }: SlotCardProps) {
  const { run, tell, runningOn, busyKeys } = useActions();
  const { slotKey, required } = slot;

  // Resolves to true when the upload is done and to false when it failed or was refused, which is
  // what the picture slot gets back from `onPick`.
  async function upload(file: File) {
    // The browser derives `type` mostly from the file's extension, and it is empty for kinds it
    // doesn't know. Such a file is refused here, before a request is made.
    if (file.type.startsWith('image/')) return (await run(uploadImage, { id, slotKey, file })).status === 'done';
    tell({ tone: 'red', text: '这里只支持上传图片文件。' });
    return false;
  }

  return (
    <PictureSlot
      title={slot.label}
      badge={<small>{slot.status}</small>}
      hint={required ? <b>公开门面必需图</b> : '可后补'}
      url={slot.url}
      emptyText="空缺槽位，请上传准备好的图片"
      chooseText={runningOn(uploadImage)?.slotKey === slotKey ? '上传中...' : '上传图片'}
      removeText={runningOn(clearImage)?.slotKey === slotKey ? '清空中...' : '清空'}
      disabled={!canManage || busyKeys.has('slot')}
      onPick={upload}
      onRemove={() => run(clearImage, { id, slotKey })}
      onOpen={onPreview}
    >
      <p>{slot.note || '优先无人画面；如必须有人，只允许远景小比例人物、背影或侧影。'}</p>
    </PictureSlot>
  );
}
