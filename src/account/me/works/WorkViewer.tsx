/*
 * Shows one work over the whole screen with its film or picture, author, status, review note and
 * description. What it changes lives in works: closing clears the fullscreen work, and muting,
 * editing and removing are passed on to it. The viewer's rights decide which of the buttons
 * appear. Playing and pausing are the exception, as they act directly on the video element.
 */
import { Volume2, VolumeX, X } from 'lucide-react';
import { Avatar } from '#account/Avatar.tsx';
import { atFirstFrame } from '#account/me/AccountMedia.tsx';
import type { Viewer } from '#account/me/viewer.ts';
import { setting } from '#platform/buildSettings.ts';
import { useDialog } from '#ui/dialogs/useDialog.ts';
import { HiddenOnErrorImage } from '#ui/pictures/HiddenOnErrorImage.tsx';
import type { MyWorkItem } from './myWork.ts';
import { StatusBadge } from './StatusBadge.tsx';
import type { MyWorks } from './useMyWorks.ts';
import './workViewer.css';

/**
 * Without an element, paused reads as undefined and the else branch does nothing. A browser may
 * refuse to play, or a pause may interrupt the start; play() then rejects, and the empty catch
 * keeps that from becoming an unhandled rejection.
 */
function togglePlaying(video: HTMLVideoElement | null) {
  if (video?.paused) video.play().catch(() => undefined);
  else video?.pause();
}

/** One of the user's own works, over the whole screen. */
export function WorkViewer({ work, works, viewer }: { work: MyWorkItem; works: MyWorks; viewer: Viewer }) {
  const dialog = useDialog();
  // Clearing the shared state is enough, since WorkDialogs renders the viewer only while a
  // fullscreen work is set.
  const close = () => works.setFullscreenWork(null);
  // The muted state belongs to works, so it isn't tied to this component being mounted.
  const isMuted = works.isFullscreenMuted;
  // The icon shows the present state, while the button's label names what a click will do.
  const Sound = isMuted ? VolumeX : Volume2;
  // A click closes the dialog only when it lands on the dialog element itself; clicks on its
  // contents bubble up with a different target. Editing needs noUgcMode to be off. Deleting is
  // also offered with it on, if canManageExistingWorks is set. The film sits inside a button,
  // which finds its video through currentTarget.
  return (
    // biome-ignore lint/a11y/useKeyWithClickEvents: Escape closes it, see useDialog.
    <dialog
      ref={dialog}
      className="paper-screen work-viewer"
      aria-modal="true"
      aria-label={work.title || '查看专题'}
      onClick={({ target, currentTarget }) => target === currentTarget && close()}
    >
      <div className="work-viewer-bar">
        <button type="button" className="paper-icon-button" aria-label="关闭" onClick={close}>
          <X aria-hidden="true" />
        </button>
        {work.isVideo && (
          <button
            type="button"
            className="paper-icon-button"
            aria-label={isMuted ? '打开声音' : '静音'}
            onClick={works.toggleFullscreenMuted}
          >
            <Sound size={20} aria-hidden="true" />
          </button>
        )}
        {!viewer.noUgcMode && (
          <button type="button" onClick={() => works.startEditing(work)}>
            编辑
          </button>
        )}
        {(!viewer.noUgcMode || viewer.canManageExistingWorks) && (
          <button
            type="button"
            className="is-danger"
            disabled={works.isRemoving(work)}
            onClick={() => works.remove(work)}
          >
            删除
          </button>
        )}
      </div>

      {work.isVideo ? (
        <button
          type="button"
          className="work-viewer-film"
          aria-label="播放或暂停"
          onClick={({ currentTarget }) => togglePlaying(currentTarget.querySelector('video'))}
        >
          <video src={atFirstFrame(work.url)} autoPlay loop playsInline muted={isMuted} />
        </button>
      ) : (
        <HiddenOnErrorImage src={work.url} alt={work.title} />
      )}

      <div className="work-viewer-words">
        <p className="work-viewer-author">
          <Avatar src={work.authorAvatar || setting('DEFAULT_AVATAR_URL')} />
          {work.authorName}
          <time>{work.date}</time>
        </p>
        {work.title && <h2 className="paper-heading">{work.title}</h2>}
        <StatusBadge status={work.status} />
        {work.reviewNote && <p className="work-viewer-note">审核备注：{work.reviewNote}</p>}
        <p>{work.desc}</p>
      </div>
    </dialog>
  );
}
