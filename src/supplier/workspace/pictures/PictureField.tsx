/*
 * Joins a file field to the draft's picking, so that single places and batches share one busy
 * state, one set of accepted types and one way to start. The hook's result is spread into
 * PictureField, which turns isBusy into the button's text.
 */
import type { ComponentProps } from 'react';
import type { ProductVersionDraft } from '#supplier/workspace/draft/versionDraft.ts';
import type { DraftCopy } from '#supplier/workspace/editor/DraftCopy.ts';
import { FileInputField } from '#ui/files/FileInputField.tsx';
import { PRODUCT_IMAGE_TYPES } from './phase1MediaGovernance.ts';

/** `take` gets the draft as it is when the picks before this one have arrived. */
export function usePicturePicks(
  { pick, isPicking }: DraftCopy,
  field: string,
  take: (files: File[], draft: ProductVersionDraft) => Promise<void>,
) {
  // The field name is also what isPicking is asked about, so two fields with the same name would
  // show each other's busy state.
  const onFiles = (files: File[]) => pick(field, (draft) => take(files, draft), '读取图片失败');
  return { isBusy: isPicking(field), onFiles };
}

type PictureFieldProps = Omit<ComponentProps<typeof FileInputField>, 'accept'> & { isBusy: boolean };

export function PictureField({ isBusy, ...field }: PictureFieldProps) {
  return (
    <FileInputField {...field} accept={PRODUCT_IMAGE_TYPES.join()} chooseText={isBusy ? '正在优化…' : '选择图片'} />
  );
}
