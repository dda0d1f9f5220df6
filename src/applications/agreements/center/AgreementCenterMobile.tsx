/*
 * Shows the signed-in user's agreements in groups and opens their documents for reading, signing
 * or ending a relation. `useAgreementCenter` holds the loaded view, the running action and the
 * open dialog; the list, its cards and the dialog share that one object and start their work
 * through it. The address and the history entry decide which notes stand above the list and which
 * card is marked. Without a user id the hook isn't mounted, so no agreements are read for a
 * visitor.
 */
import { ChevronDown, ScrollText } from 'lucide-react';
import { useEffect } from 'react';
import { useLocation, useNavigate } from 'react-router';
import { TERMINATION_SIGNATURE } from '#applications/agreements/relationDocuments.ts';
import { goBackOrFallback } from '#core/navigation.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { prefersReducedMotion } from '#platform/prefersReducedMotion.ts';
import { AgreementDialog } from '#ui/dialogs/AgreementDialog.tsx';
import { PageHeader } from '#ui/page/PageHeader.tsx';
import { PageNotice } from '#ui/page/PageNotice.tsx';
import { PageStatus } from '#ui/page/PageStatus.tsx';
import { AgreementCard, anchorOf } from './AgreementCard.tsx';
import { type AgreementCenterView, groupCenterItemsByLayer } from './agreementCenter.ts';
import './agreementCenter.css';
import { signAgreementCenterItem, submitRelationTermination } from './centerActions.ts';
import { type AgreementCenterItem, isHistory, SIGN_BUTTON_TEXT } from './centerItem.ts';
import { guideNote, introLine, scopeNote } from './centerWords.ts';
import { type AgreementCenter, type DialogRequest, useAgreementCenter } from './useAgreementCenter.ts';

/**
 * The user's id is the key of `OwnAgreements`, so a change of account mounts it anew and no list,
 * dialog or error of the former user carries over.
 */
export function AgreementCenterMobile() {
  // Selecting the id alone spares the page a render when something else in the user record
  // changes.
  const userId = useAuthStore((session) => session.user?.id);
  const navigate = useNavigate();
  return (
    <main className="agreement-center paper-page">
      <PageHeader
        title="协议中心"
        onBack={() => goBackOrFallback(navigate, userId ? '/guest/settings' : '/guest/me')}
      />
      {userId ? <OwnAgreements key={userId} userId={userId} /> : <SignInPrompt />}
    </main>
  );
}

function SignInPrompt() {
  const navigate = useNavigate();
  // The query goes into `from` with the path, since scope and focus are read from it.
  const { pathname, search } = useLocation();
  return (
    <div className="paper-status">
      <ScrollText size={36} strokeWidth={1.2} aria-hidden />
      <h2 className="paper-heading">查看与你相关的协议</h2>
      <p>登录后查看协议全文、待办和签署记录。</p>
      <div>
        <button
          type="button"
          className="paper-button is-primary"
          onClick={() => navigate('/login', { state: { from: pathname + search } })}
        >
          登录后查看
        </button>
      </div>
    </div>
  );
}

/**
 * Failures have two places: `center.error` stands on the page, while `dialogFailure` is shown
 * inside the open document.
 */
function OwnAgreements({ userId }: { userId: string }) {
  const center = useAgreementCenter(userId);
  const { view, dialog } = center;
  // A reload keeps the status `ready` and the old data, so it has to be asked for separately from
  // the first load.
  const isLoading = view.status === 'loading' || (view.status === 'ready' && view.isReloading);
  return (
    <div className="agreement-center-body">
      <p className="agreement-intro">{introLine(view.data?.fullCatalogVisible ?? false)}</p>
      <PageNotice>{center.error}</PageNotice>
      {view.status !== 'loading' && <CenterNotes />}
      {isLoading && <PageStatus kind="loading" text="正在读取协议中心..." />}
      {/* After a failed reload the old list would offer again what has just been signed. */}
      {view.message ? (
        <PageStatus kind="failed" text={view.message} onRetry={view.reload} />
      ) : (
        view.data && <AgreementList view={view.data} center={center} isReloading={isLoading} />
      )}
      {dialog && <DocumentDialog request={dialog} center={center} />}
    </div>
  );
}

/**
 * A missing parameter and a blank one both give an empty string, which the list takes as not asked
 * for.
 */
const parameterOf = (search: string, name: string) => new URLSearchParams(search).get(name)?.trim() ?? '';

