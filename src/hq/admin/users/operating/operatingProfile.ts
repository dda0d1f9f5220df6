/*
 * Turns a user's detail into the editable texts of an operating profile, and those texts back into
 * the body of an update. openOperatingProfileEdit merges the approved application with the stored
 * profile and keeps the original list entries beside their lines. operatingProfileUpdateOf uses
 * these entries to restore lines nobody changed. updateOperatingProfile posts the result and
 * rebuilds the same texts from a fresh read to notice changes made meanwhile.
 */
import { fillTexts } from '#applications/frame/storedValues.ts';
import { PRINCIPAL_TEXTS } from '#applications/principal/principalTexts.ts';
import { address } from '#core/address.ts';
import { isSameAnswer } from '#core/isSame.ts';
import { codeOf, firstText, isRecord, listOf, textsOf } from '#core/serverValues.ts';
import { splitNonEmptyLines } from '#core/texts.ts';
import type { AdminUserDetail } from '#hq/admin/users/governedUser.ts';
import { PLACE_TEXTS, provinceCodeOf } from '#hq/admin/users/place.ts';
import { expectProfile } from '#hq/admin/users/useProfileForm.tsx';
import { postDecision } from '#hq/admin/users/userDecision.ts';
import { type NamedUser, userName } from '#hq/admin/users/userLabels.ts';
import { action } from '#ui/console/actions.tsx';

const BUSINESS_TEXTS = [
  'companyName',
  'displayName',
  'contactPhone',
  'businessCode',
  'entityType',
  'coordinateProof',
  'hostingCapability',
  'diningCapability',
  'activityCapability',
  'storyCapability',
  'serviceNotes',
  'matchNotes',
] as const;

/**
 * The fields read from an application under their own names. The lists and the reason are left out
 * because they are filled separately.
 */
const TEXTS = [...PLACE_TEXTS, ...PRINCIPAL_TEXTS, ...BUSINESS_TEXTS] as const;

/**
 * Fields that hold one entry a line. They travel under other names and as arrays:
 * contentEvidenceText goes out as contentEvidenceUrls.
 */
type ListText = 'contentEvidenceText' | 'landscapeMediaText' | 'landscapeEvidenceText' | 'complianceDocsText';

export type ProfileTexts = Record<(typeof TEXTS)[number] | ListText | 'reason', string>;

export interface OperatingProfileDialogState {
  targetUser: NamedUser;
  applicationKind: string;
  texts: ProfileTexts;
  /** The entries that the lines of each list were written from. */
  storedLists: Record<ListText, readonly unknown[]>;
}

/**
 * One line for one entry: "两行\n记录" becomes "两行 记录", and anything but a string becomes its JSON.
 * entriesOf calls this again to find the entry behind a line, so the same entry must keep giving
 * the same line.
 */
const lineOf = (entry: unknown) =>
  typeof entry === 'string' ? splitNonEmptyLines(entry).join(' ') : JSON.stringify(entry);

/**
 * An entry whose line comes out empty gets no line, and so is not sent back either.
 */
const joinLines = (entries: readonly unknown[]) => entries.map(lineOf).filter(Boolean).join('\n');

/** A line that was left as it stood goes back as the entry that it came from. Links may differ behind their "?" alone. */
const entriesOf = (text: string, stored: readonly unknown[]) =>
  splitNonEmptyLines(text).map(
    (line) =>
      stored.find((entry) => lineOf(entry) === line) ??
      stored.find((entry) => isRecord(entry) && isSameAnswer(lineOf(entry), line)) ??
      line,
  );

/** A list that was emptied stays empty. */
const firstList = (...lists: unknown[]) => listOf(lists.find(Array.isArray)).filter((entry) => entry != null);

