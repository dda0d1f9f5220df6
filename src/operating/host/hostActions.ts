/*
 * Defines what a host can do from the console: save facts and texts, change images and rooms,
 * publish, and handle agreements and invitations. Each action is built by hostAction, which
 * assigns it to a family and stamps its reply with turn numbers from the counter that also stamps
 * console loads. Actions that could overwrite or misjudge newer data load the console again before
 * sending, and several load it in findOut to see whether the change took effect. A null from `ask`
 * means the host has withdrawn.
 */
import {
  BINDING_REJECTION,
  type BindingStep,
  type BindingStepBody,
  bindingStepPath,
  sendBindingStep,
} from '#applications/agreements/bindingInvitations.ts';
import { address } from '#core/address.ts';
import { apiClient } from '#core/api/apiClient.ts';
import { dataOf } from '#core/api/dataOf.ts';
import type { ApiResponse } from '#core/api/types.ts';
import { addDays } from '#core/calendarDay.ts';
import { createOnce } from '#core/data/createOnce.ts';
import { expectUnchanged } from '#core/data/expectUnchanged.ts';
import { clashLine, overStored } from '#core/data/overStored.ts';
import { amountOf, formatYuan } from '#core/money.ts';
import { browserFeedback } from '#ui/browser/browserFeedback.ts';
import { readFileAsDataUrl } from '#ui/browser/fileReaders.ts';
import { type Action, note } from '#ui/console/actions.tsx';
import { ifSeen } from '#ui/console/findOut.ts';
import type { BindingInvitation } from './binding/bindingInvitation.ts';
import { COPY_LABELS, type CopyDraft, copySlotsOf, effectiveCopyDraft } from './copy/copyDraft.ts';
import { FACT_LABELS } from './facts/factFields.ts';
import { type HabitatFactsForm, habitatFactsFromHabitat, habitatFactsRequest } from './facts/habitatFacts.ts';
import { type HostConsoleState, type HostHabitat, readHostConsoleState } from './hostConsoleState.ts';
import type { CommerceAction } from './publication/publication.ts';
import { type RoomAction, type RoomInputs, roomRequest } from './rooms/roomActions.ts';
import type { Edits } from './useEdits.ts';

/** Numbers requests and answers in the order in which they happen, to tell which habitat is the newer. */
let turns = 0;
/**
 * A counter orders two events even when they fall within the same millisecond, which a clock could
 * not promise.
 */
const nextTurn = () => ++turns;

export type LoadedConsole = HostConsoleState & { askedAt: number };

/**
 * sentAt is always the smaller of the two, and turns drawn by other requests may lie between them.
 */
export type HostReply = ApiResponse & { sentAt: number; arrivedAt: number };

export async function loadHostConsole(signal?: AbortSignal): Promise<LoadedConsole> {
  // Drawn before the request leaves. If a load takes 1 and a save is sent at 2 and answered at 3,
  // the load's 1 shows that its answer may lack the save.
  const askedAt = nextTurn();
  return { ...(await dataOf(apiClient.get('/host/habitats', { signal }), readHostConsoleState)), askedAt };
}

/** One action of a family runs at a time; families run side by side. */
const FAMILIES = {
  facts: '基础事实',
  copy: '成品文案',
  slot: '上架图片',
  room: '房态管理',
  agreement: '民宿协议',
  commerce: '经营发布',
  invitation: '合作邀请',
};

async function timed(request: () => Promise<ApiResponse>): Promise<HostReply> {
  const sentAt = nextTurn();
  // Properties are evaluated in order, so the second turn is drawn only after the answer is in.
  // The stamps come after the spread and so replace fields of the same name.
  return { ...(await request()), sentAt, arrivedAt: nextTurn() };
}

/**
 * Takes send and findOut out of the entry to wrap them, and passes everything else through
 * unchanged.
 */