/** Why one is here. That holds whether or not the list can be read. */
function CenterNotes() {
  // The guide note comes from the history entry's state, the scope note from the query. Either can
  // be null and is then left out.
  const { search, state } = useLocation();
  return [guideNote(state), scopeNote(parameterOf(search, 'scope'), parameterOf(search, 'focus'))]
    .filter((note) => note !== null)
    .map(({ title, lines }) => (
      <section key={title} className="agreement-note">
        <h2>{title}</h2>
        {lines.map((line) => (
          <p key={line}>{line}</p>
        ))}
      </section>
    ));
}

interface AgreementListProps {
  view: AgreementCenterView;
  center: AgreementCenter;
  isReloading: boolean;
}

function AgreementList({ view: { agreementChecklist: items }, center, isReloading }: AgreementListProps) {
  const { search } = useLocation();
  const focusRequirement = parameterOf(search, 'focusRequirement');
  // Codes are matched in upper case, so `a08_supplier_coop` in the address finds
  // `A08_SUPPLIER_COOP`. Record ids are matched exactly as written.
  const focusAgreement = parameterOf(search, 'focusAgreement').toUpperCase();
  // The checks for an empty string matter: an absent `focusRequirement` would otherwise mark each
  // item that has no record id.
  const isFocused = ({ currentRecordId, agreementCode }: AgreementCenterItem) =>
    (focusRequirement !== '' && focusRequirement === currentRecordId) ||
    (focusAgreement !== '' && focusAgreement === agreementCode);

  // Scrolls only once the list is visible, 80 ms later, and does so again after a reload because
  // `isReloading` is a dependency. The cleanup drops a timer still waiting when the focus changes,
  // a reload begins or the list goes away. If no element has the id, the page stays where it is.
  useEffect(() => {
    if (isReloading || !(focusRequirement || focusAgreement)) return;
    const timer = setTimeout(() => {
      const card = document.getElementById(anchorOf(focusRequirement, focusAgreement));
      card?.scrollIntoView({ behavior: prefersReducedMotion() ? 'auto' : 'smooth', block: 'center' });
    }, 80);
    return () => clearTimeout(timer);
  }, [focusRequirement, focusAgreement, isReloading]);

  return (
    // Unseen while it is read again, but in its place: the reader keeps theirs.
    <div className="agreement-list" style={isReloading ? { visibility: 'hidden' } : undefined}>
      <section className="agreement-note is-overview">
        <h2>当前状态总览</h2>
        <p>
          当前协议 <b>{items.filter((item) => !isHistory(item)).length}</b>
          {' 项。 请以下方各项协议的当前记录为准；签署及业务条件在对应事项中核验。'}
        </p>
      </section>
      {groupCenterItemsByLayer(items).map((group) => {
        // Record ids can be empty, so the index keeps the keys of such cards apart within their
        // group.
        const cards = group.items.map((item, index) => (
          <AgreementCard
            key={`${index} ${item.currentRecordId}`}
            item={item}
            isFocused={isFocused(item)}
            center={center}
          />
        ));
        const heading = <h2 className="paper-heading">{group.title}</h2>;
        // `isHistory` is asked about the group here and about single items in the count above.
        // Past agreements start folded, as `details` is closed unless told otherwise, and they
        // aren't part of the number in the overview.
        return isHistory(group) ? (
          <details key={group.layer} className="agreement-group">
            <summary>
              {heading}
              <ChevronDown size={18} aria-hidden />
            </summary>
            {cards}
          </details>
        ) : (
          <section key={group.layer} className="agreement-group">
            {heading}
            {cards}
          </section>
        );
      })}
    </div>
  );
}

/**
 * One dialog serves the three purposes. For `reading` it gets null as `onConfirm`, so the signing
 * action built below is never run.
 */
function DocumentDialog({ request, center }: { request: DialogRequest; center: AgreementCenter }) {
  const { document, item, purpose } = request;
  // The marker belongs to the whole center, so an action started elsewhere blocks confirming here
  // as well.
  const isBusy = center.busyMarker !== '';
  // Built at each render but carried out only when `center.run` gets it on confirmation. Ending a
  // relation needs the document along with the item; signing needs the item alone, whose own
  // `confirmLabel` goes before the common button text.
  const [action, label] =
    purpose === 'termination'
      ? [submitRelationTermination(item, document), TERMINATION_SIGNATURE.buttonText]
      : [signAgreementCenterItem(item), item.confirmLabel || SIGN_BUTTON_TEXT];
  return (
    <AgreementDialog
      open
      agreement={document}
      onClose={center.closeDialog}
      onConfirm={purpose === 'reading' ? null : () => center.run(action)}
      confirmLabel={isBusy ? '处理中...' : label}
      confirmDisabled={isBusy}
      failure={center.dialogFailure}
    />
  );
}
