/*
 * Lets a principal choose a candidate, read the relation document and send an invitation signed
 * against that document. Control runs in two stages: the button loads the document, and its
 * arrival opens the dialog whose confirmation sends the invitation. The candidate and the document
 * are kept together between the stages, so what is sent is what was on screen. The list of
 * candidates comes from the page's state; this code changes it only indirectly, through the
 * action's reload.
 */
import { Send } from 'lucide-react';
import { useState } from 'react';
import { loadRelationDocument, RELATION_CODE } from '#applications/agreements/relationDocuments.ts';
import type { AgreementPreview } from '#core/agreements/agreementCodes.ts';
import { useWrite } from '#core/data/useWrite.ts';
import { action, useAction, useActions } from '#ui/console/actions.tsx';
import { ConsoleSection } from '#ui/console/CommercePrimitives.tsx';
import { ConsoleButton } from '#ui/console/ConsoleControls.tsx';
import { ConsoleNotice } from '#ui/console/ConsoleNotice.tsx';
import { ConsoleNote } from '#ui/console/ConsolePanels.tsx';
import { ifSeen } from '#ui/console/findOut.ts';
import { AgreementDialog } from '#ui/dialogs/AgreementDialog.tsx';
import { SelectField } from '#ui/form/fields.tsx';
import { useCityName } from '#ui/territory/TerritorySelector.tsx';
import {
  type CollaboratorCandidate,
  INVITATION_BUTTON_TEXT,
  loadCollaborators,
  type PrincipalCollaboratorState,
  sendInvitation,
} from './collaboratorState.ts';

/**
 * The form exists only while canInvite is true; otherwise a notice gives blockedReason or a
 * general sentence. The subtitle falls through from the city's name to the bare territory code,
 * and to 未认定 when both are empty.
 */
export function InvitationPanel({ state }: { state: PrincipalCollaboratorState }) {
  const { territoryCode, canInvite, blockedReason, candidates, workflowStatus } = state;
  const cityName = useCityName(territoryCode);
  return (
    <ConsoleSection
      title="绑定新Quenlo人物"
      subtitle={`仅显示当前地域 ${cityName || territoryCode || '未认定'} 内、已完成Quenlo身份认证且尚未建立正式协作关系的人员。`}
    >
      <div className="collaborators-invitation">
        {!canInvite && <ConsoleNotice tone="red">{blockedReason || '当前暂不能发起新的合作邀请。'}</ConsoleNotice>}
        {canInvite && <InvitationForm candidates={candidates} />}
        {workflowStatus !== null && <p> 本批绑定状态：{workflowStatus}</p>}
      </div>
    </ConsoleSection>
  );
}

/**
 * A snapshot taken when the document arrives. The dialog and the request both read from it, so a
 * later change of selection or of the candidate list can't alter who is being invited.
 */
interface Invitation {
  candidate: CollaboratorCandidate;
  document: AgreementPreview;
}

/**
 * When the outcome has to be found out, the list is loaded again and the invitation counts as seen
 * if a relation to the same user has a status beginning with PENDING. The comparison is by user
 * id, because the id of a new relation isn't known on this side.
 */
const invite = action({
  // The key is the same for every candidate, so invitations are not told apart by key, unlike
  // unbindings, which use the relation's id.
  key: () => 'invitation',
  send: ({ candidate, document }: Invitation) => sendInvitation(candidate.userId, document),
  success: (reply, { candidate }) => reply.message || `已向${candidate.displayName || '该协作对象'}发出合作邀请。`,
  failure: '合作邀请暂未发出',
  subject: ({ candidate }) => candidate.displayName,
  findOut: ifSeen(loadCollaborators, ({ relations }, { candidate }: Invitation) =>
    relations.some(({ target, status }) => target.id === candidate.userId && status.startsWith('PENDING')),
  ),
});