const hostAction = <On, Answer = undefined>(
  family: keyof typeof FAMILIES,
  { send, findOut, ...entry }: Action<On, Answer, ApiResponse>,
): Action<On, Answer, HostReply> => ({
  ...entry,
  // The family alone is the key, so uploading to one image slot and clearing another share it.
  key: () => family,
  subject: () => FAMILIES[family],
  send: (on, answer) => timed(() => send(on, answer)),
  async findOut(on, answer) {
    const found = await findOut?.(on, answer);
    // An empty finding is passed on as it is. Anything found counts as a reply that is sent and
    // arrives now.
    return found && timed(async () => found);
  },
});

/**
 * Reads a fresh state into the same shape as the form, so that the two can be compared field by
 * field.
 */
const storedFacts = (state: HostConsoleState) => habitatFactsFromHabitat(state.habitat, state);

/** A second window may have saved meanwhile. */
const editsOverStored = <Form extends Record<string, string>>(
  { opened, values: typed }: Pick<Edits<Form>, 'opened' | 'values'>,
  read: (state: HostConsoleState) => Form,
  labels: Record<keyof Form, string>,
): Promise<Form> =>
  overStored(
    { opened, typed },
    loadHostConsole().then(read),
    (field, stored) => clashLine(labels[field], stored[field], typed[field]),
    browserFeedback.confirm,
  );

/**
 * Made once for the module, so that each creation hands createOnce the same object; a literal at
 * the call would be a new one each time.
 */
const FIRST_HABITAT = {};

export const saveFacts = hostAction<{ habitat: HostHabitat | null; facts: Edits<HabitatFactsForm> }>('facts', {
  async send({ habitat, facts }) {
    async function update({ id }: HostHabitat) {
      // The fresh load and any question about clashes come before the patch, so if that step fails
      // nothing is written.
      const body = habitatFactsRequest(await editsOverStored(facts, storedFacts, FACT_LABELS));
      return apiClient.patch(address`/host/habitats/${id}`, body);
    }
    // A known stay is patched. Otherwise createOnce gets both ways, creating and updating, because
    // a stay may have appeared since the page was loaded.
    if (habitat) return update(habitat);
    // A host has one stay: what is there by now may come from a second device.
    return createOnce(FIRST_HABITAT, {
      before: [],
      // Null becomes an empty list and a habitat becomes a list of one.
      load: async () => [(await loadHostConsole()).habitat ?? []].flat(),
      isMade: () => true,
      // Sends the typed values directly, as there is no stored version to compare them with.
      create: () => apiClient.post('/host/habitats', habitatFactsRequest(facts.values)),
      update,
    });
  },
  success: '民宿事实已保存',
  tellsAtOnce: true,
  failure: '保存民宿事实失败',
});

export const saveCopy = hostAction<{ id: string; copy: Edits<CopyDraft> }>('copy', {
  async send({ id, copy }) {
    // The stored side follows the same precedence between sources as effectiveCopyDraft gives
    // everywhere, so like is compared with like.
    const draft = await editsOverStored(copy, ({ habitat }) => effectiveCopyDraft(habitat), COPY_LABELS);
    return apiClient.patch(address`/host/habitats/${id}`, { copySlots: copySlotsOf(draft) });
  },
  success: '文案改稿已保存',
  failure: '保存文案改稿失败',
});

/**
 * The file is read in full into a data URL before the request is made, so an unreadable file sends
 * nothing.
 */
export const uploadImage = hostAction<{ id: string; slotKey: string; file: File }>('slot', {
  send: async ({ id, slotKey, file }) =>
    apiClient.post(address`/host/habitats/${id}/image-slots/${slotKey}/upload`, {
      sourceUrl: await readFileAsDataUrl(file),
    }),
  success: '图片已上传，已作为平台可审的上架图片。',
  failure: '上传图片失败',
});

export const clearImage = hostAction<{ id: string; slotKey: string }>('slot', {
  send: ({ id, slotKey }) => apiClient.delete(address`/host/habitats/${id}/image-slots/${slotKey}`),
  success: '图片槽位已更新',
  failure: '更新图片槽位失败',
});

