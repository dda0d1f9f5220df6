/*
 * Runs three steps through a single dialog: SIMULATE files an application from the typed values,
 * APPROVE carries it out after a typed phrase, and EDIT corrects an existing profile. The step is
 * part of the dialog state and picks the wording, the fields and the action to send. The typed
 * texts are held by useProfileForm and the result of a simulation by local state; both are merged
 * on each render into the state that is checked, summarised and sent. A successful simulation
 * moves the dialog on to APPROVE, and going back returns it to SIMULATE.
 */
import { useState } from 'react';
import { firstText } from '#core/serverValues.ts';
import { dotted } from '#core/texts.ts';
import { PlaceFields } from '#hq/admin/users/PlaceFields.tsx';
import { useProfileForm } from '#hq/admin/users/useProfileForm.tsx';
import { useDialogAction } from '#hq/admin/users/userDecision.ts';
import { targetLine } from '#hq/admin/users/userLabels.ts';
import { DarkSurface } from '#hq/kit/DarkSurface.tsx';
import { ETHNIC_GROUPS, formatEthnicLabel, isKnownEthnicGroup } from '#records/person/ethnicLabels.ts';
import { useAction } from '#ui/console/actions.tsx';
import { ConsoleFacts, type Fact } from '#ui/console/ConsoleCard.tsx';
import { ConsoleFormDialog } from '#ui/console/ConsoleFormDialog.tsx';
import { ConsoleNotice } from '#ui/console/ConsoleNotice.tsx';
import { type Field, FieldTable } from '#ui/form/FieldTable.tsx';
import { LabeledField, TextAreaField } from '#ui/form/fields.tsx';
import {
  ARTIST_ACTIVATION_PHRASE,
  type ArtistOnboardingDialogState,
  type ArtistTexts,
  approveArtistOnboarding,
  isReady,
  simulateArtistOnboarding,
  textsIn,
  updateArtistProfile,
  withSimulation,
} from './artistOnboarding.ts';

/**
 * Looked up by the step of the dialog state, so a new step needs its wording here too. The submit
 * label of APPROVE is the same phrase that has to be typed, which keeps the button and the check
 * in isReady from drifting apart.
 */
const STEPS = {
  SIMULATE: {
    title: '平台邀请Quenlo入驻',
    hint: '本步只生成一条待审核申请，不会修改用户档案、地域或权限。',
    submitLabel: '生成待审核申请',
    reason: { label: '平台邀请入驻依据（必填）', placeholder: '说明邀请入驻资料来源及线下核验情况' },
  },
  APPROVE: {
    title: '核对并开通Quenlo身份',
    hint: '下一步会一次性写入Quenlo档案、主运营地域并开通Quenlo身份。审批完成后，再登录 BRISEL 全账号手动建立内容协作。',
    submitLabel: ARTIST_ACTIVATION_PHRASE,
    reason: { label: '赋权依据（必填）', placeholder: '填写本次核验与开通依据' },
  },
  EDIT: {
    title: '更新Quenlo档案',
    hint: '本次只更新已认定Quenlo身份的档案、民族与主运营地域，不会关闭或重复开通身份。更新前后会写入治理审计。',
    submitLabel: '保存档案更新',
    reason: { label: '本次档案更新依据（必填）', placeholder: '说明本次修改内容及核验依据' },
  },
};

/**
 * Built from the current texts on each render, because the options and the help line depend on
 * what is typed.
 */
function archiveFields(texts: ArtistTexts): Field<ArtistTexts>[] {
  const { ethnicityLabel: held } = texts;
  // A stored label outside the known groups gets an option of its own, as the select would
  // otherwise have no entry for its value. A held “X” gives the blank choice, then “X” with a
  // request to choose again, then the known groups. isReady refuses such a label, so the form
  // cannot be sent until a known group is chosen.
  const irregular =
    held && !isKnownEthnicGroup(held) ? [{ value: held, label: `当前记录：${held}（请改选标准项）` }] : [];
  const groups = ETHNIC_GROUPS.map((name) => ({ value: name, label: name }));
  return [
    {
      path: 'ethnicityLabel',
      label: '民族（必填）',
      kind: 'select',
      options: [{ value: '', label: '请选择民族' }, ...irregular, ...groups],
    },
    {
      path: 'ethnicCommunityLabel',
      label: '族群 / 地方称谓（选填）',
      placeholder: '例如：布里亚特、梅里斯',
      help: `分开保存便于检索统计；展示时自动组合为“${formatEthnicLabel(texts) ?? '布里亚特·蒙古族'}”。输入“・”也会统一为中文间隔号“·”。`,
    },
    { path: 'agency', label: '所属机构 / 厂牌（选填）', placeholder: '可留空' },
    { path: 'experience', label: '从艺经历（选填）', placeholder: '可简要填写' },
    {
      path: 'portfolio',
      label: '作品或背景补充（选填）',
      kind: 'area',
      rows: 2,
      placeholder: '可记录线下核验过的代表作品或背景信息',
    },
  ];
}

/**
 * What the approver reads before confirming. The place takes the names in the state first, then
 * those in the application's materials, and the bare territory code last. Without an application
 * the materials fall back to an empty object, so the destructuring does not throw.
 */
