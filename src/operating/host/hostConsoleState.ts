/*
 * Turns the server's unchecked answer about a host's console into one typed object that the panels
 * can read without further checks. `readHostConsoleState` is the entry: it refuses an answer that
 * isn't a record, then hands parts of it to readers here and in neighbouring folders. Missing or
 * malformed fields become empty texts, zeros, false flags or null instead of errors. No state is
 * kept, and the exported types are derived from the readers, so changing a returned field changes
 * the types the panels compile against.
 */
import { amountOf } from '#core/money.ts';
import {
  codeOf,
  firstText,
  isRecord,
  recordOf,
  recordsOf,
  type ServerRecord,
  textListOf,
  textOf,
} from '#core/serverValues.ts';
import { personNameOf } from '#records/person/personName.ts';
import { readBindingAgreementSummary, readBindingInvitation } from './binding/bindingInvitation.ts';
import { readCopyDraft } from './copy/copyDraft.ts';
import { readImageSlotList } from './images/imageSlots.ts';
import { readHostAgreementSummary, readHostSettlementSummary } from './publication/publication.ts';

/**
 * Prefers the narrative over the plain status label. With narrative "A" and label "B",
 * `statusText` is "A"; with an empty narrative it is "B".
 */
function readHostCalendarDay(day: ServerRecord) {
  const statusNarrative = textOf(day.statusNarrative);
  // The lock's source can carry the same words as the narrative. It is blanked then, so that a day
  // doesn't show one sentence twice.
  const lockSourceLabel = textOf(day.lockSourceLabel);
  return {
    date: textOf(day.date),
    price: textOf(day.price),
    status: codeOf(day.status),
    statusText: statusNarrative || textOf(day.statusLabel),
    lockSourceLabel: lockSourceLabel === statusNarrative ? '' : lockSourceLabel,
  };
}

/**
 * Gives null for anything but a record, which is how a host without a habitat appears to the
 * panels. They must test for null before reading a field.
 */
export function readHostHabitat(habitat: unknown) {
  if (!isRecord(habitat)) return null;
  // Both nested summaries go through `recordOf` first, so a habitat without them still yields zero
  // locks and empty commerce texts.
  const commerce = recordOf(habitat.commerceSummary);
  const locks = recordOf(habitat.lockSummary);
  // `basePriceValue` has no `?? 0`, unlike the counts below: a missing price must stay distinct
  // from a price of 0, because the facts form shows 0 as a typed value. The three copy drafts are
  // kept apart here, and the choice between them is made later by `effectiveCopyDraft`.
  return {
    id: textOf(habitat.id),
    name: textOf(habitat.name),
    summary: textOf(habitat.summary),
    capacityLabel: textOf(habitat.capacityLabel),
    notes: textOf(habitat.notes),
    status: codeOf(habitat.status),
    basePrice: textOf(habitat.basePrice),
    basePriceValue: amountOf(habitat.basePriceValue),
    intakeTemplate: recordOf(habitat.intakeTemplate),
    principalEditedDraft: readCopyDraft(habitat.principalEditedDraft),
    effectiveCopySlots: readCopyDraft(habitat.effectiveCopySlots),
    copySlots: readCopyDraft(habitat.copySlots),
    missingFields: textListOf(habitat.missingFields),
    forbiddenClaims: textListOf(habitat.forbiddenClaims),
    imageSlotList: readImageSlotList(habitat.imageSlotList),
    imageReadyCount: amountOf(habitat.imageReadyCount) ?? 0,
    requiredImageSlotsReady: Boolean(habitat.requiredImageSlotsReady),
    presentationReady: Boolean(habitat.presentationReady),
    calendarWindow: recordsOf(habitat.calendarWindow).map(readHostCalendarDay),
    lockSummary: {
      pendingPaymentLocks: amountOf(locks.pendingPaymentLocks) ?? 0,
      confirmedStayLocks: amountOf(locks.confirmedStayLocks) ?? 0,
      routeLocks: amountOf(locks.routeLocks) ?? 0,
    },
    commerceSummary: {
      status: codeOf(commerce.status),
      statusLabel: textOf(commerce.statusLabel),
      reviewNote: textOf(commerce.reviewNote),
    },
    commerceStatusLabel: textOf(habitat.commerceStatusLabel),
    managerName: personNameOf(habitat.managerUser),
    coverImage: textOf(habitat.coverImage),
    managementModeLabel: textOf(habitat.managementModeLabel),
    todayStatusLabel: textOf(habitat.todayStatusLabel),
    updatedAt: textOf(habitat.updatedAt),
  };
}

