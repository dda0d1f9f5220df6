/*
 * Lets the user replace the avatar: a chosen file is checked for size, opened as a picture, read
 * into a data URL and held in state, which opens the cropper. The cropped result, not the file, is
 * what gets saved, and the row is disabled meanwhile.
 */
import { useState } from 'react';
import { Avatar } from '#account/Avatar.tsx';
import { AvatarCropper } from '#account/cropper/AvatarCropper.tsx';
import { RowWords } from '#account/settings/rows.tsx';
import { useProfileSave } from '#account/settings/useProfileSave.ts';
import { browserFeedback } from '#ui/browser/browserFeedback.ts';
import { FileChoice } from '#ui/browser/FileChoice.tsx';
import { dataUrlOf, openPicture } from '#ui/browser/fileReaders.ts';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';

/**
 * 5,242,880 bytes; a file of exactly this size still passes.
 */
const LARGEST_FILE_BYTES = 5 * 1024 * 1024;

export function AvatarRow({ avatar }: { avatar?: string | null }) {
  const { avatarLabel, feedback } = useI18n().copy.settings;
  const { imageTooLarge, imageReadFailed, updateFailed } = feedback;
  const { save, isSaving } = useProfileSave(updateFailed);
  const [picked, setPicked] = useState<string | null>(null);

  // Gives false so that both refusals end pickAvatarFile with the same value, at once or through
  // the promise.
  function refuse(reason: string) {
    browserFeedback.alert(reason);
    return false;
  }

  function pickAvatarFile([file]: [File, ...File[]]) {
    if (file.size > LARGEST_FILE_BYTES) return refuse(imageTooLarge);
    // The file must open as a picture before it is read; one handler catches a failure of either
    // step.
    return openPicture(file)
      .then(() => dataUrlOf(file))
      .then(setPicked, () => refuse(imageReadFailed));
  }

  return (
    <>
      <FileChoice
        className="settings-row"
        label={avatarLabel}
        accept="image/*"
        disabled={isSaving}
        onChoose={pickAvatarFile}
      >
        <RowWords label={avatarLabel} value={isSaving ? '保存中…' : <Avatar src={avatar} />} />
      </FileChoice>
      {picked && (
        <AvatarCropper
          imageSrc={picked}
          onCancel={() => setPicked(null)}
          onCropComplete={(cropped) => {
            // Closes the cropper as the save starts, which leaves the row to show the progress.
            setPicked(null);
            void save({ avatar: cropped });
          }}
        />
      )}
    </>
  );
}
