import type { ComponentProps } from 'react';
import type { ProductVersionDraft } from '#supplier/workspace/draft/versionDraft.ts';
import type { DraftCopy } from '#supplier/workspace/editor/DraftCopy.ts';
import { useRunning } from '#supplier/workspace/useRunning.ts';
import { FileInputField } from '#ui/files/FileInputField.tsx';
import { PRODUCT_IMAGE_TYPES } from './phase1MediaGovernance.ts';

/** `take` gets the draft as it is when the picks before this one have arrived. */
export function usePicturePicks(
  { pick }: DraftCopy,
  take: (files: File[], draft: ProductVersionDraft) => Promise<void>,
) {
  const [isBusy, watch] = useRunning();
  return { isBusy, onFiles: (files: File[]) => watch(pick((draft) => take(files, draft), '读取图片失败')) };
}

type PictureFieldProps = Omit<ComponentProps<typeof FileInputField>, 'accept'> & { isBusy: boolean };

export function PictureField({ isBusy, ...field }: PictureFieldProps) {
  return (
    <FileInputField {...field} accept={PRODUCT_IMAGE_TYPES.join()} chooseText={isBusy ? '正在优化…' : '选择图片'} />
  );
}
