/*
 * Renders the publishing screen, where a new film or picture story is filled in and handed over,
 * or a stored story is edited. With an `edit` query parameter the stored story is loaded before
 * the form mounts; without it the form mounts at once. The form's state and its submission come
 * from `usePublish`, and the fields receive parts of it with the matching change callbacks. The
 * submission layer is drawn beside the form, which therefore stays mounted while a work is being
 * sent.
 */
import { useEffect } from 'react';
import { useNavigate, useSearchParams } from 'react-router';
import { REVIEW_NOTICE } from '#account/me/works/myWork.ts';
import { useServerData } from '#core/data/useServerData.ts';
import { goBackOrFallback } from '#core/navigation.ts';
import { browserFeedback } from '#ui/browser/browserFeedback.ts';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';
import { PageHeader } from '#ui/page/PageHeader.tsx';
import { PageStatus } from '#ui/page/PageStatus.tsx';
import { SubmissionLayer } from './SubmissionLayer.tsx';
import { LocationField, TargetField } from './SubmitterFields.tsx';
import { StoryEditor } from './story/StoryEditor.tsx';
import { loadStoryForEditing } from './story/storyApi.ts';
import type { StoredStory } from './story/storyDraft.ts';
import type { WorkKind } from './submitter.ts';
import { usePublish } from './usePublish.ts';
import { VideoFields } from './video/VideoFields.tsx';
import '#ui/tabs/tabs.css';
import './publish.css';

/**
 * The buttons appear in this order, and the one whose value equals the form's `kind` is shown as
 * pressed.
 */
const KINDS: readonly (readonly [WorkKind, string])[] = [
  ['VIDEO', '视频'],
  ['IMAGE_STORY', '图文'],
];

/** Hands a film or a picture story to the platform's review; with `edit`, a stored story once more. */
export function Publish() {
  const navigate = useNavigate();
  const [query] = useSearchParams();
  const editId = query.get('edit') ?? '';
  const stored = useServerData([editId], (signal) => loadStoryForEditing(editId, signal), {
    enabled: editId !== '',
    failure: '图文读取失败',
  });

  const failure = stored.status === 'failed' ? stored.message : '';
  // Depends on the message text rather than on `stored`, so a rerender with the same failure does
  // not alert twice. `replace` takes the failing address out of the history, so going back does
  // not land on it again.
  useEffect(() => {
    if (!failure) return;
    browserFeedback.alert(failure);
    navigate('/guest/me', { replace: true });
  }, [failure, navigate]);

  // An edit mounts the form only once `stored.data` is there, so `usePublish` has the story from
  // its first call. The key joins both query values, for example `42:7`, so changing either one
  // mounts a fresh form instead of carrying one work's state into the next.
  return (
    <main className="paper-page publish-page">
      {editId && !stored.data ? (
        <>
          <PublishHeader title="编辑图文" action="保存" />
          <PageStatus kind="loading" text="正在加载…" />
        </>
      ) : (
        <PublishForm key={`${editId}:${query.get('targetAuthorId')}`} editId={editId} stored={stored.data} />
      )}
    </main>
  );
}

/** Without `onAction` its button is disabled. */
function PublishHeader({ title, action, onAction }: { title: string; action: string; onAction?: () => void }) {
  const navigate = useNavigate();
  return (
    <PageHeader title={title} backLabel="退出发布" onBack={() => goBackOrFallback(navigate)}>
      <button type="button" className="paper-button is-primary" disabled={!onAction} onClick={onAction}>
        {action}
      </button>
    </PageHeader>
  );
}

/**
 * Passes `form.submit` to the header only in the idle phase, so the button is disabled while a
 * submission runs or its result is showing. An edit also disables the film button, because only
 * picture stories are loaded for editing.
 */
function PublishForm({ editId, stored }: { editId: string; stored: StoredStory | undefined }) {
  const words = useI18n().copy.publish;
  const form = usePublish(editId, stored);
  const { kind, submitter, submission, statusLabel } = form;
  return (
    <>
      <PublishHeader
        title={editId ? '编辑图文' : kind === 'IMAGE_STORY' ? '发布图文' : words.title}
        action={editId ? '保存' : words.action}
        onAction={submission.stage.phase === 'idle' ? form.submit : undefined}
      />
      <div className="publish-form">
        <p className="publish-notice">
          {editId
            ? `${statusLabel ? `正在编辑${statusLabel}图文` : '正在编辑已发布图文'}。${REVIEW_NOTICE}`
            : 'QuenloTavrin崇尚极致的自然与在地人文。作品展示位置只说明画面发生在哪里，作者所属地区与经营围栏由平台在身份资料审核中认定。'}
        </p>
        <div className="paper-switch publish-kinds">
          {KINDS.map(([value, label]) => (
            <button
              key={value}
              type="button"
              aria-pressed={value === kind}
              disabled={value === 'VIDEO' && editId !== ''}
              onClick={() => form.setKind(value)}
            >
              {label}
            </button>
          ))}
        </div>
        {kind === 'VIDEO' ? (
          <VideoFields
            draft={form.video}
            previewUrl={form.previewUrl}
            isCreator={submitter.isCreator}
            onPick={form.pickVideo}
            onChange={form.changeVideo}
          />
        ) : (
          <StoryEditor draft={form.story} onChange={form.changeStory} />
        )}
        <LocationField submitter={submitter} />
        {submitter.choosesPerson && <TargetField submitter={submitter} />}
      </div>
      <SubmissionLayer submission={submission} />
    </>
  );
}
