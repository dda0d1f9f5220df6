import { useEffect, useEffectEvent, useState } from 'react';
import { useLocation, useNavigate, useSearchParams } from 'react-router';
import { beforeWrite } from '#core/data/uncertainOutcome.ts';
import { recordOf, textOf } from '#core/serverValues.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { useInterruptedValues } from '#core/session/useInterruptedValues.ts';
import { useLeftQuestion } from '#core/session/useLeftQuestion.ts';
import { useUnloadQuestion } from '#core/useUnloadQuestion.ts';
import { usePublicPages } from '#platform/useDesktopViewport.ts';
import { publicCreatorPath } from '#records/person/personPaths.ts';
import { browserFeedback } from '#ui/browser/browserFeedback.ts';
import { askConfirmation } from '#ui/dialogs/askConfirmation.tsx';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';
import { watchArrival } from './arrivals.ts';
import { submitStory } from './story/storyApi.ts';
import { MOST_PICTURES } from './story/storyBody.ts';
import {
  BLANK_STORY_DRAFT,
  type StoredStory,
  type StoryDraft,
  storyFinding,
  storySubmissionOf,
} from './story/storyDraft.ts';
import { revisionArrival, sendRevision } from './story/storyRevision.ts';
import { type Delivery, progressOfUpload, useSubmission } from './useSubmission.ts';
import { useSubmitter } from './useSubmitter.ts';
import { uploadFilm } from './video/uploadFilm.ts';
import { usePickedVideo } from './video/usePickedVideo.ts';
import {
  BLANK_VIDEO_DRAFT,
  changeVideoDraft,
  submitVideo,
  type VideoDraft,
  videoSubmissionOf,
} from './video/videoDraft.ts';
import { workInHand } from './workInHand.ts';

export type WorkKind = 'VIDEO' | 'IMAGE_STORY';

interface TypedWork {
  /** The stored story, as the editor was opened with it. */
  opened: StoredStory | undefined;
  statusLabel: string;
  kind: WorkKind;
  video: VideoDraft;
  film: File | undefined;
  story: StoryDraft;
  location: string;
  targetId: string | null;
}

/** A new work of either kind, or with `editId` the `stored` story. */
export function usePublish(editId: string, stored: StoredStory | undefined) {
  const { state } = useLocation();
  const words = useI18n().copy.publish;
  const navigate = useNavigate();
  const [query] = useSearchParams();
  const userId = useAuthStore((session) => session.user?.id);
  const [work] = useState(() => workInHand(userId ?? '', editId, query.get('targetAuthorId') ?? ''));
  const { resumed } = useInterruptedValues(work, userId, typedNow, { outlastsLeaving: true });
  const [kind, setKind] = useState<WorkKind>(
    resumed?.kind ?? (editId || query.get('type') === 'story' ? 'IMAGE_STORY' : 'VIDEO'),
  );
  const [video, setVideo] = useState(resumed?.video ?? BLANK_VIDEO_DRAFT);
  const opened = resumed?.opened ?? stored;
  // A story that was never public is opened from the list of one's works, which tells how it stands.
  const statusLabel = resumed?.statusLabel ?? textOf(recordOf(state).statusLabel);
  const blankStory = stored?.draft ?? BLANK_STORY_DRAFT;
  const [story, changeStory] = useState(resumed?.story ?? blankStory);
  const film = usePickedVideo(words.parseFailed);
  const submitter = useSubmitter(Boolean(editId), resumed ?? { location: stored?.location });
  const pickAgain = useEffectEvent(() => resumed?.film && film.pick(resumed.film));
  useEffect(() => void pickAgain(), []);
  const submission = useSubmission(
    work,
    kind === 'VIDEO' ? words.submitFailed : editId ? '图文更新失败' : '图文提交失败',
    // The site's public pages have no address for "my own".
    usePublicPages() ? publicCreatorPath(submitter.userId) : '/guest/profile',
  );

  const isTouched =
    resumed !== undefined ||
    film.probe !== null ||
    video !== BLANK_VIDEO_DRAFT ||
    story !== blankStory ||
    submitter.isChanged;
  useUnloadQuestion(isTouched && submission.phase !== 'success');
  useLeftQuestion(work, () => isTouched && ['idle', 'rejected'].includes(submission.phase));

  function typedNow(): TypedWork | undefined {
    const { typedLocation: location, pickedId: targetId } = submitter;
    const typed = {
      opened,
      statusLabel,
      kind,
      video,
      film: film.probe?.file ?? resumed?.film,
      story,
      location,
      targetId,
    };
    return isTouched ? typed : undefined;
  }

  function newWork(title: string, send: Delivery['send']): Delivery {
    const authorId = submitter.target?.id ?? submitter.userId;
    const parts = [authorId, kind, video, film.probe?.file, story];
    return { title, parts, send, arrival: watchArrival(authorId, title.trim()) };
  }

  function handInVideo() {
    const { probe } = film;
    if (!probe) return browserFeedback.alert(words.pickRequired);
    if (!video.text.trim()) return browserFeedback.alert(words.textRequired);
    const { isCreator, isPrincipal, isOwnWork, originAt, location } = submitter;
    const principalLabel = isOwnWork ? '正在提交本人作品素材...' : '正在提交授权素材...';
    const send: Delivery['send'] = async (report) => {
      report({ progress: 0, label: '正在创建上传会话...' });
      const upload = uploadFilm(probe, {
        onProgress: ({ progressPercent }) => report({ progress: progressOfUpload(progressPercent) }),
        onStatusChange: ({ phase, label }) => report(phase === 'merging' ? { label, progress: 68 } : { label }),
      });
      const uploaded = await beforeWrite(upload);
      report({ progress: 78, label: isPrincipal ? principalLabel : '正在提交作品事实...' });
      return submitVideo(videoSubmissionOf(video, isCreator, uploaded, originAt(location)));
    };
    void submission.start(newWork(video.text, send));
  }

  async function handInStory() {
    const finding = storyFinding(story);
    if (finding) return browserFeedback.alert(finding);
    const storedCount = stored?.pictureCount ?? 0;
    const question = `这篇图文原有 ${storedCount} 张图片，第 ${MOST_PICTURES} 张之后的图片和图注在保存后不再保留。确定保存吗？`;
    if (storedCount > MOST_PICTURES && !(await askConfirmation(question))) return;
    const { originAt, location } = submitter;
    if (!opened) {
      const send: Delivery['send'] = (report) => {
        report({ progress: 35, label: '正在提交影像故事...' });
        return submitStory(storySubmissionOf(story, originAt(location)));
      };
      return void submission.start(newWork(story.title, send));
    }
    const edits = { id: editId, opened, typed: { draft: story, location }, origin: originAt };
    void submission.start({
      title: story.title,
      parts: [story, location],
      send(report) {
        report({ progress: 35, label: '正在更新影像故事...' });
        return sendRevision(work, edits);
      },
      arrival: revisionArrival(work, editId),
    });
  }

  function submit() {
    if (!submitter.userId) void navigate('/login');
    else if (submitter.finding) browserFeedback.alert(submitter.finding);
    else if (kind === 'VIDEO') handInVideo();
    else void handInStory();
  }

  return {
    statusLabel,
    kind,
    setKind,
    video,
    changeVideo: (changes: Partial<VideoDraft>) => setVideo((before) => changeVideoDraft(before, changes)),
    previewUrl: film.probe?.previewUrl,
    pickVideo: (file: File) =>
      file.type.startsWith('video/') ? film.pick(file) : browserFeedback.alert(words.videoOnly),
    story,
    changeStory,
    submitter,
    submission,
    submit,
  };
}