const RELATION_EXPLAINED =
  '这份确认书写明具体的协作关系：主理人可以为Quenlo整理素材、代为提交作品，以及符合条件的订单如何计算管理分润。主理人与Quenlo须分别使用本人账号阅读并确认，再由平台核验双方身份和确认结果、完成关系登记。全部完成之前，主理人不能以Quenlo的名义提交作品。';

function InvitationForm({ candidates }: { candidates: readonly CollaboratorCandidate[] }) {
  const { tell } = useActions();
  const [selectedId, setSelectedId] = useState('');
  const [invitation, setInvitation] = useState<Invitation | null>(null);
  // Looked up afresh on every render. If a reload removes the chosen person, this becomes
  // undefined, the select falls back to its empty option and the button is disabled, although
  // selectedId still holds the old id.
  const selected = candidates.find(({ userId }) => userId === selectedId);
  const opening = useWrite(() => loadRelationDocument(RELATION_CODE), {
    failure: '协作关系确认书读取失败，请稍后重试。',
    isSilent: true,
  });
  // While this is pending the dialog's confirm button is disabled and its onClose does nothing, so
  // the dialog stays until the result is known.
  const sending = useAction(invite);

  // The old notice and the failure of an earlier sending are cleared first; otherwise the newly
  // opened dialog would show a failure that belongs to another attempt. A failed load opens no
  // dialog and is told in the notice.
  async function openInvitationAgreement() {
    if (!selected) return tell({ tone: 'red', text: '请先选择要绑定的独立Quenlo人物。' });
    tell(null);
    sending.reset();
    const { answer: document, failure } = await opening.submit();
    if (document) setInvitation({ candidate: selected, document });
    if (failure) tell({ tone: 'red', text: failure.message });
  }

  // Any status but 'done' leaves the dialog open with its failure and keeps the selection, so the
  // principal can try again without reloading the document. Success clears both.
  async function confirm(shown: Invitation) {
    if ((await sending.submit(shown)).status !== 'done') return;
    setSelectedId('');
    setInvitation(null);
  }

  // Why the last one can't be invited any more is said in the dialog that is open for them.
  if (candidates.length === 0 && !invitation) {
    return (
      <ConsoleNote dashed>
        当前地域没有新的可绑定人员。请先请Quenlo完成注册、实名和身份认证，或等待已有协作关系确认完成。
      </ConsoleNote>
    );
  }
  // Role labels are joined with a slash, so ['A', 'B'] reads "name · A/B", and an empty list reads
  // "name · Quenlo".
  const options = candidates.map(({ userId, displayName, roleLabels }) => ({
    value: userId,
    label: `${displayName} · ${roleLabels.join('/') || 'Quenlo'}`,
  }));
  return (
    <>
      <SelectField
        label="选择协作对象"
        value={selected?.userId ?? ''}
        onChange={setSelectedId}
        options={[{ value: '', label: '请选择独立Quenlo人物' }, ...options]}
      />
      {selected && (
        <p className="collaborators-tile">
          <b>{selected.displayName}</b>
          {selected.description}
        </p>
      )}
      <ConsoleButton
        solid
        tone="gold"
        icon={Send}
        busy={opening.isPending}
        disabled={!selected || sending.isPending}
        onClick={openInvitationAgreement}
      >
        {opening.isPending ? '正在打开协作关系确认书...' : '查看协议并发出邀请'}
      </ConsoleButton>
      <div className="collaborators-explanation">
        <h3>A06 是《Quenlo—主理人协作关系确认书》的系统编号。</h3>
        <p>{RELATION_EXPLAINED}</p>
      </div>
      {invitation && (
        <AgreementDialog
          open
          agreement={invitation.document}
          eyebrow={`与${invitation.candidate.displayName || '所选Quenlo'}建立协作关系`}
          confirmLabel={sending.isPending ? '正在发送...' : INVITATION_BUTTON_TEXT}
          confirmDisabled={sending.isPending}
          failure={sending.failure?.message}
          onConfirm={() => confirm(invitation)}
          onClose={() => sending.isPending || setInvitation(null)}
        />
      )}
    </>
  );
}
