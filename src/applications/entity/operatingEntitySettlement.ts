/*
 * Holds the rules for an entity that is to be paid: how it is created, reused, normalised, checked
 * and labelled. Input of any shape first goes through `normalizeOperatingEntitySettlement`, and
 * the checks see only its result. `validateOperatingEntity` returns that record with its issues,
 * and `assertOperatingEntity` throws the first of them or hands the record on. Forms hold empty
 * texts where the sent record has null, and `readOperatingEntitySettlement` leads back from the
 * one to the other.
 */
import { isValidResidentIdNumber } from '#core/residentIdNumber.ts';
import { codeOf, firstText, recordOf, textOf } from '#core/serverValues.ts';
import { WordedError } from '#core/WordedError.ts';

/** An applicant's choice of who will be paid for a role: an entity that the platform holds, or a new one. */

export const OPERATING_ENTITY_TYPES = ['PERSONAL', 'INDIVIDUAL_BUSINESS', 'ENTERPRISE'] as const;

export type OperatingEntityType = (typeof OPERATING_ENTITY_TYPES)[number];

/**
 * The values here also define the known relationships and their type, so an option added to the
 * list is at once accepted by the normaliser.
 */
export const RELATIONSHIP_OPTIONS = [
  { value: 'SELF', label: '本人' },
  { value: 'LEGAL_REPRESENTATIVE', label: '法定代表人' },
  { value: 'INDIVIDUAL_OPERATOR', label: '个体经营者' },
  { value: 'AUTHORIZED_AGENT', label: '经授权办理人' },
] as const;

const OPERATING_ENTITY_RELATIONSHIPS = RELATIONSHIP_OPTIONS.map(({ value }) => value);

export type OperatingEntityRelationship = (typeof OPERATING_ENTITY_RELATIONSHIPS)[number];

/** As a form holds it: texts as typed, and the empty text for none. */
export interface OperatingEntitySettlement {
  /**
   * 'REUSE' points to an entity by its id, and just that id is checked. 'NEW' describes one, and
   * its fields are checked.
   */
  mode: 'NEW' | 'REUSE';
  operatingEntityId: string;
  entityType: OperatingEntityType | null;
  relationshipType: string;
  legalName: string;
  registrationNo: string;
  yeepayOnboardingConfirmed: boolean;
}

/** As it is sent. */
export interface NormalizedSettlement
  extends Omit<OperatingEntitySettlement, 'operatingEntityId' | 'relationshipType'> {
  operatingEntityId: string | null;
  relationshipType: OperatingEntityRelationship | null;
}

export interface OperatingEntityIssue {
  field: keyof OperatingEntitySettlement;
  code: string;
  message: string;
}

/**
 * Other spellings that are accepted for each type. Being a full record, it doesn't compile until a
 * newly added type has its own entry.
 */
const TYPE_SPELLINGS: Record<OperatingEntityType, readonly string[]> = {
  PERSONAL: ['PERSONAL', 'INDIVIDUAL', 'PERSON'],
  INDIVIDUAL_BUSINESS: ['INDIVIDUAL_BUSINESS', 'SOLE_TRADER', 'INDIVIDUAL_INDUSTRIAL_COMMERCIAL'],
  ENTERPRISE: ['ENTERPRISE', 'COMPANY', 'ORGANIZATION', 'ORGANISATION'],
};

/**
 * Spellings are compared as codes, so 'sole_trader' gives 'INDIVIDUAL_BUSINESS'. An unknown one
 * gives null, not a default.
 */
export const normalizeOperatingEntityType = (type: unknown): OperatingEntityType | null =>
  OPERATING_ENTITY_TYPES.find((known) => TYPE_SPELLINGS[known].includes(codeOf(type))) ?? null;

export function normalizeOperatingEntityRelationship(
  relationship: unknown,
  entityType?: unknown,
): OperatingEntityRelationship | null {
  const known = OPERATING_ENTITY_RELATIONSHIPS.find((value) => value === codeOf(relationship));
  // A known relationship stands as it is. Otherwise a person is 'SELF', while a business gets
  // null, which the checks then report as a missing choice.
  return known ?? (normalizeOperatingEntityType(entityType) === 'PERSONAL' ? 'SELF' : null);
}

/**
 * An unknown type counts as not registered. A missing type therefore brings no further complaints
 * about a code or a relationship.
 */
export function isRegisteredEntityType(type: unknown): boolean {
  const known = normalizeOperatingEntityType(type);
  return known !== null && known !== 'PERSONAL';
}

export const normalizeCreditCode = (code: unknown): string => textOf(code).replace(/\s/g, '').toUpperCase();

/** Where a person's number names their birthday; a business's has its registry there. */
const BIRTHDAY = /^[1-8]\d{5}(19|20)\d\d(0[1-9]|1[0-2])(0[1-9]|[12]\d|3[01])/;

