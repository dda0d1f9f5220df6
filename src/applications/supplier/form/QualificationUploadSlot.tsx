/*
 * Shows one document's pages and turns newly picked files into data URLs that join or replace
 * them. A pick runs through `take`: first the refusal check, then the reading, then the change for
 * the parent, and last the callback that gets the files with their URLs. The parent holds the
 * pages; only the refusal text and the wish to replace reused pages live here. While every page is
 * a stored one, a short notice stands in for the file field until the user asks for a change.
 */
import { CircleCheck } from 'lucide-react';
import { use, useState } from 'react';
import { PageFileReadings } from '#applications/frame/useFileReadings.ts';
import type { PickedPage } from '#applications/supplier/recognition/useRecognition.ts';
import { browserFeedback } from '#ui/browser/browserFeedback.ts';
import { readFilesAsDataUrls } from '#ui/browser/fileReaders.ts';
import { FileInputField } from '#ui/files/FileInputField.tsx';
import { PickedFiles } from '#ui/files/PickedFiles.tsx';
import { type FieldFrame, LabeledField } from '#ui/form/fields.tsx';
import { ACCEPTED_TYPES, isReused, pickRefusal, withPickedPages } from './uploadSlot.ts';

export interface QualificationUploadSlotProps extends FieldFrame {
  value: readonly string[];
  disabled?: boolean;
  /** Gets a change to apply to the latest pages: reading the files takes a while. */
  onChange: (change: (pages: readonly string[]) => string[]) => void;
  onFilesSelected?: (pages: PickedPage[]) => unknown;
}

/** The pages of one document. */
export function QualificationUploadSlot({
  value,
  disabled,
  onChange,
  onFilesSelected,
  ...frame
}: QualificationUploadSlotProps) {
  const [isReplacing, setReplacing] = useState(false);
  const [refusal, setRefusal] = useState('');
  const watchReading = use(PageFileReadings);
  const isHeld = isReused(value);

  /** In some web views nobody sees the browser's dialog. */
  function refuse(reason: string) {
    setRefusal(reason);
    browserFeedback.alert(reason);
    return false;
  }

  // Resolves to true once the pages were handed on and to false on a refusal; a failed reading
  // counts as a refusal instead of rejecting.
  async function take(files: File[]) {
    // Counts the pages of this render. If more arrive while the files are read, `withPickedPages`
    // still cuts the list to the limit.
    const reason = pickRefusal(value, files);
    if (reason) return refuse(reason);
    setRefusal('');
    let picked: string[];
    try {
      picked = await readFilesAsDataUrls(files);
      onChange((pages) => withPickedPages(pages, picked));
    } catch (error) {
      return refuse((error instanceof Error && error.message) || '材料读取失败');
    }
    // Otherwise the slot would stay in replace mode and skip the notice once all its pages are
    // stored ones again.
    setReplacing(false);
    onFilesSelected?.(files.map((file, place) => ({ file, url: picked[place] ?? '' })));
    return true;
  }

  // Goes by the URL shown at that index, since positions in the latest list may have shifted by
  // the time the change is applied.
  const remove = (index: number) => onChange((pages) => pages.filter((page) => page !== value[index]));
  const pages = (
    <PickedFiles urls={value} nameOf={(place) => `材料 ${place}`} onRemove={disabled || isHeld ? undefined : remove} />
  );

  if (isHeld && !isReplacing) {
    return (
      <LabeledField {...frame}>
        {({ id }) => (
          <>
            <div className="slot-reused">
              <CircleCheck size={17} aria-hidden />
              <output id={id}>平台已有并自动复用，无需重新上传</output>
              {!disabled && (
                <button type="button" aria-label={`需要更换：${frame.label}`} onClick={() => setReplacing(true)}>
                  需要更换
                </button>
              )}
            </div>
            {pages}
          </>
        )}
      </LabeledField>
    );
  }

  const addText = value.length > 0 ? `已上传 ${value.length} 页，可继续添加` : '拍照或选择图片／PDF';
  return (
    <FileInputField
      {...frame}
      error={refusal || frame.error}
      accept={ACCEPTED_TYPES.join()}
      disabled={disabled}
      chooseText={isHeld ? '选择新的材料替换已有文件' : addText}
      onFiles={(files) => watchReading(take(files))}
    >
      {pages}
    </FileInputField>
  );
}
