/*
 * Shows the governance requests that wait for headquarters, in four titled lists, and lets an
 * operator decide each one. Every request becomes a card whose buttons all run one shared action:
 * it asks for a reason, then sends the decision. The decision object placed on a button carries
 * its own path and payload, so the card needs no knowledge of which list it stands in. The request
 * travels along with the decision, because the action also has to state which request it expects.
 */
import { useId } from 'react';
import { promptReason } from '#hq/admin/formats.ts';
import { ActionButton, action } from '#ui/console/actions.tsx';
import { asShown } from '#ui/console/asShown.ts';
import { TonePill } from '#ui/console/CommercePrimitives.tsx';
import { ConsoleNote } from '#ui/console/ConsolePanels.tsx';
import { LongList } from '#ui/list/LongList.tsx';
import {
  type GovernanceDecision,
  type GovernanceRequest,
  loadGovernanceQueue,
  type OperatingGovernanceQueue,
  sendGovernanceDecision,
} from './operatingGovernance.ts';

/** What the queue has lost may have been granted or refused, so after a lost answer it tells nothing. */
type Governing = GovernanceDecision & { request: GovernanceRequest };

/**
 * The four lists are flattened into one, so a request is found by its key alone; that works
 * because the keys of each list have their own prefix. The facts are the same title, status and
 * lines that the card displays.
 */
const expectRequest = asShown<GovernanceRequest>(
  async (signal) => Object.values(await loadGovernanceQueue(signal)).flat(),
  { keyOf: ({ approve }) => approve.key, facts: ({ title, status, lines }) => [title, status, lines] },
);

/**
 * On a button, title and key come from the decision, not from the request, so the prompt opens
 * with the wording of approval or refusal.
 */
const postGovernanceDecision = action({
  ask: ({ title }: Governing) => promptReason(title, '该操作会写入治理审计，并立即改变新运营体系的认定状态。'),
  send: sendGovernanceDecision,
  expects: ({ request }) => expectRequest(request),
  // Approval and refusal of one request share this key, since their reader gives both the same
  // one.
  key: ({ key }) => key,
  success: '治理操作已完成',
  tellsAtOnce: true,
  failure: '治理操作失败，请稍后再试。',
});

/**
 * The order here is the order on the page. Each list name must be a key of the queue, and the
 * const assertion keeps the names literal so that the lookup type-checks.
 */
const LISTS = [
  { list: 'roleTerritories', heading: '专业身份地域', emptyText: '无待认定身份地域', approveLabel: '认定' },
  { list: 'supplierCapabilities', heading: '供应商经营能力', emptyText: '无待授权经营能力', approveLabel: '授权' },
  { list: 'supplierTerritories', heading: '供应商经营地域', emptyText: '无待认定经营地域', approveLabel: '认定' },
  {
    list: 'supplierActivationReady',
    heading: '待启用供应商主体',
    emptyText: '无待启用供应商主体',
    approveLabel: '启用正式权限',
  },
] as const;

function GovernanceActionCard({ request, approveLabel }: { request: GovernanceRequest; approveLabel: string }) {
  const { title, status, lines, approve, reject } = request;
  const titleId = useId();
  // Shared by both buttons. The labels repeat from card to card, so the heading's id tells
  // assistive technology which request a button belongs to.
  const button = { action: postGovernanceDecision, 'aria-describedby': titleId };
  return (
    <article className="console-inset" aria-labelledby={titleId}>
      <header>
        <h4 id={titleId}>{title}</h4>
        <TonePill label={status} tone="gold" />
      </header>
      {lines.map((line) => (
        <p key={line}>{line}</p>
      ))}
      <footer className="console-card-actions">
        <ActionButton {...button} on={{ ...approve, request }} tone="green" solid>
          {approveLabel}
        </ActionButton>
        {reject && (
          <ActionButton {...button} on={{ ...reject, request }} tone="red">
            驳回
          </ActionButton>
        )}
      </footer>
    </article>
  );
}

export function GovernanceQueue({ queue }: { queue: OperatingGovernanceQueue }) {
  return (
    <div className="cluster-requests">
      {LISTS.map(({ list, heading, emptyText, approveLabel }) => (
        <LongList key={list} className="hq-stack">
          <h3>{heading}</h3>
          {queue[list].map((request) => (
            <GovernanceActionCard key={request.approve.key} request={request} approveLabel={approveLabel} />
          ))}
          {queue[list].length === 0 && <ConsoleNote dashed>{emptyText}</ConsoleNote>}
        </LongList>
      ))}
    </div>
  );
}