interface RoomChange {
  habitat: HostHabitat;
  action: RoomAction;
  inputs: RoomInputs;
  /**
   * Needed for the base price, which may be typed but not yet saved.
   */
  facts: Edits<HabitatFactsForm>;
}

/** That in the facts form, saved or not. */
const priceOf = ({ facts, habitat }: RoomChange) => facts.values.basePrice || habitat.basePriceValue;

/**
 * Used for the question before opening and for the message afterwards, so both name the same dates
 * and price.
 */
const offerOf = (change: RoomChange) =>
  `${change.inputs.startDate} 起 ${change.inputs.days} 夜，每晚 ${formatYuan(priceOf(change))}`;

/** It may be half typed, or meant as the base price alone. */
const askAboutPrice = (change: RoomChange) =>
  change.action !== 'open-window' ||
  amountOf(priceOf(change)) === change.habitat.basePriceValue ||
  browserFeedback.confirm(`将开放 ${offerOf(change)}。这个价格还没有保存为基础价格，仍按它开放吗？`) ||
  null;

/**
 * A second device may have received these guests, or let them go early: the same press would then put somebody else into
 * a free room, or out of theirs. Or it has locked the nights that are to be opened, or given them another price.
 */
const expectSeen = async ({ habitat, action, inputs: { startDate, days } }: RoomChange) => {
  // Locking goes ahead without a comparison, and without the extra load.
  if (action === 'lock-window') return;
  // Picks out the values that must not have changed since the host saw them.
  function facts({ basePriceValue, calendarWindow }: HostHabitat) {
    if (action === 'open-window') {
      // Takes the first nights from the start date on, which relies on the calendar being in date
      // order. A start on the 5th with 3 days compares the 5th, 6th and 7th.
      const nights = calendarWindow.filter(({ date }) => date >= startDate).slice(0, Number(days));
      return [basePriceValue, ...nights.map(({ date, status, price }) => [date, status, price])];
    }
    // A check-in concerns the night that begins on the chosen date. The remaining case concerns
    // the night before: guests who leave on the 5th slept the night of the 4th.
    const night = calendarWindow.find(({ date }) => (action === 'check-in' ? date : addDays(date, 1)) === startDate);
    return night && [night.status, night.lockSourceLabel];
  }
  await expectUnchanged(habitat, {
    name: habitat.name,
    async load() {
      // Handing back the habitat already on screen compares it with itself, so a night no longer
      // in the calendar does not stop the action.
      const { habitat: now } = await loadHostConsole();
      // After midnight, the night that is under way has left the calendar.
      return now && facts(now) ? now : habitat;
    },
    facts,
  });
};

/**
 * The price question comes up only when nights are opened at a price other than the stored base
 * price: with 388 stored, typing 400 asks and 388 does not.
 */
export const changeRooms = hostAction<RoomChange, true>('room', {
  ask: askAboutPrice,
  expects: expectSeen,
  send(change) {
    const { habitat, action, inputs } = change;
    // The action's name is the last part of the path, and the price sent is the same one the
    // question named.
    return apiClient.post(
      address`/host/habitats/${habitat.id}/${action}`,
      roomRequest(action, inputs, priceOf(change)),
    );
  },
  success({ message }, change) {
    const { action, inputs } = change;
    const words = message || '房态已更新';
    // "Tonight" is the night that was chosen.
    if (action === 'lock-window') return `${words}（${inputs.startDate}）`;
    return action === 'open-window' ? `${words}（提交的是 ${offerOf(change)}）` : words;
  },
  failure: '更新房态失败',
});

/**
 * findOut compares these with the freshly loaded status, so they must match what the server sets
 * after each action.
 */
const STATUS_AFTER: Record<CommerceAction, string> = {
  'submit-review': 'HQ_REVIEWING',
  unpublish: 'OFFLINE',
  republish: 'PUBLISHED',
};

interface CommerceChange {
  id: string;
  action: CommerceAction;
  /**
   * Supplied by the caller, since this action sees neither form.
   */
  holdsUnsaved: boolean;
}

