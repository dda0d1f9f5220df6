/*
 * Leads from choosing a film to a published work. Until a probe exists the upload sheet is shown;
 * after that the given Editor edits the draft, whose texts are held here. Confirming checks the
 * user's territory and then submits the probe and texts to publishCapturedWork, with an overlay
 * during the wait. On success the new work is reported first and the flow closed second.
 */
import { Camera, Images, LoaderCircle } from 'lucide-react';
import { type ComponentType, useState } from 'react';
import { useNavigate } from 'react-router';
import type { MyWorkItem } from '#account/me/works/myWork.ts';
import type { WorkEditorProps } from '#account/me/works/workEditorProps.ts';
import { UNKNOWN_LOCATION } from '#account/publish/submitter.ts';
import { usePickedVideo } from '#account/publish/video/usePickedVideo.ts';
import { useWrite } from '#core/data/useWrite.ts';
import type { UserRecord } from '#core/session/userRecord.ts';
import { cleanText } from '#core/texts.ts';
import { browserFeedback } from '#ui/browser/browserFeedback.ts';
import { FileChoice } from '#ui/browser/FileChoice.tsx';
import { tellFailure } from '#ui/browser/tellFailure.ts';
import { useDialog } from '#ui/dialogs/useDialog.ts';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';
import { BottomSheet } from '#ui/theme/layout.tsx';
import { publishCapturedWork } from './publishCapturedWork.ts';
import './workCapture.css';

interface WorkCaptureProps {
  user: UserRecord;
  /**
   * Comes from the caller, so the same flow serves both layouts. It is always used in draft mode.
   */
  Editor: ComponentType<WorkEditorProps>;
  /**
   * Called after a successful publication, just before onClose.
   */
  onPublished: (work: MyWorkItem) => void;
  onClose: () => void;
}

/**
 * The place starts as UNKNOWN_LOCATION, not as an empty string, because WorkForm compares with
 * that value to show its invitation.
 */
const NOTHING_WRITTEN = { title: '', desc: '', location: UNKNOWN_LOCATION };

/** A film from the camera or the album to the list of works: the sheet, then the draft, then the wait. */
export function WorkCapture({ user, Editor, onPublished, onClose }: WorkCaptureProps) {
  const { copy } = useI18n();
  const { feedback } = copy.me;
  const navigate = useNavigate();
  const [texts, setTexts] = useState(NOTHING_WRITTEN);
  // The probe decides the stage: none means the sheet, one means the draft.
  const { probe, pick } = usePickedVideo(feedback.videoOnly);
  const publishing = useWrite(publishCapturedWork, {
    failure: feedback.publishFailed,
    // If publishing fails this isn't run, so the draft stays open with its texts.
    onSuccess(work) {
      onPublished(work);
      onClose();
    },
  });

  // This return has to stay below the hooks above, since React needs the same hooks called in the
  // same order on each render.
  if (!probe) return <WorkUploadSheet onCaptureWork={pick} onClose={onClose} />;

  const publish = async () => {
    // Checked before submitting, so without a territory nothing is uploaded: the user is told and
    // taken to the settings.
    if (!cleanText(user.territoryCode)) {
      browserFeedback.alert(feedback.territoryRequired);
      return navigate('/guest/settings?focus=territory&from=publish');
    }
    await tellFailure(publishing.submit(probe, texts, user, copy));
  };

  // No onClose is passed to the editor, so in both editors it falls back to onCancel, and
  // dismissing the draft ends the whole flow. The preview plays from the probe's own address,
  // before anything is uploaded.
  return (
    <>
      <Editor
        mode="draft"
        media={{ isVideo: true, url: probe.previewUrl, img: '', title: '' }}
        texts={texts}
        isPending={publishing.isPending}
        onChange={setTexts}
        onConfirm={publish}
        onCancel={onClose}
      />
      {publishing.isPending && <PublishingOverlay />}
    </>
  );
}

const MEDIA_TYPES = 'image/*,video/*';

/**
 * Offers the camera and the album, both leading to the same callback. It doesn't close itself
 * after a choice; it disappears once the parent has a probe.
 */
function WorkUploadSheet({ onCaptureWork, onClose }: { onCaptureWork: (file: File) => void; onClose: () => void }) {
  const { uploadSheetTitle, captureLabel, albumLabel, cancelLabel } = useI18n().copy.me;
  // The album lets several files be chosen, but of [a, b, c] just a is used. The tuple type
  // demands at least one file, so there is no check for an empty choice.
  const takeFirst = ([file]: [File, ...File[]]) => onCaptureWork(file);
  return (
    <BottomSheet label={uploadSheetTitle} onClose={onClose} style={{ backdropFilter: 'blur(3px)' }}>
      <div className="work-upload-sheet">
        <h2 className="paper-heading">{uploadSheetTitle}</h2>
        <FileChoice accept={MEDIA_TYPES} capture="environment" onChoose={takeFirst}>
          <Camera strokeWidth={1.4} aria-hidden="true" />
          {captureLabel}
        </FileChoice>
        <FileChoice accept={MEDIA_TYPES} multiple onChoose={takeFirst}>
          <Images strokeWidth={1.4} aria-hidden="true" />
          {albumLabel}
        </FileChoice>
        <button type="button" className="paper-button" onClick={onClose}>
          {cancelLabel}
        </button>
      </div>
    </BottomSheet>
  );
}

/**
 * Has no button of its own, as it is mounted only while publishing is pending and goes away when
 * the request settles.
 */
function PublishingOverlay() {
  const { uploadingTitle, uploadingHint } = useI18n().copy.me.feedback;
  return (
    <dialog ref={useDialog()} className="work-publishing" aria-modal="true" aria-label={uploadingTitle}>
      <LoaderCircle size={44} strokeWidth={1.2} aria-hidden="true" />
      <h2 className="paper-heading">{uploadingTitle}</h2>
      <p>{uploadingHint}</p>
    </dialog>
  );
}
