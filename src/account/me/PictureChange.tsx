/*
 * Lets the user pick an image, crop it and save it to the profile. The chosen file is read into a
 * data URL kept in `source`; while that is set the cropper is open, and its result goes to
 * `saveProfile`.
 */
import { type ReactNode, useState } from 'react';
import { useWrite } from '#core/data/useWrite.ts';
import { lazyOverlay } from '#core/lazyScreen.tsx';
import { saveProfile } from '#core/session/saveProfile.ts';
import { browserFeedback } from '#ui/browser/browserFeedback.ts';
import { FileChoice } from '#ui/browser/FileChoice.tsx';
import { dataUrlOf, openPicture } from '#ui/browser/fileReaders.ts';
import { tellFailure } from '#ui/browser/tellFailure.ts';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';

const AvatarCropper = lazyOverlay(() => import('#account/cropper/AvatarCropper.tsx'), 'AvatarCropper');

/**
 * `member` is the profile's name for the picture, which may differ from the key: a `background` is
 * saved as `{ bg: crop }`.
 */
const PICTURES = {
  background: { member: 'bg', failure: 'backgroundUpdateFailed', name: '背景' },
  avatar: { member: 'avatar', failure: 'avatarUpdateFailed', name: '头像' },
} as const;

/** A button that changes one of the user's pictures: choose, crop, save. Without children it is hidden. */
export function PictureChange({ picture, children }: { picture: keyof typeof PICTURES; children?: ReactNode }) {
  const { copy } = useI18n();
  const { member, name } = PICTURES[picture];
  const failure = copy.me.feedback[PICTURES[picture].failure];
  const [source, setSource] = useState('');
  const saving = useWrite((crop: string) => saveProfile({ [member]: crop }, { refused: failure }), {
    failure,
    subject: () => name,
  });

  // Both steps share one handler: a file that cannot be opened is never read, and either failure
  // gives the same alert and leaves the cropper closed.
  const choose = ([file]: [File, ...File[]]) =>
    openPicture(file)
      .then(() => dataUrlOf(file))
      .then(setSource, () => {
        browserFeedback.alert(copy.settings.feedback.imageReadFailed);
        return false;
      });

  // Closes the cropper before the save begins, so after a failed save the picture has to be chosen
  // again.
  async function save(crop: string) {
    setSource('');
    await tellFailure(saving.submit(crop));
  }

  return (
    <>
      <FileChoice
        className={children ? 'paper-button' : ''}
        hidden={!children}
        accept="image/*"
        disabled={saving.isPending}
        onChoose={choose}
      >
        {children}
      </FileChoice>
      {source && (
        <AvatarCropper imageSrc={source} frame={picture} onCropComplete={save} onCancel={() => setSource('')} />
      )}
    </>
  );
}