/**
 * A permission the server leaves out reads as false, so the matching controls stay shut by
 * default.
 */
function readManagementState(state: ServerRecord) {
  const village = recordOf(state.village);
  return {
    canCreate: Boolean(state.canCreate),
    canManageFacts: Boolean(state.canManageFacts),
    canManageImages: Boolean(state.canManageImages),
    canManageRoomState: Boolean(state.canManageRoomState),
    canManageCommerce: Boolean(state.canManageCommerce),
    /** Of the principal to whom the host is bound. */
    village: { name: textOf(village.name), location: textOf(village.location), chiefName: personNameOf(village.chief) },
    managementModeLabel: textOf(state.managementModeLabel),
    managementNotice: textOf(state.managementNotice),
    hostStatus: textOf(state.hostStatus),
    transferRule: textOf(state.transferRule),
  };
}

/**
 * A shorter form than `readHostHabitat`, for habitats that are listed and not edited. The place is
 * the first text found in this order: the village's name, the host's location, the manager's
 * location.
 */
function readRegionalHabitat(habitat: ServerRecord) {
  const { village, hostUser, managerUser } = habitat;
  return {
    id: textOf(habitat.id),
    name: textOf(habitat.name),
    coverImage: textOf(habitat.coverImage),
    basePrice: textOf(habitat.basePrice),
    managementModeLabel: textOf(habitat.managementModeLabel),
    capacityLabel: textOf(habitat.capacityLabel),
    description: firstText(habitat.description, habitat.summary),
    place: firstText(recordOf(village).name, recordOf(hostUser).locationLabel, recordOf(managerUser).locationLabel),
  };
}

/**
 * Throws on an answer that isn't a record, because an empty console would look like a host who has
 * nothing yet. Below that level nothing here throws on purpose: gaps are filled with defaults.
 */
export function readHostConsoleState(state: unknown) {
  if (!isRecord(state)) throw new TypeError("Unreadable answer: the host's console is missing.");
  const user = recordOf(state.user);
  // `ready` is compared with `true` itself, unlike the flags read through `Boolean`. A 1 or the
  // text "true" doesn't open the way to submission.
  const readiness = recordOf(state.submitReadiness);
  return {
    /** A host has one main habitat; further ones aren't managed here. */
    habitat: readHostHabitat(recordsOf(state.myHabitats)[0]),
    managementState: readManagementState(recordOf(state.managementState)),
    agreementSummary: readHostAgreementSummary(state.agreementSummary),
    bindingAgreementSummary: readBindingAgreementSummary(state.bindingAgreementSummary),
    pendingBindingInvitations: recordsOf(state.pendingBindingInvitations).map(readBindingInvitation),
    submitReadiness: { ready: readiness.ready === true, blockedReasons: textListOf(readiness.blockedReasons) },
    settlementSummary: readHostSettlementSummary(state.settlementSummary),
    regionalHabitats: recordsOf(state.regionalHabitats).map(readRegionalHabitat),
    user: {
      name: personNameOf(user),
      locationLabel: textOf(user.locationLabel),
      territoryCode: textOf(user.territoryCode),
      isStorefrontManaged: codeOf(user.storefrontMode) === 'PRINCIPAL_MANAGED',
    },
  };
}

/**
 * Derived from the reader, so there is no second declaration to keep in step.
 */
export type HostConsoleState = ReturnType<typeof readHostConsoleState>;
/**
 * The null of "no habitat yet" is taken out, for components that are rendered once a habitat
 * exists.
 */
export type HostHabitat = NonNullable<HostConsoleState['habitat']>;
export type HostCalendarDay = ReturnType<typeof readHostCalendarDay>;
export type RegionalHabitat = ReturnType<typeof readRegionalHabitat>;
