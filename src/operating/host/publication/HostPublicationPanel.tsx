/*
 * Brings together what a host can do to publish a stay and what they earn from it: signing or
 * ending the agreement, the next step of publication, the settlement figures and the latest ledger
 * entries. It decides nothing about the rules itself; permissions come from the server's state,
 * and the publication step and notes from `publication.ts`. Buttons start shared actions, and
 * their results return through the `state` prop. Local state covers just the open agreement
 * dialog.
 */
import { useState } from 'react';
import { operatingAgreementStatusLabel } from '#applications/agreements/operatingAgreement.ts';
import { changeCommerce, requestTermination, signAgreement } from '#operating/host/hostActions.ts';
import type { HostConsoleState, HostHabitat } from '#operating/host/hostConsoleState.ts';
import { Remark, RemarkList } from '#operating/host/hostParts.tsx';
import { shortUpdateTime } from '#operating/host/shortUpdateTime.ts';
import { ActionButton, useActions } from '#ui/console/actions.tsx';
import { ConsoleSection, Pills, TonePill } from '#ui/console/CommercePrimitives.tsx';
import { ConsoleTiles } from '#ui/console/ConsoleCard.tsx';
import { ConsoleButton } from '#ui/console/ConsoleControls.tsx';
import { HostAgreementDialog } from './HostAgreementDialog.tsx';
import {
  AGREEMENT_NOTES,
  commerceStepOf,
  type HostSettlementSummary,
  hostAgreementButtonLabel,
} from './publication.ts';

/**
 * Anything not yet good is neutral and not red, because a missing agreement or an unfinished
 * listing is an ordinary stage.
 */
const greenIf = (isGood: boolean) => (isGood ? 'green' : 'neutral');

interface HostPublicationPanelProps {
  /**
   * The whole console state is passed in, since the panel combines the habitat, the agreement, the
   * permissions and the settlement.
   */
  state: HostConsoleState;
  holdsUnsaved: boolean;
}

export function HostPublicationPanel({ state, holdsUnsaved }: HostPublicationPanelProps) {
  const { habitat, agreementSummary, submitReadiness, settlementSummary: settlement } = state;
  // `agreement` is the host's own and may be missing, whereas `agreementPreview` can be a template
  // before anything is signed. Status and notes must follow the first, the dialog and its button
  // the second.
  const { agreement, agreementPreview, canSign, canRequestTermination } = agreementSummary;
  // Gates the request to end the agreement and the publication button. Signing depends on
  // `canSign` alone, and reading the agreement needs no permission here.
  const { canManageCommerce } = state.managementState;
  const { isStorefrontManaged } = state.user;
  const commerce = habitat?.commerceSummary;
  const agreementLabel = operatingAgreementStatusLabel(agreement?.status);
  // Without an agreement the lookup uses an empty text, finds nothing, and no remark is shown. The
  // same holds for a status that has no note.
  const agreementNote = AGREEMENT_NOTES.get(agreement?.status ?? '');

  const [isAgreementOpen, setAgreementOpen] = useState(false);
  // Either false or the busy text, so `submitting || label` falls back to the normal label.
  // Signing and ending share the 'agreement' key, so while one runs both buttons, if shown, say
  // "提交中...".
  const submitting = useActions().busyKeys.has('agreement') && '提交中...';

  // Each button appears under its own condition, so the row can be empty. After a termination the
  // signing button offers to sign again instead of for the first time.
  const actions = (
    <>
      {canSign && (
        <ActionButton action={signAgreement} on={null} tone="gold" solid>
          {submitting || (agreement?.status === 'TERMINATED' ? '重新签民宿协议' : '签民宿协议')}
        </ActionButton>
      )}
      {agreementPreview && (
        <ConsoleButton aria-haspopup="dialog" onClick={() => setAgreementOpen(true)}>
          {hostAgreementButtonLabel(agreementPreview.status)}
        </ConsoleButton>
      )}
      {canRequestTermination && canManageCommerce && (
        <ActionButton action={requestTermination} on={null}>
          {submitting || '申请解除协议'}
        </ActionButton>
      )}
      {habitat && canManageCommerce && (
        <CommerceButton habitat={habitat} isReady={submitReadiness.ready} holdsUnsaved={holdsUnsaved} />
      )}
    </>
  );

  // The remarks below are independent and can stand together: the agreement's note, the platform's
  // objection, the wait for review, the blocked reasons and the handover to a principal. A note
  // without a tone gets the neutral default of `Remark`. The dialog also requires
  // `agreementPreview`, so it disappears if a newer state no longer has one.
  return (
    <ConsoleSection
      title="经营发布与结算"
      subtitle="这里处理上架、送审、对账与合作关系；协议留档仍在设置中的协议中心。"
    >
      <div className="console-card-actions">{actions}</div>
      <Pills>
        <TonePill tone={greenIf(agreement?.status === 'ACTIVE')} label={`协议 ${agreementLabel}`} />
        {commerce?.statusLabel && (
          <TonePill tone={greenIf(commerce.status === 'PUBLISHED')} label={commerce.statusLabel} />
        )}
        <TonePill
          tone={greenIf(submitReadiness.ready)}
          label={submitReadiness.ready ? '已满足送审门槛' : '仍有送审缺口'}
        />
      </Pills>
      <ConsoleTiles
        tiles={{
          协议状态: (
            <>
              <strong>{agreementLabel}</strong>
              {agreement?.reviewedAt && <small>审核时间：{shortUpdateTime(agreement.reviewedAt)}</small>}
            </>
          ),
          [isStorefrontManaged ? '收益概况' : '结算概况']: (
            <>
              <strong>可结算 {settlement.available}</strong>
              <small>
                冻结 {settlement.frozen} / 待处理 {settlement.openSettlements} 单
              </small>
              {isStorefrontManaged && (
                <small>这里同时显示Tavrin自有民宿结算，以及绑定后店面带来的物产 / 旅行分润。</small>
              )}
            </>
          ),
        }}
      />
      <LedgerList entries={settlement.latestEntries} />
      {agreementNote && <Remark tone={agreementNote.tone}>{agreementNote.text}</Remark>}
      {commerce?.reviewNote && <Remark tone="red">平台备注：{commerce.reviewNote}</Remark>}
      {commerce?.status === 'HQ_REVIEWING' && (
        <Remark tone="blue">当前这处民宿已经提交平台审校，等待商务台完成通过上架或驳回修正。</Remark>
      )}
      <RemarkList tone="gold" heading="当前送审还卡在这里：" lines={submitReadiness.blockedReasons} />
      {!canManageCommerce && (
        <Remark>
          当前已绑定主理人，上架、送审、发布与对账由主理人处理；Tavrin本人继续在下方维护民宿事实、图片、房态与入住退房。
        </Remark>
      )}
      {isAgreementOpen && agreementPreview && (
        <HostAgreementDialog agreement={agreementPreview} onClose={() => setAgreementOpen(false)} />
      )}
    </ConsoleSection>
  );
}

