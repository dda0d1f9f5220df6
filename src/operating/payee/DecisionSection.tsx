/*
 * Lets the user choose for each open role whether to bind it to an entity, put it off or ask for
 * its retirement, and sends all choices at once. The choices live in the payee object, which also
 * tells whether the form may be sent; the parts below the role rows appear as the choices call for
 * them. When the submission is combined, the card fields join the same form, so entity, roles and
 * card go out with one button.
 */
import { YeepayOperatingEntityFields } from '#applications/entity/YeepayOperatingEntityFields.tsx';
import { CheckField } from '#ui/form/fields.tsx';
import { PayeeForm } from './PayeeForm.tsx';
import { PayoutCardFields, type PayoutTexts } from './PayoutCardFields.tsx';
import { payeeRoleLabel, payeeRoleLabels } from './payeeRequirement.ts';
import type { Payee } from './usePayee.ts';

/**
 * Kept as const, so that the codes stay literal types when they are handed to setRoleDecision. The
 * order here is the order of the buttons.
 */
const DECISIONS = [
  ['BIND', '保留并绑定本次主体'],
  ['DEFER', '稍后用另一主体办理'],
  ['RETIRE', '申请停用此身份'],
] as const;

/**
 * Wording for an entity of type PERSONAL, who fills in the card on this page. Any other type gets
 * REGISTERED_CONTENT, which speaks of signing and verifying the account in person instead. The
 * choice is made at each render, so the text follows a change of type.
 */
const PERSONAL_CONTENT = {
  onboardingSectionIntro:
    '自然人在本页把主体关系和本人借记卡收款资料一次填完。资料先加密保存，总部审核通过前不提交易宝。',
  confirmationText: '我确认一次提交经营主体关系及下方本人借记卡收款资料；总部审核通过后由平台提交易宝。',
};

const REGISTERED_CONTENT = {
  onboardingSectionIntro: '本页先登记主体与身份关系；登记主体按页面实时指引由本人完成易宝签约和收款账户验证。',
  confirmationText: '我确认按页面实时指引由本人完成易宝签约和收款账户验证，并妥善保护验证码、密码等账户控制凭证。',
};

/**
 * The order of the cases matters. Being busy hides everything else, and a combined submission
 * keeps its own label even if a role is retired along with it. After that, one bound and one
 * retired role give the label that names both, while a retired role alone gives the plain
 * retirement label.
 */
function submitLabelOf({ isBusy, isCombined, choices: { roles, retireRoles } }: Payee): string {
  if (isBusy) return '正在加密并提交…';
  if (isCombined) return '一次提交主体、身份关系与收款资料';
  if (retireRoles.length === 0) return '提交总部审核';
  return roles.length > 0 ? '提交主体资料与身份停用申请' : '提交身份停用申请';
}

export function DecisionSection({ payee, texts }: { payee: Payee; texts: PayoutTexts }) {
  // The entity picker shows while choices.roles has entries and is keyed by pickerGeneration: a
  // new value there mounts it afresh and discards its inner state. Card gaps are passed on just
  // for a combined submission, as otherwise the fields they name are not on the page. The
  // retirement checkbox appears with the first role to retire and names the roles it covers, so
  // the consent matches the current choice.
  const { choices, entityChoice, isCombined, isBusy } = payee;
  return (
    <section className="paper-card payee-section">
      <h2 className="paper-heading">处理尚未提交的经营身份</h2>
      <p className="payee-quiet">
        每个身份必须明确选择：绑定到本次经营主体、稍后用另一个主体办理，或申请停用。只有“申请停用”才表示不再保留该身份；不再用点亮或点灭推断停用意图。
      </p>
      <PayeeForm
        label={submitLabelOf(payee)}
        isBusy={isBusy}
        isReady={payee.canSubmitDecisions}
        gaps={isCombined ? payee.cardGaps : []}
        onSubmit={payee.submitDecisions}
      >
        <div className="payee-box">
          <h3>逐项确认本次处理方式 *</h3>
          {payee.requirement.actionableRoles.map((role) => (
            <RoleRow key={role} role={role} payee={payee} />
          ))}
          <p className="payee-quiet">
            “稍后办理”不会停用身份，因此该项目会继续显示；“申请停用”需总部审核，生效后只停止未来经营权限和分润，历史民宿及业务记录继续保留。
          </p>
        </div>
        {choices.roles.length > 0 && (
          <div className="payee-box">
            <YeepayOperatingEntityFields
              key={payee.pickerGeneration}
              value={entityChoice}
              onChange={payee.setEntityChoice}
              disabled={isBusy}
              onExistingAccountChange={payee.setEntitiesChecked}
              defaultEntityType="PERSONAL"
              verifiedRealName={payee.verifiedRealName}
              onboardingContent={entityChoice.entityType === 'PERSONAL' ? PERSONAL_CONTENT : REGISTERED_CONTENT}
            />
          </div>
        )}
        {isCombined && (
          <div className="payee-box">
            <h3>同一次提交：本人借记卡收款资料</h3>
            <PayoutCardFields
              form={payee.card}
              onChange={payee.setCard}
              texts={texts}
              accountName={payee.entityName}
              refusal={payee.payout.profile?.failureReason}
            />
          </div>
        )}
        {choices.retireRoles.length > 0 && (
          <CheckField
            label={`我确认申请停用 ${payeeRoleLabels(choices.retireRoles)}。停用经总部批准后生效，只撤销未来经营权限和未来分润；既有民宿、订单、协议、履约、售后及结算记录继续保留。`}
            value={choices.retirementConfirmed}
            onChange={choices.confirmRetirement}
          />
        )}
      </PayeeForm>
    </section>
  );
}

function RoleRow({ role, payee: { requirement, choices } }: { role: string; payee: Payee }) {
  // Retirement is offered just for a role that is already active; a role that is not gets two
  // buttons instead of three. The pressed state is read back from the choices, so the row holds no
  // state of its own.
  const offered = DECISIONS.filter(([decision]) => decision !== 'RETIRE' || requirement.activeRoles.includes(role));
  return (
    <fieldset className="payee-role">
      <legend>{payeeRoleLabel(role)}</legend>
      {offered.map(([decision, label]) => (
        <button
          key={decision}
          type="button"
          className={decision === 'RETIRE' ? 'paper-choice is-danger' : 'paper-choice'}
          aria-pressed={choices.decisionOf(role) === decision}
          onClick={() => choices.setRoleDecision(role, decision)}
        >
          {label}
        </button>
      ))}
    </fieldset>
  );
}
