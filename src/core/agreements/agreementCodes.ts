/*
 * Keeps the catalogue of agreement documents and translates between older and current codes. The
 * lookup tables are built once at load from the catalogue and the legacy maps, and are frozen
 * because every caller shares them. A screen normalises a code, fetches the document's preview,
 * shows its sections, and turns the ticked documents into acceptances that carry the version of
 * that preview. Preview answers are read field by field, so missing or odd values do not reach the
 * screens unchecked.
 */
import { address } from '#core/address.ts';
import { apiClient } from '#core/api/apiClient.ts';
import type { Params } from '#core/api/requestUrl.ts';
import type { ApiResponse } from '#core/api/types.ts';
import { codeOf, firstText, isRecord, listOf, recordOf, type ServerRecord } from '#core/serverValues.ts';

/** The legal documents that the platform asks its users to accept. Their texts and versions come from the server. */

const CURRENT_AGREEMENT_CODES = Object.freeze({
  A01_USER_SERVICE: 'A01_USER_SERVICE',
  A02_PRIVACY_POLICY: 'A02_PRIVACY_POLICY',
  A03_IDENTITY_DATA_AUTH: 'A03_IDENTITY_DATA_AUTH',
  A04_QUENLO_CONTENT_COOP: 'A04_QUENLO_CONTENT_COOP',
  A05_PRINCIPAL_CONTENT_MGMT: 'A05_PRINCIPAL_CONTENT_MGMT',
  A06_QUENLO_PRINCIPAL_RELATION: 'A06_QUENLO_PRINCIPAL_RELATION',
  A07_CONTENT_RIGHTS_RECORD: 'A07_CONTENT_RIGHTS_RECORD',
  A08_SUPPLIER_COOP: 'A08_SUPPLIER_COOP',
  A09_1_TRAVEL_OPERATION: 'A09_1_TRAVEL_OPERATION',
  A09_2_LODGING_OPERATION: 'A09_2_LODGING_OPERATION',
  A09_3_LIVE_EVENT_OPERATION: 'A09_3_LIVE_EVENT_OPERATION',
  A09_4_FOOD_OPERATION: 'A09_4_FOOD_OPERATION',
  A09_5_CULTURAL_GOODS_OPERATION: 'A09_5_CULTURAL_GOODS_OPERATION',
  A10_REVENUE_SETTLEMENT_TAX: 'A10_REVENUE_SETTLEMENT_TAX',
  A10_1_NATURAL_PAYOUT_AUTH: 'A10_1_NATURAL_PAYOUT_AUTH',
  A11_TRANSACTION_ORDER_CONTRACT: 'A11_TRANSACTION_ORDER_CONTRACT',
  A12_RELATION_TERMINATION: 'A12_RELATION_TERMINATION',
  A13_IDENTITY_TERMINATION: 'A13_IDENTITY_TERMINATION',
  A14_ACCOUNT_DELETION: 'A14_ACCOUNT_DELETION',
} as const);

/** Codes that stored records and some screens still carry. */
const LEGACY_AGREEMENT_CODES = Object.freeze({
  PLATFORM_TERMS_OF_SERVICE: 'PLATFORM_TERMS_OF_SERVICE',
  PLATFORM_PRIVACY_POLICY: 'PLATFORM_PRIVACY_POLICY',
  IDENTITY_VERIFICATION_AUTHORIZATION: 'IDENTITY_VERIFICATION_AUTHORIZATION',
  ARTIST_IP: 'ARTIST_IP',
  SELLER_DISTRIBUTION: 'SELLER_DISTRIBUTION',
  HOST_OFFLINE_FULFILLMENT: 'HOST_OFFLINE_FULFILLMENT',
  PRINCIPAL_DISTRIBUTION: 'PRINCIPAL_DISTRIBUTION',
  PRINCIPAL_DIRECT_TRAVEL: 'PRINCIPAL_DIRECT_TRAVEL',
  SUPPLIER_PLATFORM: 'SUPPLIER_PLATFORM',
  PRINCIPAL_HOST_BINDING: 'PRINCIPAL_HOST_BINDING',
  CONTENT_CREATOR_MONETIZATION: 'CONTENT_CREATOR_MONETIZATION',
} as const);