/**
 * The form of a unified social credit code; its check character is left to the platform. A person's own number has the
 * same form and is none.
 */
export function isValidCreditCode(code: unknown): boolean {
  const typed = normalizeCreditCode(code);
  // The letters I, O, S, V and Z are not allowed. A code is refused as a person's number only if
  // it has a birthday in place and also passes the resident number check; '914403001922038216'
  // begins with 9 and so stays valid, though it is all digits.
  return /^[0-9A-HJ-NPQRTUWXY]{18}$/.test(typed) && !(BIRTHDAY.test(typed) && isValidResidentIdNumber(typed));
}

export function createOperatingEntitySettlement({
  entityType = 'PERSONAL',
  legalName,
}: {
  entityType?: string;
  legalName?: string | null;
} = {}): OperatingEntitySettlement {
  // An unknown type opens as 'PERSONAL' with an empty relationship, which normalising later turns
  // into 'SELF'.
  const type = normalizeOperatingEntityType(entityType);
  return {
    mode: 'NEW',
    operatingEntityId: '',
    entityType: type ?? 'PERSONAL',
    relationshipType: type === 'PERSONAL' ? 'SELF' : '',
    legalName: textOf(legalName).trim(),
    registrationNo: '',
    yeepayOnboardingConfirmed: false,
  };
}

interface Reuse {
  currentValue?: Partial<OperatingEntitySettlement>;
  operatingEntity?: {
    id?: string;
    entityType?: string | null;
    legalName?: string;
    relationship?: { relationshipType?: string };
  };
  /**
   * Tried before the code that the form already holds, and passed over if it isn't valid.
   */
  preferredRegistrationNo?: string;
  relationshipType?: string;
}

export function reuseOperatingEntitySettlement({
  currentValue: current = {},
  operatingEntity: entity = {},
  preferredRegistrationNo,
  relationshipType,
}: Reuse = {}): OperatingEntitySettlement {
  // The entity's id comes first and the current one fills in for an empty or missing id, so a call
  // without an entity keeps the present choice.
  const operatingEntityId = textOf(entity.id || current.operatingEntityId).trim();
  // A code belongs to one entity. If 'e1' was chosen and 'e2' is reused now, the code typed for
  // 'e1' must not travel along.
  const isSameEntity = textOf(current.operatingEntityId).trim() === operatingEntityId;
  // In order of preference; the first valid one is taken below. With none valid, the registration
  // number ends up empty and not half right.
  const codes = [preferredRegistrationNo, isSameEntity ? current.registrationNo : ''];
  return {
    ...current,
    mode: 'REUSE',
    operatingEntityId,
    entityType: normalizeOperatingEntityType(entity.entityType) ?? normalizeOperatingEntityType(current.entityType),
    relationshipType: codeOf(
      firstText(relationshipType, entity.relationship?.relationshipType, current.relationshipType),
    ),
    legalName: textOf(entity.legalName || current.legalName).trim(),
    registrationNo: normalizeCreditCode(codes.find(isValidCreditCode)),
    yeepayOnboardingConfirmed: true,
  };
}

export function normalizeOperatingEntitySettlement(settlement: unknown = {}): NormalizedSettlement {
  const value = recordOf(settlement);
  const id = textOf(value.operatingEntityId);
  // A mode that is given decides alone: 'other' with an id is still 'NEW'. Without a mode, the
  // presence of an id makes it a reuse.
  const isReuse = textOf(value.mode) ? codeOf(value.mode) === 'REUSE' : id !== '';
  return {
    mode: isReuse ? 'REUSE' : 'NEW',
    operatingEntityId: id.trim() || null,
    entityType: normalizeOperatingEntityType(value.entityType),
    relationshipType: normalizeOperatingEntityRelationship(value.relationshipType, value.entityType),
    legalName: textOf(value.legalName).trim(),
    registrationNo: normalizeCreditCode(value.registrationNo),
    yeepayOnboardingConfirmed: value.yeepayOnboardingConfirmed === true,
  };
}

/** What a draft kept, as a form holds it. */
export function readOperatingEntitySettlement(stored: unknown): OperatingEntitySettlement {
  // A draft takes the same road as what is sent, so unknown fields fall away and old spellings are
  // brought into line. Null then becomes the empty text that inputs need.
  const value = normalizeOperatingEntitySettlement(stored);
  return { ...value, operatingEntityId: value.operatingEntityId ?? '', relationshipType: value.relationshipType ?? '' };
}

interface Applicant {
  verifiedRealName?: string | null;
}

/**
 * The first member is true when the rule is broken, not when it is kept.
 */
type Check = [isBroken: boolean, field: OperatingEntityIssue['field'], code: string, message: string];

/**
 * The order matters: `assertOperatingEntity` and `entityFinding` use only the first broken check,
 * so the type comes before what depends on it. Every row is evaluated, whatever the ones before it
 * say, and must therefore cope with a null type or an empty name.
 */
