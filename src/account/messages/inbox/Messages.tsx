/*
 * Shows the inbox: a header with the clear button, the category tabs and the threads of the active
 * one. All state and every action come from useInbox, and the rows only report touches back to it.
 * One uncovered id serves the whole list, so no two threads show their delete button at once.
 */
import { Navigate, useNavigate } from 'react-router';
import { INBOX_PATH, messageViewClass } from '#account/messages/messageView.ts';
import { goBackOrFallback } from '#core/navigation.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { isUgcDisabled } from '#platform/surface.ts';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';
import { PlacedList } from '#ui/list/PlacedList.tsx';
import { PageHeader } from '#ui/page/PageHeader.tsx';
import { PageStatus } from '#ui/page/PageStatus.tsx';
import { PageTabs } from '#ui/tabs/PageTabs.tsx';
import { ThreadRow } from './ThreadRow.tsx';
import { useInbox } from './useInbox.ts';
import './inbox.css';

export function Messages() {
  // Only the id is picked from the session. As the key it also gives another user a fresh inbox,
  // without the removed ids and the uncovered row of the one before.
  const userId = useAuthStore((session) => session.user?.id);
  return userId ? <Inbox key={userId} /> : <Navigate to="/login" replace state={{ from: INBOX_PATH }} />;
}

function Inbox() {
  const copy = useI18n().copy.messages;
  const navigate = useNavigate();
  // What isn't named here stays together in `desk`: the actions and the state of rows and
  // clearing.
  const { inbox, tabs, threads, ...desk } = useInbox();
  // With UGC disabled the page bears fixed service titles in place of those from the copy.
  const { title, subtitle } = isUgcDisabled() ? { title: '服务通知', subtitle: '查看订单、协议进度和服务提醒' } : copy;

  // The rows depend on the number of threads and not on the status, so threads still held can
  // stand below a failure text. The empty text needs the status "ready" as well, or it would show
  // before the first read is done. The list is keyed by category, so each tab mounts its own.
  return (
    <main className={`${messageViewClass()} inbox`}>
      <PageHeader title={title} subtitle={subtitle} onBack={() => goBackOrFallback(navigate)}>
        <button
          type="button"
          className="inbox-clear"
          disabled={desk.isClearing || threads.length === 0}
          onClick={desk.clearActiveTab}
        >
          {desk.isClearing ? copy.clearingLabel : copy.clearLabel}
        </button>
      </PageHeader>
      <PageTabs
        label={copy.title}
        tabs={tabs.map(({ category, label, count }) => ({
          id: category,
          label: (
            <>
              {label} <small>{count}</small>
            </>
          ),
        }))}
        active={desk.activeCategory}
        onChoose={desk.chooseCategory}
      />

      {inbox.status === 'loading' && <PageStatus kind="loading" text={copy.loading} />}
      {inbox.status === 'failed' && <PageStatus kind="failed" text={inbox.message} onRetry={inbox.reload} />}
      {inbox.status === 'ready' && threads.length === 0 && <PageStatus kind="empty" {...desk.emptyTexts} />}
      {threads.length > 0 && (
        <PlacedList key={desk.activeCategory} as="ul">
          {threads.map((thread) => (
            <ThreadRow
              key={thread.id}
              thread={thread}
              isUncovered={thread.id === desk.uncoveredId}
              isDeleting={thread.id === desk.deletingId}
              onUncover={() => desk.uncover(thread.id)}
              onCover={() => desk.uncover(null)}
              onDelete={() => desk.deleteThread(thread)}
            />
          ))}
        </PlacedList>
      )}
    </main>
  );
}
