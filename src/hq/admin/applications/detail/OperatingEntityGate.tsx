/*
 * Shows how far an application's operating entity is verified, or a red notice when none is bound.
 * gateOf picks one of two variants by role, and the variant supplies the title, pills, settlement
 * rows and closing note around the rows that both share. The component displays the state without
 * deciding it: approval is settled by the approve rule from the same governance record.
 */
import {
  operatingEntityRelationshipLabel,
  operatingEntityTypeLabel,
} from '#applications/entity/operatingEntitySettlement.ts';
import { recordOf, type ServerRecord, textOf } from '#core/serverValues.ts';
import { TonePill, toneStyle } from '#ui/console/CommercePrimitives.tsx';
import { ApplicationFields, DetailBlock } from './DetailBlock.tsx';
import type { DetailField } from './layouts.ts';

/**
 * The parts that differ between suppliers and the other roles.
 */
interface GateVariant {
  title: string;
  /** What an application without an entity has to add. */
  missing: string;
  /**
   * The label is also the React key, so two pills of one gate must not share it.
   */
  pillsOf: (governance: ServerRecord) => (readonly [label: string, tone: string])[];
  /**
   * Gets the account record alone and adds its rows after the shared ones.
   */
  settlementOf: (account: ServerRecord) => DetailField[];
  /**
   * Shown until the entity is ready for role approval.
   */
  noteUntilReady: string;
}

const SUPPLIER_GATE: GateVariant = {
  title: '经营主体与经办关系门禁',
  missing: '经营主体与经办关系资料',
  // Fixed texts that ignore the governance record, because the supplier's payment onboarding
  // starts after admission.
  pillsOf: () => [
    ['已进入平台准入审核', 'blue'],
    ['易宝入网在平台准入后发起', 'blue'],
  ],
  settlementOf: () => [
    ['易宝入网交接', '平台准入通过后，由Quenlo按正式进件要求发起；供应商完成易宝侧真实性核验与签约', 'full'],
    ['交易开通标准', '仅以易宝回执为 ACTIVE／COMPLETED 时为准', 'full'],
  ],
  noteUntilReady:
    '总部按本申请中的营业执照、申请人实名认证、申请人与主体关系及必要授权证明完成平台准入审核；易宝真实性核验与签约在平台准入通过后继续办理，只决定真实交易能力。',
};

const CREATOR_GATE: GateVariant = {
  title: '经营主体、授权关系与结算门禁',
  missing: '经营主体与支付宝账户资料',
  // The two flags are judged apart, so an entity can be ready for the role and still not for
  // settlement. A value other than true counts as not ready.
  pillsOf: ({ readyForRoleApproval, readyForSettlement }) => [
    readyForRoleApproval === true ? ['可审核身份', 'green'] : ['主体核验未完成', 'gold'],
    readyForSettlement === true ? ['可进入结算', 'green'] : ['结算账户未就绪', 'red'],
  ],
  // An account without any state reads "MISSING · PENDING".
  settlementOf: ({ accountNoMasked, status, verificationStatus }) => [
    ['支付宝账号', accountNoMasked || '未登记'],
    ['支付宝账户核验', `${textOf(status) || 'MISSING'} · ${textOf(verificationStatus) || 'PENDING'}`],
  ],
  noteUntilReady: '总部审核只能查看状态，不能用“通过身份审核”替代电子营业执照、等强度例外认证或授权关系核验。',
};

/**
 * SUPPLIER has its own gate; any other role, unknown ones included, gets the creator's.
 */
const gateOf = (targetRole: string) => (targetRole === 'SUPPLIER' ? SUPPLIER_GATE : CREATOR_GATE);

export function gateFields(governance: ServerRecord, targetRole: string): DetailField[] {
  // Supplies the method when the governance record names none, and is the one source of the
  // provider and status rows.
  const latest = recordOf(governance.latestVerification);
  const relationship = operatingEntityRelationshipLabel(governance.relationshipType);
  // Missing states are spelled out as PENDING or as not yet started, so that they do not read like
  // a field the applicant left blank.
  return [
    ['法定名称', governance.legalName],
    ['主体类型', operatingEntityTypeLabel(governance.entityType)],
    ['统一社会信用代码', governance.registrationNoMasked || '自然人主体不适用'],
    ['申请人与主体关系', `${relationship} · ${textOf(governance.relationshipStatus) || 'PENDING'}`],
    ['主体真实性', governance.verificationStatus],
    ['主体控制权', governance.controlVerificationStatus],
    ['主体存续状态', governance.businessStatus],
    ['核验方式', governance.verificationMethod || latest.method || '尚未完成'],
    ['权威核验机构', latest.provider || '尚未发起'],
    ['权威核验状态', latest.status || 'PENDING'],
    ...gateOf(targetRole).settlementOf(recordOf(governance.account)),
  ];
}

/** How far the applicant's operating entity, their relation to it and its account have been verified. */
export function OperatingEntityGate({
  governance,
  targetRole,
}: {
  /**
   * Null when no entity is bound to the application.
   */
  governance: ServerRecord | null;
  targetRole: string;
}) {
  const gate = gateOf(targetRole);
  if (!governance) {
    return (
      <p className="detail-block is-toned" style={toneStyle('red')}>
        本申请没有绑定经营主体，不能通过身份审核。请申请人补充{gate.missing}。
      </p>
    );
  }
  // The same strict comparison as in approveButtonRule, so a missing flag shows gold together with
  // the note.
  const isReady = governance.readyForRoleApproval === true;
  const pills = gate.pillsOf(governance).map(([label, tone]) => <TonePill key={label} label={label} tone={tone} />);
  return (
    <DetailBlock title={gate.title} tone={isReady ? 'green' : 'gold'} pills={pills}>
      <ApplicationFields fields={gateFields(governance, targetRole)} />
      {!isReady && <p>{gate.noteUntilReady}</p>}
    </DetailBlock>
  );
}
