/*
 * Joins the typed forms of the payee page to its three requests: filing role decisions, filing a
 * card and querying its status. Decisions go first, because the card needs the id of the entity
 * they were bound to; in the combined case both follow from one press. A lost answer is looked up
 * by reading the state again instead of being taken for a failure. Results are put into the shared
 * `state` for display, and each request ends in a notice given to `tell`.
 */
import { useState } from 'react';
import { entityFinding } from '#applications/entity/entityChoice.ts';
import {
  assertOperatingEntity,
  createOperatingEntitySettlement,
} from '#applications/entity/operatingEntitySettlement.ts';
import { failureMessage } from '#core/api/types.ts';
import { isOutdated } from '#core/data/expectUnchanged.ts';
import { isUncertain, uncertainMessage } from '#core/data/uncertainOutcome.ts';
import type { ServerData } from '#core/data/useServerData.ts';
import { sendAndFindOut, useWrite } from '#core/data/useWrite.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import type { UserRecord } from '#core/session/userRecord.ts';
import { useTyped } from '#core/session/useTyped.ts';
import { WordedError } from '#core/WordedError.ts';
import {
  hasRegisteredCard,
  isPayoutProfileRefused,
  loadNaturalPayoutProfile,
  type PayoutProfile,
  queryPayoutProfile,
  submitPayoutProfile,
} from '#records/payee/payoutProfile.ts';
import { leadToField } from '#ui/form/findings.ts';
import { afterDecisions, payeeRoleLabels, type RoleDecisions, submitRoleDecisions } from './payeeRequirement.ts';
import { loadPayeeState, type PayeeNotice, type PayeeState } from './payeeState.ts';
import {
  CARD_FAILURE,
  emptyPayoutCard,
  payoutCardGaps,
  progressPlace,
  queryNotice,
  submissionNotice,
  throwIfRefused,
} from './payoutCard.ts';
import { useRoleChoices } from './useRoleChoices.ts';

export type ReadyPayeeState = Extract<ServerData<PayeeState>, { status: 'ready' }>;

/**
 * A refused card may still be registered, but must not pass for one that has been accepted for
 * filing.
 */
const isCardFiled = (profile: PayoutProfile | null) => hasRegisteredCard(profile) && !isPayoutProfileRefused(profile);

/** When the answer was lost: the id of the entity that the roles are with now, if just these decisions are filed. */
async function findDecided({ roles, retireRoles }: RoleDecisions): Promise<string | null | undefined> {
  const { requirement, payout } = await loadPayeeState();
  const isFiledTo = (action: string) => (role: string) =>
    requirement.pendingActions.some((pending) => pending.role === role && pending.action === action);
  // `every` holds for an empty list, so when a role is only retired, just its RETIRE entry is
  // looked for.
  const areFiled = roles.every(isFiledTo('BIND')) && retireRoles.every(isFiledTo('RETIRE'));
  // `null` means filed with no entity known, `undefined` that the filing could not be confirmed.
  // The two must stay apart.
  return areFiled ? payout.operatingEntityId || null : undefined;
}

export type Payee = ReturnType<typeof usePayee>;

