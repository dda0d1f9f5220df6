/*
 * Lays out the user's works as a grid of tiles, led by a submit tile for those who may submit.
 * Clicking a tile sets the fullscreen work in works, from which WorkDialogs opens the viewer. The
 * web layout puts the status into a line of text, the other lays badges over the picture and lets
 * the media play. ListStatus below the grid gets the list and, if there is nothing to show, the
 * words for that.
 */
import { Play, Plus, Trash2 } from 'lucide-react';
import { Link } from 'react-router';
import { AccountMedia } from '#account/me/AccountMedia.tsx';
import { ListStatus } from '#account/me/ListStatus.tsx';
import type { MeLayout } from '#account/me/sections.ts';
import type { Viewer } from '#account/me/viewer.ts';
import { dotted } from '#core/texts.ts';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';
import { LongList } from '#ui/list/LongList.tsx';
import { type MyWorkItem, mediaOf, workStatusBadge } from './myWork.ts';
import { StatusBadge } from './StatusBadge.tsx';
import type { MyWorks } from './useMyWorks.ts';

interface WorksSectionProps {
  works: MyWorks;
  viewer: Viewer;
  layout: MeLayout;
}

/**
 * A review note counts as a rejection only while the status is REJECTED. A note on an ACTIVE work
 * yields an empty string here, though the viewer still shows it.
 */
const rejectionOf = ({ status, reviewNote }: MyWorkItem) => (status === 'REJECTED' ? reviewNote : '');

export function WorksSection({ works, viewer, layout }: WorksSectionProps) {
  const { emptyWorks } = useI18n().copy.me;
  const isWeb = layout === 'web';
  // Before there is data the comparison is undefined === 0, thus false, so the empty text doesn't
  // appear too early. Whoever may submit has the submit tile in the grid and gets no empty text
  // either.
  const isEmpty = works.list.data?.length === 0 && !viewer.canSubmitPgcContent;
  // The delete button is a sibling of the tile's button, not its child: buttons must not be
  // nested, and a click on it doesn't open the viewer. This corner is rendered for videos; other
  // works can be deleted from the viewer.
  return (
    <>
      <LongList as="ul" className="me-grid">
        {viewer.canSubmitPgcContent && (
          <li>
            <Link className="me-submit" to="/guest/publish?from=me" aria-label={isWeb ? undefined : '提交Quenlo作品'}>
              <Plus size={28} strokeWidth={1.3} aria-hidden="true" />
              提交作品
            </Link>
          </li>
        )}
        {works.list.data?.map((work) => (
          <li key={work.id}>
            <button type="button" className="me-tile" onClick={() => works.setFullscreenWork(work)}>
              <AccountMedia item={mediaOf(work)} plays={!isWeb} />
              <strong>{work.title || '查看专题'}</strong>
              {isWeb ? <StatusLine work={work} /> : <StatusMarks work={work} />}
            </button>
            {work.isVideo && (
              <div className="me-tile-corner">
                {!isWeb && <Play className="me-mark" aria-hidden="true" />}
                {viewer.canManageExistingWorks && (
                  <button
                    type="button"
                    className="paper-icon-button"
                    aria-label={`删除${work.title || '视频'}`}
                    disabled={works.isRemoving(work)}
                    onClick={() => works.remove(work)}
                  >
                    <Trash2 className="me-mark" aria-hidden="true" />
                  </button>
                )}
              </div>
            )}
          </li>
        ))}
      </LongList>
      <ListStatus list={works.list} empty={isEmpty && (isWeb ? '还没有专题。' : emptyWorks)} />
    </>
  );
}

function StatusLine({ work }: { work: MyWorkItem }) {
  // The label is undefined for a status without a badge, and the second part is empty unless the
  // work was rejected. The raw status still reaches the data attribute.
  const line = dotted(workStatusBadge(work.status)?.label, rejectionOf(work));
  return <small data-status={work.status}>{line}</small>;
}

/** Laid over the picture. */
function StatusMarks({ work }: { work: MyWorkItem }) {
  // The status badge may render nothing, but the author's badge is there in any case. The note is
  // added for rejected works alone.
  return (
    <span className="me-tile-marks">
      <StatusBadge status={work.status} />
      <span className="me-badge">{work.authorName}</span>
      {rejectionOf(work) && <small>{work.reviewNote}</small>}
    </span>
  );
}