function summaryOf(state: ArtistOnboardingDialogState): Fact[] {
  const { territoryName, locationLabel, reason } = state.application?.materials ?? {};
  const place = dotted(state.provinceName, state.cityName);
  return [
    ['地理位置', firstText(place, territoryName, locationLabel, state.territoryCode)],
    ['民族', formatEthnicLabel(state)],
    ['所属机构', state.agency],
    ['从艺经历', state.experience],
    ['申请依据', firstText(state.reason, reason)],
  ];
}

/**
 * Kept outside the component so that the ref callback stays the same function between renders.
 * React calls a new inline callback again after each render, which would pull the focus back at
 * every keystroke. It also gets null when the input goes away, hence the optional call.
 */
const takeFocus = (input: HTMLElement | null) => {
  // After the dialog has placed the focus itself.
  queueMicrotask(() => input?.focus());
};

interface ArtistOnboardingDialogProps {
  opening: ArtistOnboardingDialogState;
  /** The record that the page's runner locks meanwhile; without it, the user. */
  lockId?: string;
  onClose: () => void;
}

/** Invites a performer in two steps, or corrects their archive. It sends through the runner of the section that shows it. */
export function ArtistOnboardingDialog({
  opening,
  lockId = opening.targetUser.id,
  onClose,
}: ArtistOnboardingDialogProps) {
  // Unset until a simulation has answered. From then on it replaces the opening state, even after
  // going back.
  const [invitation, setInvitation] = useState<ArtistOnboardingDialogState>();
  const stored = invitation ?? opening;
  const { step, targetUser } = stored;
  // Inviting and approving share one form name, so moving between these two steps stays within the
  // same form. Editing has a name of its own.
  const formName = step === 'EDIT' ? 'performer' : 'performer invitation';
  const { seen, texts, setTexts, noticeFor, ...form } = useProfileForm(formName, targetUser.id, textsIn(stored));
  // Typed anew each time, as it says that somebody has just checked.
  const [confirmation, setConfirmation] = useState('');
  // An approval carries out the application on file, whatever has been typed into the invitation since.
  const state = { ...stored, ...(step === 'APPROVE' ? { reason: texts.reason } : texts), confirmation };
  const { title, hint, submitLabel, reason } = STEPS[step];
  const simulation = useAction(simulateArtistOnboarding);
  // In SIMULATE this picks the update action, but submit does not reach it there, because that
  // step goes through the simulation instead.
  const lastStep = useDialogAction(step === 'APPROVE' ? approveArtistOnboarding : updateArtistProfile, onClose);
  const change = (changes: Partial<ArtistTexts>) => setTexts((latest) => ({ ...latest, ...changes }));

  // The last steps are handed over and nothing more happens here, since lastStep was given
  // onClose. A simulation is awaited: without an answer the dialog stays where it is, and with one
  // the returned application becomes the stored state at step APPROVE. Both ways pass through
  // form.send, whose isSending marks the dialog as pending.
  async function submit() {
    const submission = { ...state, seen, id: lockId };
    if (step !== 'SIMULATE') return void form.send(() => lastStep.submit(submission));
    const { answer } = await form.send(() => simulation.submit(submission));
    if (answer) setInvitation(withSimulation(state, answer.application));
  }

  // Keeps the application in the stored state, since the next simulation compares against it to
  // tell a new filing from the known one. The phrase is emptied, so a second approval has to be
  // confirmed afresh.
  function goBack() {
    lastStep.reset();
    setInvitation({ ...stored, step: 'SIMULATE' });
    setConfirmation('');
  }

  return (
    <DarkSurface>
      <ConsoleFormDialog
        title={title}
        subtitle={targetLine(state.targetUser)}
        width="min(640px, 100%)"
        ignoresBackdrop
        write={{ ...(step === 'SIMULATE' ? simulation : lastStep), isPending: form.isSending }}
        submitLabel={submitLabel}
        submitDisabled={!isReady(state)}
        back={step === 'APPROVE' ? { label: '返回修改', onBack: goBack } : undefined}
        onSubmit={submit}
        onClose={onClose}
        onDiscard={form.discard}
      >
        <ConsoleNotice tone={step === 'APPROVE' ? 'gold' : 'green'}>{hint}</ConsoleNotice>
        {step === 'APPROVE' ? (
          <ConsoleFacts facts={summaryOf(state)} />
        ) : (
          <>
            <PlaceFields form={texts} onChange={setTexts} />
            <FieldTable<ArtistTexts> fields={archiveFields(texts)} values={texts} onChange={setTexts} />
          </>
        )}
        <TextAreaField {...reason} rows={3} value={state.reason} onChange={(text) => change({ reason: text })} />
        {step !== 'APPROVE' && noticeFor(archiveFields(texts))}
        {step === 'APPROVE' && (
          <LabeledField label={`二次确认：请输入“${ARTIST_ACTIVATION_PHRASE}”（必填）`}>
            {(control) => (
              <input
                {...control}
                ref={takeFocus}
                autoComplete="off"
                placeholder={ARTIST_ACTIVATION_PHRASE}
                value={state.confirmation}
                onChange={(event) => setConfirmation(event.target.value)}
              />
            )}
          </LabeledField>
        )}
      </ConsoleFormDialog>
    </DarkSurface>
  );
}