/**
 * `isReady` is the server's verdict on the submission, while `holdsUnsaved` comes from the caller
 * and travels with the action.
 */
interface CommerceButtonProps {
  habitat: HostHabitat;
  isReady: boolean;
  holdsUnsaved: boolean;
}

/**
 * A single button whose label, action and lock follow from the status; `commerceStepOf` has the
 * rules. With status 'OFFLINE' it sends 'republish', even if `isReady` is false.
 */
function CommerceButton({ habitat, isReady, holdsUnsaved }: CommerceButtonProps) {
  const { action, label, busyLabel, isDisabled } = commerceStepOf(habitat.commerceSummary.status, isReady);
  // Taking a stay down is red and not solid, the steps towards publication are solid gold. `as
  // const` keeps the tones as literal types; otherwise they would widen to `string`.
  const look = action === 'unpublish' ? ({ tone: 'red' } as const) : ({ tone: 'gold', solid: true } as const);
  return (
    // Another action is another button: the reply's status must not turn "下线中..." into "恢复中...".
    <ActionButton
      key={action}
      action={changeCommerce}
      on={{ id: habitat.id, action, holdsUnsaved }}
      busyText={busyLabel}
      disabled={isDisabled}
      {...look}
    >
      {label}
    </ActionButton>
  );
}

/**
 * Expects entries already cut to the latest few by `readHostSettlementSummary`; nothing is sorted
 * or shortened here.
 */
function LedgerList({ entries }: { entries: HostSettlementSummary['latestEntries'] }) {
  // An empty list would leave a labelled list without items for screen readers, so nothing is
  // rendered.
  if (entries.length === 0) return null;
  return (
    <ul className="host-rows" aria-label="最近入账">
      {entries.map(({ id, title, flowLabel, orderNo, amount, statusLabel }) => (
        <li key={id}>
          <p>
            {title}
            <small>
              {flowLabel} · 订单 {orderNo}
            </small>
          </p>
          <p>
            <strong>{amount}</strong>
            <small>{statusLabel}</small>
          </p>
        </li>
      ))}
    </ul>
  );
}