export function openOperatingProfileEdit(
  { user, recentApplications }: AdminUserDetail,
  applicationKind: string,
): OperatingProfileDialogState {
  // Every kind but PRINCIPAL_CONTENT is looked up among the supplier applications; the kind itself
  // is compared next.
  const role = applicationKind === 'PRINCIPAL_CONTENT' ? 'PRINCIPAL' : 'SUPPLIER';
  // The first match in the given order wins. codeOf evens out the spelling, so a stored
  // "principal_content" is found for PRINCIPAL_CONTENT.
  const application = recentApplications.find(
    ({ targetRole, status, materials }) =>
      targetRole === role && status === 'APPROVED' && codeOf(materials.applicationKind) === applicationKind,
  );
  // Without an approved application of this kind, the texts come from the profile and the user
  // alone.
  const materials = application?.materials ?? {};
  const principal = user.principalProfile;
  const supplier = user.supplierProfile ?? {};

  // The application's own texts come first; the values below only fill gaps. The province follows
  // the application's territory before the user's: 530100 there and 330100 on the user give
  // 530000.
  const texts = fillTexts(textsOf(materials, TEXTS), TEXTS, {
    territoryCode: user.territoryCode,
    provinceCode: provinceCodeOf(firstText(materials.territoryCode) ?? user.territoryCode),
    provinceName: user.geoFenceProvinceName,
    cityName: user.geoFenceCityName,
    contentExperience: principal.localResourceDescription,
    artistCollaborationDescription: principal.artistRecruitmentCapability,
    contentPlanningCapability: principal.serviceCapability,
    localCoordinationCapability: principal.localCoordinationCapability,
    companyName: supplier.companyName,
    displayName: firstText(supplier.displayName, supplier.companyName),
    contactPhone: firstText(supplier.contactPhone, user.phone),
    businessCode: supplier.businessCode,
    entityType: supplier.entityType,
  });
  // The first source that is an array wins, even an empty one: contentEvidenceUrls of [] hides
  // experienceProofs of ["旧"], so evidence that was cleared does not come back.
  const storedLists = {
    contentEvidenceText: firstList(materials.contentEvidenceUrls, principal.experienceProofs),
    landscapeMediaText: firstList(materials.landscapeMediaUrls),
    landscapeEvidenceText: firstList(materials.landscapeEvidenceUrls, materials.evidenceMediaUrls),
    complianceDocsText: firstList(materials.complianceDocs, supplier.complianceDocs),
  };
  const lines = Object.fromEntries(Object.entries(storedLists).map(([name, list]) => [name, joinLines(list)]));
  // The reason starts blank, so every update needs grounds of its own.
  return {
    targetUser: user,
    applicationKind,
    texts: { ...texts, ...(lines as Record<ListText, string>), reason: '' },
    storedLists,
  };
}

/** Every field of every kind travels, whatever the form has shown. */
export function operatingProfileUpdateOf({ applicationKind, texts, storedLists }: OperatingProfileDialogState) {
  // A blank text is sent as null: an untouched companyName of "" goes out as null, while " 策划 "
  // goes out as "策划". Lists differ: an emptied one is sent as [].
  const trimmed = (names: readonly (keyof ProfileTexts)[]) =>
    Object.fromEntries(names.map((name) => [name, texts[name].trim() || null]));
  const list = (name: ListText) => entriesOf(texts[name], storedLists[name]);
  return {
    applicationKind,
    ...textsOf(texts, PLACE_TEXTS),
    ...trimmed(PRINCIPAL_TEXTS),
    contentEvidenceUrls: list('contentEvidenceText'),
    ...trimmed(BUSINESS_TEXTS),
    landscapeMediaUrls: list('landscapeMediaText'),
    landscapeEvidenceUrls: list('landscapeEvidenceText'),
    complianceDocs: list('complianceDocsText'),
    reason: texts.reason.trim(),
  };
}

export const updateOperatingProfile = action({
  // Compares texts with texts, so the fresh detail has to pass through the same function and the
  // same kind as the dialog's opening did.
  expects: ({ seen, targetUser, applicationKind }) =>
    expectProfile(seen, targetUser, (detail) => openOperatingProfileEdit(detail, applicationKind).texts),
  // The state also carries seen and targetUser; the body is built field by field, so neither is
  // posted in it.
  send: (state: OperatingProfileDialogState & { seen: ProfileTexts }) =>
    postDecision(
      address`/admin/users/${state.targetUser.id}/operating-identity-profile/update`,
      operatingProfileUpdateOf(state),
    ),
  // The user's id, the same key that useUserGovernance marks busy while the detail is out of date.
  key: ({ targetUser }) => targetUser.id,
  subject: ({ targetUser }) => userName(targetUser),
  success: '经营身份档案已更新',
  failure: '经营身份档案更新暂未完成，请稍后重试。',
});