/**
 * Only the keys matter here: they are the values that a catalogue row may have as its `kind`, so a
 * misspelt one fails to compile.
 */
const AGREEMENT_KINDS = Object.freeze({
  BASE_TERMS: 'BASE_TERMS',
  PRIVACY_POLICY: 'PRIVACY_POLICY',
  AUTHORIZATION: 'AUTHORIZATION',
  IDENTITY_AGREEMENT: 'IDENTITY_AGREEMENT',
  RELATION_CONFIRMATION: 'RELATION_CONFIRMATION',
  FACT_RECORD: 'FACT_RECORD',
  BUSINESS_ATTACHMENT: 'BUSINESS_ATTACHMENT',
  SETTLEMENT_ATTACHMENT: 'SETTLEMENT_ATTACHMENT',
  ORDER_CONTRACT: 'ORDER_CONTRACT',
  TERMINATION_CONFIRMATION: 'TERMINATION_CONFIRMATION',
  ACCOUNT_CONFIRMATION: 'ACCOUNT_CONFIRMATION',
} as const);

/**
 * Serves as the type of `confirmationLevel` in the same way as the kinds above.
 */
const AGREEMENT_CONFIRMATION_LEVELS = Object.freeze({
  L1: 'L1',
  L2: 'L2',
  /** Both parties of the relation confirm. */
  DUAL_L2: 'DUAL_L2',
  SYSTEM_EVENT: 'SYSTEM_EVENT',
} as const);

/**
 * Derived from the map, so a new document needs its key there before `entry` accepts its code.
 */
export type AgreementCode = keyof typeof CURRENT_AGREEMENT_CODES;

export interface AgreementCatalogueEntry {
  /** As printed on the document. */
  readonly number: string;
  /**
   * The key for lookups. It differs from the printed number: `A09_1_TRAVEL_OPERATION` is printed
   * as `A09-1`.
   */
  readonly code: AgreementCode;
  readonly title: string;
  readonly kind: keyof typeof AGREEMENT_KINDS;
  readonly confirmationLevel: keyof typeof AGREEMENT_CONFIRMATION_LEVELS;
  readonly layer: AgreementLayer;
  /**
   * Worked out by `entry` from the number, not given in the table.
   */
  readonly publicReadable: boolean;
}

type AgreementLayer =
  'BASE' | 'IDENTITY' | 'ROLE' | 'RELATION' | 'CONTENT' | 'OPERATION' | 'SETTLEMENT' | 'TRANSACTION' | 'ACCOUNT';

/**
 * Compared with the whole printed number, not with the code: `A11` is in the list, while `A10-1`
 * is not.
 */
const PUBLIC_DOCUMENTS = ['A01', 'A02', 'A11', 'A14'];

/**
 * Freezes each row itself, because freezing the catalogue array protects only the list and not the
 * objects in it.
 */
function entry(
  number: string,
  code: AgreementCode,
  title: string,
  kind: AgreementCatalogueEntry['kind'],
  confirmationLevel: AgreementCatalogueEntry['confirmationLevel'],
  layer: AgreementLayer,
): AgreementCatalogueEntry {
  const publicReadable = PUBLIC_DOCUMENTS.includes(number);
  return Object.freeze({ number, code, title, kind, confirmationLevel, layer, publicReadable });
}

