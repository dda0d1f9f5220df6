/*
 * Holds the dialogs for two requests about an existing collaborator: ending the relation and
 * proposing a territory. Ending takes a reason, then the termination document, then a submission
 * through the shared action runner, so that the page's state is renewed. The proposal is a single
 * dialog with a plain write, which leaves that state alone. Both keep the typed reason through
 * useTyped and close through the parent's onClose after success.
 */
import { useState } from 'react';
import {
  loadRelationDocument,
  TERMINATION_CODE,
  TERMINATION_SIGNATURE,
} from '#applications/agreements/relationDocuments.ts';
import type { AgreementPreview } from '#core/agreements/agreementCodes.ts';
import { useWrite } from '#core/data/useWrite.ts';
import { useTyped } from '#core/session/useTyped.ts';
import { action, useAction, useActions } from '#ui/console/actions.tsx';
import { ifSeen } from '#ui/console/findOut.ts';
import { AgreementDialog } from '#ui/dialogs/AgreementDialog.tsx';
import { NoticeDialog } from '#ui/dialogs/NoticeDialog.tsx';
import { useCityName } from '#ui/territory/TerritorySelector.tsx';
import {
  type CollaboratorRelation,
  loadCollaborators,
  sendTerritoryProposal,
  sendUnbind,
} from './collaboratorState.ts';

/**
 * The three things one submission needs: the relation gives the address, the reason the text, and
 * the document the version that is signed.
 */
interface Unbinding {
  relation: CollaboratorRelation;
  reason: string;
  document: AgreementPreview;
}

/**
 * An unclear outcome is settled by loading the list again: the request counts as received if the
 * relation is still there and can no longer be unbound. A relation missing from the list doesn't
 * count.
 */
const unbind = action({
  // The same id is looked up in busyKeys by the relation's row, so changing this key would stop
  // its button from showing the busy state.
  key: ({ relation }: Unbinding) => relation.id,
  send: ({ relation, reason, document }: Unbinding) => sendUnbind(relation.id, reason, document),
  success: (reply, { relation }) => reply.message || `已提交与${relation.target.name}的解除申请，等待对方确认。`,
  failure: '内容协作暂未解除',
  subject: ({ relation }) => relation.target.name,
  findOut: ifSeen(loadCollaborators, ({ relations }, { relation }: Unbinding) =>
    relations.some(({ id, canUnbind }) => id === relation.id && !canUnbind),
  ),
});

const UNBINDING_EXPLAINED =
  '本次操作不会立即解除关系。双方必须分别确认《Quenlo—主理人协作关系解除确认书》（系统编号 A12），再由平台核验并登记生效时间；生效前原关系继续有效，历史申请、审核记录、已发布作品及作品归属均保留。';

interface UnbindDialogsProps {
  relation: CollaboratorRelation;
  onClose: () => void;
}

/** First the reason, then the document that is signed with it. */
export function UnbindDialogs({ relation, onClose }: UnbindDialogsProps) {
  const { name } = relation.target;
  // The text is tied to this relation by its id. The same hook supplies send, which wraps the
  // submission below, and isSending, which blocks the controls meanwhile.
  const [reason, setReason, { isSending, send }] = useTyped('end of collaboration', '', { about: relation.id });
  const [document, setDocument] = useState<AgreementPreview>();
  const opening = useWrite(() => loadRelationDocument(TERMINATION_CODE), {
    // Storing the document is what moves the component from the reason dialog to the agreement
    // dialog. Nothing sets it back to undefined, so returning to the reason means closing and
    // starting again.
    onSuccess: (loaded) => setDocument(loaded),
    failure: '关系解除确认书读取失败，请稍后重试。',
    isSilent: true,
  });
  const sending = useAction(unbind);

  // A reason of blanks alone can't get past this stage: "  " trims to an empty string and keeps
  // the confirm button disabled.
  if (!document) {
    return (
      <NoticeDialog
        open
        message={`确定发起与「${name}」的关系解除确认吗？\n\n${UNBINDING_EXPLAINED}`}
        inputLabel="解除原因"
        inputPlaceholder="请填写发起解除的原因"
        inputValue={reason}
        onInputChange={setReason}
        confirmLabel="查看解除协议"
        confirmDisabled={!reason.trim()}
        cancelLabel="取消"
        busy={opening.isPending || isSending}
        failure={opening.failure?.message}
        onConfirm={() => opening.submit()}
        onCancel={onClose}
        onDiscard={() => setReason('')}
      />
    );
  }
  return (
    <AgreementDialog
      open
      agreement={document}
      eyebrow={`解除与${name}的协作关系`}
      confirmLabel={isSending ? '正在提交...' : TERMINATION_SIGNATURE.buttonText}
      confirmDisabled={isSending}
      failure={sending.failure?.message}
      onConfirm={async () => {
        // Only 'done' closes the dialog. After any other status it stays open, with the failure
        // shown and the reason and document still at hand for another attempt.
        const { status } = await send(() => sending.submit({ relation, reason, document }));
        if (status === 'done') onClose();
      }}
      onClose={() => isSending || onClose()}
    />
  );
}

/**
 * Serves as the initial text, as the proposal passed to the dialog and as the text restored on
 * discard, so these three agree.
 */
const PROPOSED_GROUND = '基于当前协作关系与实际长期运营地域提出建议';

interface TerritoryProposalProps {
  target: CollaboratorRelation['target'];
  /** Always the principal's own. */
  territoryCode: string;
  onClose: () => void;
}

/** A proposal changes no relation, so nothing is read again. */
export function TerritoryProposalDialog({ target, territoryCode, onClose }: TerritoryProposalProps) {
  const { tell } = useActions();
  const cityName = useCityName(territoryCode);
  const [reason, setReason, { isSending, send }] = useTyped('territory for a collaborator', PROPOSED_GROUND, {
    about: target.id,
  });
  // The reason is read when the write runs, so it is the text as last edited. Since findOut yields
  // undefined, an unclear outcome stays unclear here instead of being taken for success.
  const proposal = useWrite(() => sendTerritoryProposal(target.id, territoryCode, reason), {
    failure: '地域建议暂未提交。',
    // Only the performer can see it.
    findOut: async () => undefined,
    subject: () => target.name,
    // The message goes to the page's notice rather than into the dialog, because onClose takes the
    // dialog away right after.
    onSuccess({ message }) {
      tell({ tone: 'green', text: message || '地域建议已发送给协作Quenlo人物确认。' });
      onClose();
    },
  });
  return (
    <NoticeDialog
      open
      message={`建议将「${target.name}」的主运营地域设为${cityName || '您的运营地域'}。该建议仍需Quenlo本人确认并由平台核验认定，不会自动改变地域或电商权限。`}
      inputLabel="建议依据"
      inputPlaceholder="请填写长期协作或实际运营地域依据"
      proposal={PROPOSED_GROUND}
      inputValue={reason}
      onInputChange={setReason}
      confirmLabel="发送建议"
      confirmDisabled={!reason.trim()}
      cancelLabel="取消"
      busy={isSending}
      failure={proposal.failure?.message}
      onConfirm={() => send(() => proposal.submit())}
      onCancel={onClose}
      onDiscard={() => setReason(PROPOSED_GROUND)}
    />
  );
}