function checksOf(value: NormalizedSettlement, verifiedName: string): Check[] {
  if (value.mode === 'REUSE') {
    // For a reuse the id is the sole check. Name, code, relationship and confirmation are not
    // looked at, so `{ operatingEntityId: 'e1' }` passes.
    return [[!value.operatingEntityId, 'operatingEntityId', 'OPERATING_ENTITY_REQUIRED', '请选择要复用的经营主体']];
  }
  const { entityType: type, legalName: name, relationshipType: relationship } = value;
  const isRegistered = isRegisteredEntityType(type);
  // biome-ignore format: a table, one check a line
  return [
    [!type, 'entityType', 'OPERATING_ENTITY_TYPE_REQUIRED', '请选择自然人、个体工商户或企业/其他登记主体'],
    [name.length < 2 || name.length > 100, 'legalName', 'OPERATING_ENTITY_NAME_INVALID', '请填写经营主体的完整法定名称'],
    [type === 'PERSONAL' && verifiedName !== '' && name !== verifiedName, 'legalName', 'PERSONAL_ENTITY_NAME_MISMATCH', '个人经营主体必须与平台实名认证姓名一致'],
    [isRegistered && !isValidCreditCode(value.registrationNo), 'registrationNo', 'REGISTERED_ENTITY_REGISTRATION_NO_INVALID', '请填写18位统一社会信用代码'],
    [isRegistered && !relationship, 'relationshipType', 'OPERATING_ENTITY_RELATIONSHIP_REQUIRED', '请选择您与经营主体的关系'],
    [type === 'ENTERPRISE' && relationship === 'INDIVIDUAL_OPERATOR', 'relationshipType', 'OPERATING_ENTITY_RELATIONSHIP_INVALID', '企业主体不能选择“个体经营者”关系'],
    [type === 'INDIVIDUAL_BUSINESS' && relationship === 'SELF', 'relationshipType', 'OPERATING_ENTITY_RELATIONSHIP_INVALID', '个体工商户请选择“个体经营者”或有效授权关系'],
    [!value.yeepayOnboardingConfirmed, 'yeepayOnboardingConfirmed', 'YEEPAY_SECURE_ONBOARDING_CONFIRMATION_REQUIRED', '请确认后续由本人在易宝安全页面完成实名、签约和收款账户验证'],
  ];
}

export function validateOperatingEntity(
  settlement: unknown,
  { verifiedRealName }: Applicant = {},
): { value: NormalizedSettlement; issues: OperatingEntityIssue[] } {
  const value = normalizeOperatingEntitySettlement(settlement);
  // Without a verified name this is the empty text, which switches the comparison of names off.
  // The check on the length of the name still holds.
  const issues = checksOf(value, textOf(verifiedRealName).trim())
    .filter(([isBroken]) => isBroken)
    .map(([, field, code, message]) => ({ field, code, message }));
  return { value, issues };
}

/** The record to send; throws the first issue. */
export function assertOperatingEntity(settlement: unknown, applicant: Applicant = {}): NormalizedSettlement {
  const { value, issues } = validateOperatingEntity(settlement, applicant);
  const [issue] = issues;
  // The error carries status 400 and the code of the issue, beside its message; the field is not
  // passed on.
  if (issue) throw Object.assign(new WordedError(issue.message), { statusCode: 400, code: issue.code });
  return value;
}

const TYPE_LABELS = { PERSONAL: '自然人', INDIVIDUAL_BUSINESS: '个体工商户', ENTERPRISE: '企业/登记主体' };

/**
 * An unknown type is labelled as a natural person.
 */
export const operatingEntityTypeLabel = (type: unknown): string =>
  TYPE_LABELS[normalizeOperatingEntityType(type) ?? 'PERSONAL'];

/**
 * Looks the value up without the fallback of the normaliser, so an unknown relationship is called
 * unverified even for a person.
 */
export const operatingEntityRelationshipLabel = (relationship: unknown): string =>
  RELATIONSHIP_OPTIONS.find(({ value }) => value === codeOf(relationship))?.label ?? '未核验关系';

/**
 * '91530100MA6K3T8W1D' becomes '9153**********8W1D', and the empty text stays empty. The slices
 * assume a full code: in a short one the two ends would overlap.
 */
export const maskCreditCode = (code: string): string => code && `${code.slice(0, 4)}**********${code.slice(-4)}`;

/** Whether a code is the one that the platform shows with its middle hidden. */
export function fitsMask(code: string, masked: string): boolean {
  // A run of stars is one cut, so '9153**********8W1D' gives '9153' and '8W1D', however many stars
  // there are. A text without stars, or with nothing after them, has no end and fits no code.
  const [start = '', end = ''] = masked.split(/\*+/);
  return end !== '' && code.startsWith(start) && code.endsWith(end);
}