/** The forms of the payee page and its three requests, of which one runs at a time. */
export function usePayee(user: UserRecord, state: ReadyPayeeState, tell: (notice: PayeeNotice | null) => void) {
  const { requirement, payout } = state.data;
  const verifiedRealName = requirement.verifiedRealName || user.realName || '';
  const freshEntityChoice = () => createOperatingEntitySettlement({ legalName: verifiedRealName });

  const choices = useRoleChoices(requirement);
  const [entityChoice, setEntityChoice] = useTyped('payee entity', freshEntityChoice(), {
    // Some type their own identity number for the code.
    textsOf: (choice) => ({ ...choice, registrationNo: '' }),
  });
  const [areEntitiesChecked, setEntitiesChecked] = useState(false);
  const [pickerGeneration, setPickerGeneration] = useState(0);
  const [card, setCard] = useTyped('payout card', emptyPayoutCard(user.phone), {
    isUnsaved: ({ certificateNo, bankCardNo }) => certificateNo + bankCardNo !== '',
  });
  // Clears only the very card that was sent. If the user has typed since, the form is a different
  // object and stays.
  const forgetSentCard = () => setCard((latest) => (latest === card ? emptyPayoutCard(user.phone) : latest));

  const { roles, retireRoles, retirementConfirmed } = choices;
  // All four conditions are needed: choosing a business, retiring the last role or having a
  // registered card each makes the card leave the decisions.
  const isCombined =
    requirement.required &&
    roles.length > 0 &&
    entityChoice.entityType === 'PERSONAL' &&
    !hasRegisteredCard(payout.profile);
  const entityName = entityChoice.legalName || verifiedRealName;
  const payeeName = payout.legalName || user.realName || '';
  const cardGaps = payoutCardGaps(card);

  // Gives the first obstacle only. The entity check matters just for binding, so a pure retirement
  // does not wait for it.
  function obstacleToDecisions(): string | null {
    if (roles.length + retireRoles.length === 0) return '请至少处理一个尚未提交的身份';
    if (retireRoles.length > 0 && !retirementConfirmed) return '请先确认身份停用及历史记录保留边界';
    if (roles.length > 0 && !areEntitiesChecked) return '正在核验已有经营主体，请稍后再提交';
    return null;
  }
  const obstacle = obstacleToDecisions();

  /** `work` resolves with its notice. */
  const write = useWrite((work: () => Promise<string>, _failure: string) => work(), {
    failure: (_, failure) => failure,
  });
  // Decisions, card and query all go through this one `send`, so `isSending` covers all three.
  const [, , { isSending, send }] = useTyped('payee request', null);

  // The old notice goes before the request starts, so it cannot be read as the answer to the new
  // one.
  const telling = (work: () => Promise<string>, failure: string) => async () => {
    tell(null);
    const outcome = await send(() => write.submit(work, failure));
    if (outcome.status === 'done') tell({ tone: 'success', text: outcome.answer });
    if (outcome.failure) tell({ tone: 'error', text: outcome.failure.message });
  };

  // Shows the profile before a refusal is thrown, so the page already reflects it when the error
  // is told. `base` lets the caller keep decisions that `state.data` does not contain yet.
  function takeProfile(profile: PayoutProfile | null, base = state.data) {
    state.show({ ...base, payout: { ...base.payout, profile } });
    throwIfRefused(profile);
    return profile;
  }

  // An uncertain outcome is reworded to name what has to be checked; any other error passes
  // unchanged.
  async function submitOnce<R>(subject: string, ...[send, findOut]: Parameters<typeof sendAndFindOut<R>>): Promise<R> {
    try {
      return await sendAndFindOut(send, findOut);
    } catch (error) {
      // Refused as done already: what was done must not be offered again.
      if (isOutdated(error)) await state.reload();
      throw isUncertain(error) ? new WordedError(uncertainMessage(error, subject), { cause: error }) : error;
    }
  }

  async function findCard() {
    const { profile } = await loadNaturalPayoutProfile();
    // A card counts as proof only if none was filed before. Otherwise an older one would be taken
    // for the one just sent.
    return isCardFiled(profile) && !isCardFiled(payout.profile) ? profile : undefined;
  }

  async function fileCard(entityId: string, name: string, base?: PayeeState) {
    const sent = await submitOnce('收款资料', () => submitPayoutProfile(card, entityId, name), findCard);
    const profile = takeProfile(sent, base);
    // Comes after `takeProfile`, which throws on a refusal, so a refused card stays in the form.
    forgetSentCard();
    return profile;
  }

  /** Resolves with why the card was not saved, or with null. */
  async function fileCardWithEntity(entityId: string | null, base: PayeeState): Promise<string | null> {
    try {
      // The request would go out under the session of whoever has signed in meanwhile.
      if (useAuthStore.getState().user?.id !== user.id) throw new WordedError('登录账号已变更');
      if (!entityId) throw new WordedError('经营主体已提交，但未能定位自然人收款主体，请在本页继续补齐收款资料');
      await fileCard(entityId, entityName, base);
      return null;
    } catch (error) {
      // Returned instead of thrown, because the decisions are filed by now and the caller still
      // has to reload and reset its forms.
      return failureMessage(error, '请在本页补齐，不要重复提交经营主体');
    }
  }

  // Files the decisions, then the card if they are combined, then reloads. An error before the
  // first answer leaves the forms as typed; after it the choices are reset whatever becomes of the
  // card.
  async function sendDecisions(): Promise<string> {
    if (obstacle) throw new WordedError(obstacle);
    const decisions: RoleDecisions = { roles, retireRoles, retirementConfirmed };
    if (roles.length > 0) {
      decisions.operatingEntitySettlement = assertOperatingEntity(entityChoice, { verifiedRealName });
    }
    const entityId = await submitOnce(
      '经营主体与身份关系',
      () => submitRoleDecisions(decisions),
      () => findDecided(decisions),
    );

    // Whatever fails from here on, these roles are not offered again.
    const submitted = { payout, requirement: afterDecisions(requirement, decisions) };
    const cardFailure = isCombined ? await fileCardWithEntity(entityId, submitted) : null;
    // With a card filed, `takeProfile` has already shown these decisions together with the new
    // profile; showing `submitted` again would bring the old profile back.
    if (!isCombined || cardFailure) state.show(submitted);
    // If the reload yields nothing, the state worked out here stands in, and the submission is
    // still told as a success.
    const now = (await state.reload()) ?? submitted;
    setEntityChoice(freshEntityChoice());
    choices.beginAfresh();
    // The next binding has to wait until the entities have been checked again.
    setEntitiesChecked(false);
    setPickerGeneration((generation) => generation + 1);

    if (cardFailure) {
      // There was no card before: where there is one now, only its answer was lost.
      if (!isCardFiled(now.payout.profile))
        throw new WordedError(`经营主体与身份关系已经提交，但收款资料未保存成功：${cardFailure}`);
      forgetSentCard();
    }
    return decisionNotice(now.requirement.actionableRoles, isCombined);
  }

  // Leads to the field but does not stop there: `sendDecisions` runs its own checks and supplies
  // the message.
  function submitDecisions() {
    // On a phone the field that is meant stands a screen above the button.
    const finding = roles.length > 0 && entityFinding(entityChoice, areEntitiesChecked, verifiedRealName);
    if (finding) leadToField(finding.path);
    return telling(sendDecisions, '经营主体资料提交失败')();
  }

  return {
    requirement,
    payout,
    verifiedRealName,
    choices,
    entityChoice,
    setEntityChoice,
    setEntitiesChecked,
    pickerGeneration,
    entityName,
    payeeName,
    card,
    setCard,
    cardGaps,
    /** The card goes with the decisions, and has no section of its own. */
    isCombined,
    isBusy: isSending,
    canSubmitDecisions: !obstacle && !(isCombined && cardGaps.length > 0),
    submitDecisions,
    submitCard: telling(
      async () => submissionNotice(await fileCard(payout.operatingEntityId, payeeName)),
      CARD_FAILURE,
    ),
    queryStatus: telling(
      async () => queryNotice(takeProfile(await queryPayoutProfile(payout.operatingEntityId))),
      '易宝个人用户申请状态查询失败',
    ),
  };
}

/**
 * Open roles take precedence over the card: with one role retired and another deferred, the notice
 * names the deferred one.
 */
function decisionNotice(remainingRoles: readonly string[], withCard: boolean): string {
  if (remainingRoles.length > 0) {
    return `本次选择已经提交并锁定，不能修改或重复提交；仍有 ${payeeRoleLabels(remainingRoles)} 尚未处理。稍后可从${progressPlace()}返回本页查看。`;
  }
  return withCard
    ? '提交成功。经营主体、身份关系和本人借记卡收款资料已一次加密保存，正在等待总部审核；尚未提交易宝，无需再填第二次。'
    : '提交成功。本次身份变更已进入总部审核。';
}