const UNSAVED_QUESTION = '基础事实或成品文案里还有未保存的修改，送审的只是已保存的内容。仍要现在提交吗？';

export const changeCommerce = hostAction<CommerceChange, true>('commerce', {
  // Only a submission with unsaved edits raises the question. Declining turns false into null,
  // which withdraws the action.
  ask: ({ action, holdsUnsaved }) =>
    action !== 'submit-review' || !holdsUnsaved || browserFeedback.confirm(UNSAVED_QUESTION) || null,
  send: ({ id, action }) => apiClient.post(address`/host/habitats/${id}/${action}`, {}),
  success: '经营状态已更新',
  failure: '更新经营状态失败',
  findOut: ifSeen(
    loadHostConsole,
    ({ habitat }, { action }) => habitat?.commerceSummary.status === STATUS_AFTER[action],
  ),
});

/**
 * A missing agreement gives undefined, which matches no status.
 */
const ifAgreementIs = (status: string) =>
  ifSeen(loadHostConsole, ({ agreementSummary }) => agreementSummary.agreement?.status === status);

export const signAgreement = hostAction<null>('agreement', {
  send: () => apiClient.post('/host/agreement/sign', {}),
  success: 'Tavrin自有民宿平台协议已提交',
  failure: '提交民宿协议失败',
  findOut: ifAgreementIs('PENDING_REVIEW'),
});

const askTermination = note(
  '请输入解除民宿协议原因',
  '因阶段调整，申请结束当前自有民宿合作，并保留历史订单、房态、履约与结算留档。',
);

export const requestTermination = hostAction<null, string>('agreement', {
  // An emptied reason counts as withdrawing here, unlike a rejected invitation, which may go
  // without one.
  ask: () => askTermination() || null,
  send: (_, reason) => apiClient.post('/host/agreement/terminate-request', { reason }),
  success: '民宿协议解除申请已提交，等待平台确认',
  failure: '提交民宿协议解除申请失败',
  findOut: ifAgreementIs('TERMINATION_PENDING_REVIEW'),
});

/**
 * Tells from a freshly loaded invitation whether a step has taken effect. Signing is judged by the
 * host's signature, because the status can stay the same while others have yet to sign.
 */
const isAnswered: Record<BindingStep, (invitation: BindingInvitation) => boolean> = {
  accept: ({ status }) => status === 'HOST_ACCEPTED_PENDING_HQ',
  reject: ({ status }) => status === 'HOST_REJECTED',
  'formal-sign': ({ awaitsOtherSignatures }) => awaitsOtherSignatures,
};

const askRejection = note(BINDING_REJECTION.question, BINDING_REJECTION.preset);

/** Null when the host thinks better of it. A rejection may go without a reason. */
function askStep(step: BindingStep): BindingStepBody | null {
  // Accepting and signing ask nothing; the empty body, not being null, lets them go ahead.
  if (step !== 'reject') return {};
  const reason = askRejection();
  // Compared with null exactly, so an empty text is still sent as a reason.
  return reason === null ? null : { reason };
}

const invitationAction = (step: BindingStep, success: string, failure: string) =>
  hostAction<{ id: string }, BindingStepBody>('invitation', {
    // Without an id there is no path to send to, so the action ends before any question.
    ask: ({ id }) => (id ? askStep(step) : null),
    send: ({ id }, body) => sendBindingStep(bindingStepPath(id, step), body),
    success,
    failure,
    findOut: ifSeen(loadHostConsole, ({ pendingBindingInvitations }, { id }) =>
      pendingBindingInvitations.some((invitation) => invitation.id === id && isAnswered[step](invitation)),
    ),
  });

/**
 * Keyed by the same names as an invitation's `steps`, so a step can pick its action directly.
 */
export const answerInvitation = {
  accept: invitationAction('accept', '合作意向已确认', '确认合作失败'),
  reject: invitationAction('reject', '已拒绝当前合作邀请', '拒绝合作失败'),
  'formal-sign': invitationAction('formal-sign', '三方协议已签署', '签署三方协议失败'),
};
