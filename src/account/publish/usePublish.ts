/*
 * Gives the publishing page its two forms, film and story, and sends the chosen one. useTyped
 * holds what is typed for each kind, and useSubmitter says in whose name the work goes. submit
 * checks the login and that person, then calls handInVideo or handInStory, which check their own
 * form and build a Delivery with its `send` and a watch for its arrival. handIn starts it through
 * useSubmission. A story opened for editing goes through sendRevision, a new one straight to
 * submitStory.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { useLocation, useNavigate, useSearchParams } from 'react-router';
import { beforeWrite } from '#core/data/uncertainOutcome.ts';
import { recordOf, textOf } from '#core/serverValues.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { type Sending, useTyped } from '#core/session/useTyped.ts';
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
import type { WorkKind } from './submitter.ts';
import { progressOfUpload, useSubmission } from './useSubmission.ts';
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
import { type Delivery, workInHand } from './workInHand.ts';

interface TypedFilm {
  draft: VideoDraft;
  file?: File;
}

interface TypedStory {
  /** As the editor was opened with it. */
  opened: StoredStory | undefined;
  statusLabel: string;
  draft: StoryDraft;
}

const BLANK_FILM: TypedFilm = { draft: BLANK_VIDEO_DRAFT };

/** A new work of either kind, or with `editId` the `stored` story. What is typed for one kind stays when the other is sent. */
export function usePublish(editId: string, stored: StoredStory | undefined) {
  const { state } = useLocation();
  const words = useI18n().copy.publish;
  const navigate = useNavigate();
  const [query] = useSearchParams();
  const userId = useAuthStore((session) => session.user?.id);
  const authorId = query.get('targetAuthorId') ?? '';
  // Made on the first render and then kept; a later change of user or address doesn't replace it.
  const [work] = useState(() => workInHand(userId ?? '', editId, authorId));
  const about = `${editId} ${authorId}`;

  const [typedFilm, changeFilm, filmSending] = useTyped('film', BLANK_FILM, { about });
  const video = typedFilm.draft;
  const film = usePickedVideo(words.parseFailed);
  // The probe is held apart from what was typed, so a file kept from before is picked once more on
  // mounting. The effect event reads that file without making it a dependency, and `void` keeps
  // the result from being taken for a cleanup.
  const pickAgain = useEffectEvent(() => typedFilm.file && film.pick(typedFilm.file));
  useEffect(() => void pickAgain(), []);

  const draft = stored?.draft ?? BLANK_STORY_DRAFT;
  // A story that was never public is opened from the list of one's works, which tells how it stands.
  const blankStory = { opened: stored, statusLabel: textOf(recordOf(state).statusLabel), draft };
  const [typedStory, changeTypedStory, storySending] = useTyped<TypedStory>('story', blankStory, {
    about,
    // Compared by identity: text typed and then restored still counts as unsaved, since each such
    // change makes a new draft.
    isUnsaved: ({ opened, draft }) => draft !== (opened?.draft ?? BLANK_STORY_DRAFT),
  });
  // `opened` comes from what is held with the typing, not from `stored`. sendRevision measures
  // both sides' changes against it and finds the last attempt by this very object, so a copy
  // wouldn't do.
  const { opened, statusLabel, draft: story } = typedStory;

  const [kind, setKind] = useState<WorkKind>(() => {
    // When neither `editId` nor the address asks for a story, an unsaved one is shown first unless
    // a film is unsaved too.
    const isStoryWaiting = storySending.isUnsaved() && !filmSending.isUnsaved();
    return editId || query.get('type') === 'story' || isStoryWaiting ? 'IMAGE_STORY' : 'VIDEO';
  });
  const submitter = useSubmitter(kind, about, stored);
  const submission = useSubmission(
    work,
    kind === 'VIDEO' ? words.submitFailed : editId ? '图文更新失败' : '图文提交失败',
    // The site's public pages have no address for "my own".
    usePublicPages() ? publicCreatorPath(submitter.userId) : '/guest/profile',
  );

  async function handIn(typed: Sending, delivery: Delivery) {
    const { status } = await typed.send(() => submission.start(delivery));
    // Unless the sending is done, the submitter stays as chosen for another try.
    if (status === 'done') submitter.reset();
  }

  function newWork(title: string, typed: readonly unknown[], send: Delivery['send']): Delivery {
    // Hides the `authorId` of the address: the person chosen by now counts, or else the user.
    const authorId = submitter.target?.id ?? submitter.userId;
    return { title, parts: [authorId, ...typed], send, arrival: watchArrival(authorId, title.trim(), kind) };
  }

  function handInVideo() {
    const { probe } = film;
    if (!probe) return browserFeedback.alert(words.pickRequired);
    if (!video.text.trim()) return browserFeedback.alert(words.textRequired);
    const { isCreator, isPrincipal, isOwnWork, originAt, location } = submitter;
    const principalLabel = isOwnWork ? '正在提交本人作品素材...' : '正在提交授权素材...';
    // Holds the text, the film and the location as they were when handed in; typing during the
    // upload doesn't reach it.
    const send: Delivery['send'] = async (report) => {
      report({ progress: 0, label: '正在创建上传会话...' });
      const upload = uploadFilm(probe, {
        onProgress: ({ progressPercent }) => report({ progress: progressOfUpload(progressPercent) }),
        onStatusChange: ({ phase, label }) => report(phase === 'merging' ? { label, progress: 68 } : { label }),
      });
      // submitVideo needs the finished upload, so a failure up to here means that no work was
      // submitted. Progress stands at 68 while the parts are merged and goes on to 78 from there.
      const uploaded = await beforeWrite(upload);
      report({ progress: 78, label: isPrincipal ? principalLabel : '正在提交作品事实...' });
      return submitVideo(videoSubmissionOf(video, isCreator, uploaded, originAt(location)));
    };
    void handIn(filmSending, newWork(video.text, [video, probe.file], send));
  }

  async function handInStory() {
    const finding = storyFinding(story);
    if (finding) return browserFeedback.alert(finding);
    const storedCount = stored?.pictureCount ?? 0;
    const question = `这篇图文原有 ${storedCount} 张图片，第 ${MOST_PICTURES} 张之后的图片和图注在保存后不再保留。确定保存吗？`;
    // With seven pictures stored the draft holds five, and saving would drop two. Declining ends
    // it before anything is sent.
    if (storedCount > MOST_PICTURES && !(await askConfirmation(question))) return;
    const { originAt, location } = submitter;
    if (!opened) {
      const send: Delivery['send'] = (report) => {
        report({ progress: 35, label: '正在提交影像故事...' });
        return submitStory(storySubmissionOf(story, originAt(location)));
      };
      return handIn(storySending, newWork(story.title, [story], send));
    }
    // Shared by both calls below: revisionArrival looks up the attempt that sendRevision has
    // recorded under the same `opened`.
    const edits = { id: editId, opened, typed: { draft: story, location }, origin: originAt };
    await handIn(storySending, {
      title: story.title,
      parts: [story, location],
      send(report) {
        report({ progress: 35, label: '正在更新影像故事...' });
        return sendRevision(edits);
      },
      arrival: revisionArrival(edits),
    });
  }

  function submit() {
    // Not awaited: this press is judged by what is known now, and the reload serves a later one.
    if (submitter.targets.status === 'failed') void submitter.targets.reload();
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
    changeVideo: (changes: Partial<VideoDraft>) =>
      changeFilm((typed) => ({ ...typed, draft: changeVideoDraft(typed.draft, changes) })),
    previewUrl: film.probe?.previewUrl,
    async pickVideo(file: File) {
      const isVideo = file.type.startsWith('video/');
      if (!isVideo) browserFeedback.alert(words.videoOnly);
      // A file of another type, or one that film.pick refuses, doesn't replace the file kept
      // before; the caller gets the outcome.
      const isTaken = isVideo && (await film.pick(file));
      if (isTaken) changeFilm((typed) => ({ ...typed, file }));
      return isTaken;
    },
    story,
    // Takes a function from draft to draft, such as a call of addImages or removeImage; `opened`
    // and `statusLabel` stay as they are.
    changeStory: (change: (draft: StoryDraft) => StoryDraft) =>
      changeTypedStory((typed) => ({ ...typed, draft: change(typed.draft) })),
    submitter,
    submission,
    submit,
  };
}