// biome-ignore format: a table, one document a line
export const AGREEMENT_CATALOGUE: readonly AgreementCatalogueEntry[] = Object.freeze([
  entry('A01', 'A01_USER_SERVICE', 'QuenloTavrin用户服务协议', 'BASE_TERMS', 'L1', 'BASE'),
  entry('A02', 'A02_PRIVACY_POLICY', 'QuenloTavrin隐私政策', 'PRIVACY_POLICY', 'L1', 'BASE'),
  entry('A03', 'A03_IDENTITY_DATA_AUTH', 'QuenloTavrin实名认证与敏感个人信息处理授权', 'AUTHORIZATION', 'L2', 'IDENTITY'),
  entry('A04', 'A04_QUENLO_CONTENT_COOP', 'QuenloTavrinQuenlo内容合作协议', 'IDENTITY_AGREEMENT', 'L2', 'ROLE'),
  entry('A05', 'A05_PRINCIPAL_CONTENT_MGMT', 'QuenloTavrin主理人内容协作与管理分润协议', 'IDENTITY_AGREEMENT', 'L2', 'ROLE'),
  entry('A06', 'A06_QUENLO_PRINCIPAL_RELATION', 'Quenlo—主理人协作关系确认书', 'RELATION_CONFIRMATION', 'DUAL_L2', 'RELATION'),
  entry('A07', 'A07_CONTENT_RIGHTS_RECORD', '作品提交与权利来源记录', 'FACT_RECORD', 'SYSTEM_EVENT', 'CONTENT'),
  entry('A08', 'A08_SUPPLIER_COOP', 'QuenloTavrin供应商平台合作协议', 'IDENTITY_AGREEMENT', 'L2', 'ROLE'),
  entry('A09-1', 'A09_1_TRAVEL_OPERATION', 'QuenloTavrin旅行经营与履约附件', 'BUSINESS_ATTACHMENT', 'L2', 'OPERATION'),
  entry('A09-2', 'A09_2_LODGING_OPERATION', 'QuenloTavrin民宿经营与履约附件', 'BUSINESS_ATTACHMENT', 'L2', 'OPERATION'),
  entry('A09-3', 'A09_3_LIVE_EVENT_OPERATION', 'QuenloTavrin小型现场演出经营与履约附件', 'BUSINESS_ATTACHMENT', 'L2', 'OPERATION'),
  entry('A09-4', 'A09_4_FOOD_OPERATION', 'QuenloTavrin预包装食品经营附件', 'BUSINESS_ATTACHMENT', 'L2', 'OPERATION'),
  entry('A09-5', 'A09_5_CULTURAL_GOODS_OPERATION', 'QuenloTavrin文创物产经营附件', 'BUSINESS_ATTACHMENT', 'L2', 'OPERATION'),
  entry('A10', 'A10_REVENUE_SETTLEMENT_TAX', 'QuenloTavrin分润、结算与税务处理附件', 'SETTLEMENT_ATTACHMENT', 'L2', 'SETTLEMENT'),
  entry('A10-1', 'A10_1_NATURAL_PAYOUT_AUTH', 'QuenloTavrin自然人收款、付款与涉税信息处理单独授权', 'AUTHORIZATION', 'L2', 'SETTLEMENT'),
  entry('A11', 'A11_TRANSACTION_ORDER_CONTRACT', 'QuenloTavrin交易规则与消费者订单合同', 'ORDER_CONTRACT', 'L1', 'TRANSACTION'),
  entry('A12', 'A12_RELATION_TERMINATION', 'Quenlo—主理人协作关系解除确认书', 'TERMINATION_CONFIRMATION', 'L2', 'RELATION'),
  entry('A13', 'A13_IDENTITY_TERMINATION', 'QuenloTavrin身份合作终止与结算确认书', 'TERMINATION_CONFIRMATION', 'L2', 'IDENTITY'),
  entry('A14', 'A14_ACCOUNT_DELETION', 'QuenloTavrin账号注销须知与确认', 'ACCOUNT_CONFIRMATION', 'L2', 'ACCOUNT'),
]);

/**
 * Has to follow the catalogue, from which it is built at load. Codes must be unique there: of two
 * rows with the same code, the later would replace the earlier one here.
 */
const AGREEMENT_CATALOGUE_BY_CODE: Readonly<Record<string, AgreementCatalogueEntry>> = Object.freeze(
  Object.fromEntries(AGREEMENT_CATALOGUE.map((document) => [document.code, document])),
);

/**
 * Older names with a current document to take their place. In `AGREEMENT_CODES` these entries are
 * spread after the legacy names and override them, so `ARTIST_IP` gives `A04_QUENLO_CONTENT_COOP`
 * there and not itself. Changing that order would hand out the old codes again.
 */
