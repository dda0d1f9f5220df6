/*
 * Shows a foldable block of one user's videos and lets an operator delete them one at a time. The
 * parent owns the fold state, while the video awaiting confirmation is kept here: a tile's delete
 * button sets it, and that mounts the dialog. Confirming passes the user and the video to
 * `deleteUserVideo`, and a failure ends up as a console notice.
 */
import { Trash2 } from 'lucide-react';
import { useState } from 'react';
import { useAdminConsole } from '#hq/admin/adminConsole.ts';
import { formatAdminDateTime } from '#hq/admin/formats.ts';
import type { AdminUserDetail, AdminUserSummary, AdminUserVideo } from '#hq/admin/users/governedUser.ts';
import { useDialogAction } from '#hq/admin/users/userDecision.ts';
import { useActions } from '#ui/console/actions.tsx';
import { Pills, TonePill } from '#ui/console/CommercePrimitives.tsx';
import { ConsoleButton } from '#ui/console/ConsoleControls.tsx';
import { MediaTile } from '#ui/console/Media.tsx';
import { resolveMediaUrl } from '#ui/console/mediaAddress.ts';
import { NoticeDialog } from '#ui/dialogs/NoticeDialog.tsx';
import { deleteUserVideo } from './accountActions.ts';

interface UserVideosProps {
  detail: AdminUserDetail;
  isExpanded: boolean;
  onExpandedChange: (isExpanded: boolean) => void;
}

export function UserVideos({ detail: { user, videos }, isExpanded, onExpandedChange }: UserVideosProps) {
  // Busy keys are user ids, so a decision under way about this user disables the delete button on
  // all tiles, not just on the tile concerned.
  const isLocked = useActions().busyKeys.has(user.id);
  // Undefined means that no dialog is open. The whole video is held instead of its id, so the
  // dialog can still name it if a reload has already dropped it from `videos`.
  const [doomed, setDoomed] = useState<AdminUserVideo>();
  return (
    <div className="user-block">
      <button
        type="button"
        className="user-fold"
        aria-expanded={isExpanded}
        onClick={() => onExpandedChange(!isExpanded)}
      >
        <span className="user-lines">
          <strong>视频内容治理</strong>
          <small>位于用户治理详情最下方，按需展开。平台可删除单个视频，不影响用户账号和其它作品。</small>
        </span>
        <TonePill label={`${videos.length} 条`} />
        <b>{isExpanded ? '收起' : '展开'}</b>
      </button>
      {isExpanded && videos.length === 0 && <p className="user-empty">该用户当前没有视频</p>}
      {isExpanded && videos.length > 0 && (
        <ul className="user-tiles">
          {videos.map((video) => (
            <UserVideoItem key={video.id} video={video} isLocked={isLocked} onDelete={() => setDoomed(video)} />
          ))}
        </ul>
      )}
      {doomed && <VideoDeletionDialog user={user} video={doomed} onClose={() => setDoomed(undefined)} />}
    </div>
  );
}

interface UserVideoItemProps {
  video: AdminUserVideo;
  isLocked: boolean;
  onDelete: () => void;
}

function UserVideoItem({ video, isLocked, onDelete }: UserVideoItemProps) {
  const { title, status, locationLabel } = video;
  // The cover wins whenever there is one. The film stands in only if the cover is missing and a
  // film exists; with neither, the tile is drawn from the empty cover.
  const cover = resolveMediaUrl(video.coverUrl);
  const film = resolveMediaUrl(video.mediaUrl);
  return (
    <li className={video.isVertical ? 'user-video is-vertical' : 'user-video'}>
      {/* A player that is sent to a moment draws its frame without being started. */}
      {cover || !film ? <MediaTile url={cover} /> : <MediaTile url={`${film}#t=0.001`} kind="video" />}
      <div className="user-lines">
        <strong title={title}>{title}</strong>
        <Pills>
          <TonePill
            label={status || '未知状态'}
            tone={status === 'ACTIVE' ? 'green' : status === 'REJECTED' ? 'red' : 'gold'}
          />
          {locationLabel && <TonePill label={locationLabel} />}
        </Pills>
        <small>{formatAdminDateTime(video.createdAt)}</small>
        <ConsoleButton tone="red" icon={Trash2} disabled={isLocked} onClick={onDelete}>
          删除视频
        </ConsoleButton>
      </div>
    </li>
  );
}

interface VideoDeletionDialogProps {
  user: AdminUserSummary;
  video: AdminUserVideo;
  onClose: () => void;
}

function VideoDeletionDialog({ user, video, onClose }: VideoDeletionDialogProps) {
  const { showConsoleNotice } = useAdminConsole();
  const deletion = useDialogAction(deleteUserVideo, onClose);
  // `||` lets an empty text fall through as well as a missing one: with empty nickname and real
  // name, the phone is shown.
  const authorName = user.nickname || user.realName || user.phone || '未命名用户';

  async function confirm() {
    // The video is nested under its own key because both records have an `id`. Spreading it beside
    // the user would overwrite the user's id, by which the action is locked.
    const { failure } = await deletion.submit({ ...user, video });
    if (!failure) return;
    // This dialog is given no failure text to display, so on failure it is closed here and the
    // notice carries the message instead.
    onClose();
    showConsoleNotice(failure.message);
  }

  return (
    <NoticeDialog
      open
      message={[
        `确定删除「${video.title || '未命名视频'}」吗？`,
        '',
        `作者：${authorName}`,
        '删除后视频将从 Feed、作者页和审核队列移除，此操作不可恢复。',
      ].join('\n')}
      confirmLabel="确认删除"
      cancelLabel="取消"
      busy={deletion.isPending}
      onConfirm={confirm}
      onCancel={onClose}
    />
  );
}
