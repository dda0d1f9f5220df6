/*
 * Turns the server's review queue into requests that a card can show as they are, and sends the
 * decision made on one. Loading passes the answer through one reader per list, and each reader
 * settles the texts, a key and the decisions with their addresses. Sending later uses only what
 * the reader stored in the decision. A new kind of request therefore needs a reader and a place in
 * the queue, but no change to the sending.
 */
import { address } from '#core/address.ts';
import { apiClient } from '#core/api/apiClient.ts';
import { firstText, recordOf, recordsOf, type ServerRecord, textListOf, textOf } from '#core/serverValues.ts';
import { supplierCapabilityLabel } from '#core/session/operatingSystem.ts';
import { dotted } from '#core/texts.ts';
import { roleLabel } from '#hq/admin/formats.ts';
import { asList, asRecordOrEmpty, readAdmin } from '#hq/kit/requests.ts';
import { personNameOf } from '#records/person/personName.ts';

export interface GovernanceDecision {
  /** Names the request that it decides, among all four lists. */
  key: string;
  /** The first line of the question for its reason. */
  title: string;
  /** Made when it is sent: an id that can't stand in an address fails its own decision, not the whole queue. */
  path: () => string;
  /**
   * Sent in the body beside the reason; left out where the address says everything.
   */
  payload?: ServerRecord;
}

/** Something that waits for headquarters' word, as its card reads. */
export interface GovernanceRequest {
  title: string;
  status: string;
  lines: string[];
  approve: GovernanceDecision;
  /**
   * Absent where a request can only be approved; the card then has no refusal button.
   */
  reject?: GovernanceDecision;
}

/**
 * The name wins over the code, and the fixed text stands in when neither is given.
 */
const territoryText = ({ territoryName, territoryCode }: ServerRecord) =>
  firstText(territoryName, territoryCode) ?? '未指定地域';
const phoneOf = (user: unknown) => textOf(recordOf(user).phone) || '无手机号';
/**
 * Falls back with || rather than ??, so an empty status also reads as PENDING.
 */
const statusOf = ({ status }: ServerRecord) => textOf(status) || 'PENDING';

function supplierName({ displayName, companyName, user }: ServerRecord): string {
  return firstText(displayName, companyName, personNameOf(user)) ?? '未命名供应商';
}

/**
 * The territory appears in the card's lines and in both decision titles, while the card's title
 * names the person and the role.
 */
function readRoleTerritory(sent: ServerRecord): GovernanceRequest {
  const id = textOf(sent.id);
  // The prefix keeps ids of different lists apart: id 7 gives role-territory:7 here and
  // supplier-territory:7 for a supplier's territory.
  const key = `role-territory:${id}`;
  const territory = territoryText(sent);
  // Returns a function, so the address is put together only when the decision is sent.
  const pathTo = (step: string) => () => address`/admin/role-territories/${id}/${step}`;
  return {
    title: dotted(personNameOf(sent.user) || '未命名用户', roleLabel(textOf(sent.roleCode))),
    status: statusOf(sent),
    lines: textListOf([dotted(phoneOf(sent.user), territory, sent.scopeType), sent.evidence]),
    approve: { key, title: `认定${territory}为主运营地域`, path: pathTo('approve') },
    reject: { key, title: `驳回${territory}地域建议`, path: pathTo('reject') },
  };
}

function readSupplierCapability(sent: ServerRecord): GovernanceRequest {
  const [supplierId, code] = [textOf(sent.supplierProfileId), textOf(sent.capabilityCode)];
  // Made of supplier and capability code, the same pair that the address uses, because the code
  // alone would be shared by all suppliers who apply for that capability.
  const key = `capability:${supplierId}:${code}`;
  const supplier = recordOf(sent.supplier);
  const capability = supplierCapabilityLabel(code);
  const pathTo = (step: string) => () => address`/admin/suppliers/${supplierId}/capabilities/${code}/${step}`;
  return {
    title: dotted(supplierName(supplier), capability),
    status: statusOf(sent),
    lines: [dotted(phoneOf(supplier.user), textOf(sent.reason) || '未填写申请说明')],
    approve: { key, title: `授权${capability}`, path: pathTo('grant') },
    reject: { key, title: `驳回${capability}申请`, path: pathTo('reject') },
  };
}

function readSupplierTerritory(sent: ServerRecord): GovernanceRequest {
  const [supplierId, id] = [textOf(sent.supplierProfileId), textOf(sent.id)];
  const key = `supplier-territory:${id}`;
  const territory = territoryText(sent);
  // A territory without a capability code is described as applying to the supplier as a whole.
  const scope = sent.capabilityCode ? supplierCapabilityLabel(sent.capabilityCode) : '主体通用地域';
  const pathTo = (step: string) => () => address`/admin/suppliers/${supplierId}/territories/${id}/${step}`;
  return {
    title: dotted(supplierName(recordOf(sent.supplier)), territory),
    status: statusOf(sent),
    lines: textListOf([dotted(scope, sent.scopeType), sent.reason]),
    approve: { key, title: `认定供应商经营地域 ${territory}`, path: pathTo('approve') },
    reject: { key, title: `驳回供应商经营地域 ${territory}`, path: pathTo('reject') },
  };
}

/**
 * Unlike the other readers it gives no refusal, and its status is a fixed text instead of one read
 * from the record.
 */
function readActivation(sent: ServerRecord): GovernanceRequest {
  const id = textOf(sent.id);
  const capabilities = recordsOf(sent.capabilities).map(({ capabilityCode }) =>
    supplierCapabilityLabel(capabilityCode),
  );
  const territories = recordsOf(sent.territories).map(territoryText);
  // Only the display name and the user are handed to supplierName, so a companyName on this record
  // has no effect on the title.
  return {
    title: supplierName({ displayName: sent.displayName, user: sent.user }),
    status: '迁移待收口',
    lines: [`能力：${capabilities.join('、') || '--'}`, `地域：${territories.join('、') || '--'}`],
    approve: {
      key: `activation:${id}`,
      title: '结束迁移兼容并启用正式供应商权限',
      // One address serves for the status, so the wanted status goes in the payload instead of the
      // path.
      path: () => address`/admin/suppliers/${id}/operating-status`,
      payload: { operatingStatus: 'ACTIVE' },
    },
  };
}

/**
 * A list missing from the answer is passed on as null. The property names are the ones by which
 * the page looks up its lists.
 */
export function readGovernanceQueue(sent: ServerRecord) {
  return {
    roleTerritories: asList(readRoleTerritory)(sent.roleTerritories ?? null),
    supplierCapabilities: asList(readSupplierCapability)(sent.supplierCapabilities ?? null),
    supplierTerritories: asList(readSupplierTerritory)(sent.supplierTerritories ?? null),
    supplierActivationReady: asList(readActivation)(sent.supplierActivationReady ?? null),
  };
}

export type OperatingGovernanceQueue = ReturnType<typeof readGovernanceQueue>;

/**
 * Adds up all lists, activations included: lengths 2, 0, 1 and 3 give 6.
 */
export const operatingGovernanceCount = (queue: OperatingGovernanceQueue) => Object.values(queue).flat().length;

export const loadGovernanceQueue = (signal: AbortSignal) =>
  readAdmin('/admin/operating-governance/review-queue', asRecordOrEmpty(readGovernanceQueue), { signal });

/**
 * The reason is spread in last, so it would win over a payload field of the same name. An
 * activation sends operatingStatus and reason; the other decisions send the reason alone.
 */
export const sendGovernanceDecision = ({ path, payload }: GovernanceDecision, reason: string) =>
  apiClient.post(path(), { ...payload, reason });