const LEGACY_AGREEMENT_CODE_MAP = Object.freeze({
  PLATFORM_TERMS_OF_SERVICE: 'A01_USER_SERVICE',
  PLATFORM_PRIVACY_POLICY: 'A02_PRIVACY_POLICY',
  IDENTITY_VERIFICATION_AUTHORIZATION: 'A03_IDENTITY_DATA_AUTH',
  ARTIST_IP: 'A04_QUENLO_CONTENT_COOP',
  PRINCIPAL_DISTRIBUTION: 'A05_PRINCIPAL_CONTENT_MGMT',
  SUPPLIER_PLATFORM: 'A08_SUPPLIER_COOP',
} as const);

/**
 * These codes have no catalogue row, so their titles are kept here. The keys also make up
 * `LEGACY_ONLY_AGREEMENT_CODES`; a code that gains a successor has to move from here to the map
 * above.
 */
const LEGACY_ONLY_TITLES = Object.freeze({
  SELLER_DISTRIBUTION: '历史经营合作协议',
  HOST_OFFLINE_FULFILLMENT: 'Tavrin履约与民宿合作协议',
  PRINCIPAL_DIRECT_TRAVEL: '主理人旅行协议',
  PRINCIPAL_HOST_BINDING: '邀请期协作备案确认',
  CONTENT_CREATOR_MONETIZATION: 'PGC 内容功能关闭项',
});

/** Older codes without a successor. */
export const LEGACY_ONLY_AGREEMENT_CODES: readonly string[] = Object.freeze(Object.keys(LEGACY_ONLY_TITLES));

/** The map by which screens name a code: an older name gives its successor where there is one. */
export const AGREEMENT_CODES = Object.freeze({
  ...LEGACY_AGREEMENT_CODES,
  ...LEGACY_AGREEMENT_CODE_MAP,
  ...CURRENT_AGREEMENT_CODES,
});

/**
 * Holds current and legacy-only codes. A replaced name such as `ARTIST_IP` is missing, so a code
 * has to be normalised before it is looked up.
 */
const AGREEMENT_TITLES: Readonly<Record<string, string>> = Object.freeze({
  ...Object.fromEntries(AGREEMENT_CATALOGUE.map(({ code, title }) => [code, title])),
  ...LEGACY_ONLY_TITLES,
});

/**
 * The wider key type allows a lookup with any text, while the value type makes the compiler check
 * that each successor is a current code.
 */
const SUCCESSORS: Readonly<Record<string, AgreementCode>> = LEGACY_AGREEMENT_CODE_MAP;

/**
 * Without a fallback, an unrecognised code gives null; with one, the caller gets that value back
 * and its type is kept.
 */
export function normalizeAgreementCode(code: unknown): AgreementCode | null;
export function normalizeAgreementCode<Fallback>(code: unknown, fallback: Fallback): AgreementCode | Fallback;
export function normalizeAgreementCode(code: unknown, fallback: unknown = null): unknown {
  const name = codeOf(code);
  // The catalogue comes first, then the successors: `artist_ip` is read as `ARTIST_IP`, has no row
  // of its own, and becomes `A04_QUENLO_CONTENT_COOP`. A legacy-only code such as
  // `SELLER_DISTRIBUTION` is in neither table and gives the fallback, although `AGREEMENT_CODES`
  // lists it.
  return AGREEMENT_CATALOGUE_BY_CODE[name]?.code ?? SUCCESSORS[name] ?? fallback;
}

/**
 * An older code finds the row of its successor, so `ARTIST_IP` gives the row numbered A04.
 * Legacy-only and unknown codes give null, even where `agreementTitle` has a title for them.
 */
export function findAgreementCatalogueEntry(code: unknown): AgreementCatalogueEntry | null {
  return AGREEMENT_CATALOGUE_BY_CODE[normalizeAgreementCode(code, '')] ?? null;
}

/**
 * The code is its own fallback, which lets legacy-only codes reach their titles. A code that is
 * not in the table is shown as it came: `OTHER` stays `OTHER`.
 */
export function agreementTitle(code: string): string {
  return AGREEMENT_TITLES[normalizeAgreementCode(code, code)] ?? code;
}

