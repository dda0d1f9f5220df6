/*
 * Defines the application cards and works out the status of each from the user's roles and
 * applications. The card list is the source for the types and for the matching: an application is
 * assigned to a card by its target role, with special cases for suppliers and principals, and its
 * server status is then translated into a card status. A role already held outweighs whatever the
 * applications say.
 */
import { APPLICATION_KINDS } from '#applications/record/applicationFlow.ts';
import type { RoleApplication } from '#applications/record/roleApplication.ts';
import { codeOf } from '#core/serverValues.ts';

/**
 * The const assertion keeps keys, routes and roles as literal types, on which RoleApplicationCard
 * and lookups by key depend. targetRole is compared with applications, the lower-case roleKeys
 * with the roles of the session.
 */
export const ROLE_APPLICATION_CARDS = [
  {
    key: 'quenlo',
    title: 'Quenlo身份',
    description: '提交地域、民族、个人介绍、代表作品与相关经历，由平台核验后开通内容身份，并可与主理人建立内容协作。',
    route: '/Apply/quenlo',
    targetRole: 'ARTIST_BASIC',
    kind: APPLICATION_KINDS.ARTIST,
    roleKeys: ['artist_basic'],
  },
  {
    key: 'principal',
    title: '主理人',
    description: '提交内容经验、Quenlo人物协作能力、策划能力和案例证据。主理人只承担内容协作，不承担旅行经营。',
    route: '/Apply/principal',
    targetRole: 'PRINCIPAL',
    kind: APPLICATION_KINDS.PRINCIPAL_CONTENT,
    roleKeys: ['principal'],
  },
  {
    key: 'supplier',
    title: '供应商',
    description: '提交实际经营主体、联系人、地域、经营类目和合规证明。民宿、旅行、线下演出与物产统一进入供应商中台。',
    route: '/Apply/supplier',
    targetRole: 'SUPPLIER',
    kind: APPLICATION_KINDS.SUPPLIER,
    roleKeys: ['supplier', 'artist_host'],
  },
] as const;

export type RoleApplicationCard = (typeof ROLE_APPLICATION_CARDS)[number];

export function matchesRoleApplicationCard(application: RoleApplication, card: RoleApplicationCard): boolean {
  // Applications for ARTIST_HOST belong to the supplier card too. This has to come first, as the
  // next line would turn them away.
  if (card.key === 'supplier' && application.targetRole === 'ARTIST_HOST') return true;
  if (application.targetRole !== card.targetRole) return false;
  const kind = codeOf(application.materials.applicationKind);
  // The kind matters for principals alone. An application that names no kind still counts; one
  // with a different kind doesn't, though its target role is PRINCIPAL.
  return card.key !== 'principal' || kind === '' || kind === card.kind;
}

export const CARD_STATUS_LABELS = { granted: '已开通', pending: '审核中', returned: '待补充', open: '可申请' };

export type CardStatus = keyof typeof CARD_STATUS_LABELS;

/**
 * The key type admits undefined so that the status of a missing application can be looked up
 * directly. Statuses not listed here give undefined and end up as open.
 */
const STATUSES = new Map<string | undefined, CardStatus>([
  ['APPROVED', 'granted'],
  ['PENDING', 'pending'],
  ['REJECTED', 'returned'],
]);

/** Null while the applications are unknown, unless the role is held. The first that matches counts, not the latest. */
export function roleApplicationCardStatus(
  card: RoleApplicationCard,
  applications: readonly RoleApplication[] | undefined,
  roles: readonly string[],
): CardStatus | null {
  // Checked before the applications, so a held role shows as granted even while they load or after
  // a rejection. One matching role is enough.
  if (card.roleKeys.some((role) => roles.includes(role))) return 'granted';
  if (!applications) return null;
  // With a REJECTED application ahead of a PENDING one for the same card, the result is returned.
  // With no match, the lookup of undefined finds nothing and gives open.
  return STATUSES.get(applications.find((own) => matchesRoleApplicationCard(own, card))?.status) ?? 'open';
}