export interface AgreementSection {
  title: string;
  /** Keeps its line breaks. */
  body: string;
}

/**
 * The shape shared by a document and its snapshot. Every field is optional, as either of the two
 * may leave it out.
 */
interface AgreementTemplate {
  agreementCode?: string;
  displayTitle?: string;
  templateVersion?: string;
  documentHash?: string;
  displaySections?: AgreementSection[];
}

/** A document's current template; what it leaves out is in its `termsSnapshot`. */
export interface AgreementPreview extends AgreementTemplate {
  termsSnapshot?: AgreementTemplate;
  /** False: can be acknowledged as read, but not signed. */
  signingEnabled?: boolean;
}

/**
 * The code is sent as given, without normalising, so callers that hold an older name should take
 * the value from `AGREEMENT_CODES` first. A code that `address` refuses, such as `..`, rejects the
 * promise before any request is made.
 */
export async function fetchAgreementPreview(
  code: string,
  params?: Params,
): Promise<ApiResponse<{ agreement?: AgreementPreview }>> {
  const answer = await apiClient.get(address`/agreements/templates/${code}/preview`, { params });
  // Keeps the rest of the answer and replaces only its data. `agreement` is undefined when the
  // server sent no object for it.
  return { ...answer, data: { agreement: readAgreementPreview(recordOf(answer.data).agreement) } };
}

/**
 * Signing is off only when the server says exactly `false`; a missing field counts as enabled.
 */
export function readAgreementPreview(document: unknown): AgreementPreview | undefined {
  if (!isRecord(document)) return undefined;
  return {
    ...readTemplate(document),
    termsSnapshot: readTemplate(recordOf(document.termsSnapshot)),
    signingEnabled: document.signingEnabled !== false,
  };
}

function readTemplate(template: ServerRecord): AgreementTemplate {
  // Turns null into undefined, which is what the optional fields allow.
  const text = (member: string) => firstText(template[member]) ?? undefined;
  // A section's heading may arrive as `title` or `heading`, and its text as `body`, `text` or
  // `content`; they are tried in that order. List items that are not objects are dropped, and a
  // section lacking either part gets an empty string for it.
  return {
    agreementCode: text('agreementCode'),
    displayTitle: text('displayTitle'),
    templateVersion: text('templateVersion'),
    documentHash: text('documentHash'),
    displaySections: listOf(template.displaySections)
      .filter(isRecord)
      .map(({ title, heading, body, text, content }) => ({
        title: firstText(title, heading) ?? '',
        body: firstText(body, text, content) ?? '',
      })),
  };
}

/**
 * Uses `||` and not `??`, so that an empty version also falls through to the snapshot. An empty
 * result means that the version is unknown, and `buildAgreementAcceptances` relies on that.
 */
export function agreementTemplateVersion(preview: AgreementPreview | null = null): string {
  return preview?.templateVersion || preview?.termsSnapshot?.templateVersion || '';
}

/**
 * Takes one list or the other and never mixes them: a single section in the document itself hides
 * all those of the snapshot.
 */
export function agreementDisplaySections(preview: AgreementPreview | null = null): AgreementSection[] {
  const sections = preview?.displaySections ?? [];
  return sections.length > 0 ? sections : (preview?.termsSnapshot?.displaySections ?? []);
}

/** Tells the server that the user accepted a document. */
export interface AgreementAcceptance {
  agreementCode: string;
  templateVersion: string;
}

/** One acceptance for every ticked document whose version is known. */
export function buildAgreementAcceptances(
  items: readonly { agreementCode: string; preview?: AgreementPreview | null }[] = [],
  checks: Readonly<Record<string, boolean>> = {},
): AgreementAcceptance[] {
  // `checks` is looked up by the code exactly as the item spells it, and a code missing there
  // counts as not ticked. A ticked document without a version is left out silently, so the result
  // can be shorter than the number of ticks; a caller that needs all of them has to compare.
  return items
    .filter(({ agreementCode }) => checks[agreementCode])
    .map(({ agreementCode, preview }) => ({ agreementCode, templateVersion: agreementTemplateVersion(preview) }))
    .filter(({ templateVersion }) => templateVersion !== '');
}
