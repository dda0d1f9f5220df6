/*
 * Shows the supplier where the agreement with the platform stands and offers the step open now:
 * signing, or asking for termination. AgreementSection branches on whether the state was read and
 * whether the public beta runs, then hands that state to the action, the summary panel and,
 * outside the beta, the collapsible text. Nothing is fetched here: the state and the expanded flag
 * come from the parent, and a termination request goes out through the action helper.
 */
import { AgreementTermsBlock } from '#applications/agreements/AgreementTermsBlock.tsx';
import { type OperatingAgreement, operatingAgreementStatusLabel } from '#applications/agreements/operatingAgreement.ts';
import { UnreadNote } from '#supplier/console/CardSection.tsx';
import { supplierStatusTone } from '#supplier/console/supplierStatusTone.ts';
import { ActionButton, action, reason } from '#ui/console/actions.tsx';
import { ConsoleSection, TonePill } from '#ui/console/CommercePrimitives.tsx';
import { ConsoleGrid } from '#ui/console/ConsoleCard.tsx';
import { ConsoleButton, ConsoleRow } from '#ui/console/ConsoleControls.tsx';
import { ConsoleNotice } from '#ui/console/ConsoleNotice.tsx';
import { ConsoleNote, ConsoleValueCard } from '#ui/console/ConsolePanels.tsx';
import { formatDateTime } from '#ui/dateTime.ts';
import { AgreementCenterLink } from './BlockedEntry.tsx';
import { requestAgreementTermination, type SupplierAgreementState } from './supplierAgreement.ts';

/**
 * The second argument of reason is a full proposed text, so the supplier can edit a sentence
 * instead of starting from nothing.
 */
const handleTerminateAgreementRequest = action({
  ask: reason('请输入解除供应商协议原因', '因阶段调整，申请结束当前平台供给合作，并保留历史订单、售后与结算留档。'),
  // Only the entered reason is posted. The state handed over by the button is ignored, as the
  // endpoint takes no agreement id.
  send: (_: SupplierAgreementState, text) => requestAgreementTermination(text),
  // A constant, so the request counts as the same one even after the state has been read anew into
  // another object.
  key: () => 'agreement',
  subject: () => '解除供应商协议',
  success: '供应商协议解除申请已提交，等待平台确认',
  failure: '提交供应商协议解除申请失败',
});

interface AgreementSectionProps {
  /** Missing where it could not be read. */
  state: SupplierAgreementState | undefined;
  /**
   * Held by the parent: the button reports a press through onToggle, and the text opens or closes
   * once the new value comes back as a prop.
   */
  isExpanded: boolean;
  onToggle: () => void;
}

export function AgreementSection({ state, isExpanded, onToggle }: AgreementSectionProps) {
  // Undefined where the state was not read, which picks the ordinary titles. The conditions below
  // test the state as well, so an unread agreement shows the heading and the unread note, but
  // neither an action nor the text section.
  const isBeta = state?.publicBetaMode;
  return (
    <>
      <ConsoleSection
        title={isBeta ? '公测合作文件' : '平台协议'}
        subtitle={
          isBeta
            ? '当前只展示合作口径，不形成已签署或已生效事实；正式签署将在公测结束并启用签署流程后另行完成。'
            : '先签署供应商与平台协议，再进入商品草稿、审核与订单履约。'
        }
        action={state && <AgreementAction state={state} />}
      >
        <div className="desk-stack">
          {state ? <AgreementStatePanel state={state} /> : <UnreadNote />}
          {isBeta && (
            <ConsoleNotice>
              公测邀请资格只用于产品录入与审核测试，不等于协议已经签署，也不开放真实订单、支付和结算。合作文件 v1.1
              将作为未来正式签署文本；届时需要经营主体重新明确确认。
            </ConsoleNotice>
          )}
        </div>
      </ConsoleSection>
      {state && !isBeta && (
        <ConsoleSection
          title="协议正文与服务边界"
          subtitle="供应商与平台的关系以平台协议为准。前台经营入口不会直接接触底价，也不会直接和供应商结算。"
          action={
            <ConsoleButton aria-expanded={isExpanded} onClick={onToggle}>
              {isExpanded ? '收起协议' : '展开协议'}
            </ConsoleButton>
          }
        >
          {isExpanded ? (
            <AgreementText state={state} />
          ) : (
            <ConsoleNote>协议已生效或已收起。需要时可再次展开查看正文、服务边界与版本信息。</ConsoleNote>
          )}
        </ConsoleSection>
      )}
    </>
  );
}

function AgreementAction({ state }: { state: SupplierAgreementState }) {
  // Signing comes first: with both flags set, the link is shown and the termination button is not.
  // A TERMINATED agreement changes only the link's wording, not where it leads.
  if (state.canSign) {
    return (
      <AgreementCenterLink focus="&focusAgreement=A08_SUPPLIER_COOP">
        {state.agreement?.status === 'TERMINATED' ? '重新签署协议' : '签署协议'}
      </AgreementCenterLink>
    );
  }
  // With neither flag set the section header stays without an action.
  if (!state.canRequestTermination) return null;
  return (
    <ActionButton action={handleTerminateAgreementRequest} on={state} tone="red">
      申请解除协议
    </ActionButton>
  );
}

function AgreementStatePanel({ state: { profile, agreement, publicBetaMode } }: { state: SupplierAgreementState }) {
  // During the beta the three texts are fixed whatever the agreement holds, so no number or
  // version can suggest that something was signed. Outside it, a missing agreement gives 待签署后生成
  // and 版本：--. An empty number or version is treated like a missing one, because || catches the
  // empty string too.
  const texts = publicBetaMode
    ? {
        status: '协议状态：公测文件预览，待正式签署',
        number: '公测期不生成协议编号',
        version: '正式启用时生成签署版本',
      }
    : {
        status: `签约状态：${operatingAgreementStatusLabel(agreement?.status)}`,
        number: agreement?.agreementNo || '待签署后生成',
        version: `版本：${agreement?.version || '--'}`,
      };
  return (
    <ConsoleGrid minWidth={240} stretch>
      <ConsoleValueCard label="主体" value={profile.companyName || '未建档'} note={profile.businessCode || '--'} />
      <ConsoleValueCard label="合规状态" note={texts.status}>
        <TonePill label={profile.complianceStatus || '未提交'} tone={supplierStatusTone(profile.complianceStatus)} />
        {agreement?.adminNotes && <p className="desk-remark">总部备注：{agreement.adminNotes}</p>}
      </ConsoleValueCard>
      <ConsoleValueCard label="协议编号" value={texts.number} note={texts.version} />
    </ConsoleGrid>
  );
}

/**
 * The labels double as React keys, so they must stay distinct.
 */
const SERVICE_MODULES = ['售前咨询', '物流履约', '售后处理', '退换货'];

/**
 * Built anew for an agreement because the REJECTED text quotes its notes, with a general hint
 * where they are empty. The keys are raw status codes, and a status without an entry, such as
 * ACTIVE, simply has no note.
 */
function statusNotes({ adminNotes }: OperatingAgreement): Record<string, [tone: string, text: string]> {
  return {
    PENDING_REVIEW: ['gold', '协议已提交，等待总部确认。确认前会隐藏签署按钮，并保留“等待确认”状态提示。'],
    TERMINATION_PENDING_REVIEW: ['gold', '协议解除申请已提交，等待平台确认；确认前会保留当前协议留档与历史履约记录。'],
    REJECTED: ['red', `协议待修正：${adminNotes || '请根据总部意见修正后重新提交。'}`],
    TERMINATED: ['red', '当前协议已解除。如需继续合作，可重新提交供应商平台协议。'],
  };
}

/**
 * Works without an agreement as well: the title falls back to a general one, the empty section
 * list leaves the block with its emptyText, the version reads V1 and the number a dash. Profile
 * data comes separately, so the contact phone can show even then.
 */
function AgreementText({ state: { agreement, profile } }: { state: SupplierAgreementState }) {
  // Null without an agreement and undefined for a status that has no entry; either way the notice
  // at the end is left out.
  const statusNote = agreement && statusNotes(agreement)[agreement.status];
  return (
    <div className="desk-agreement-text">
      <AgreementTermsBlock
        title={agreement?.terms.title || '供应商合作协议'}
        displaySections={agreement?.terms.displaySections ?? []}
        emptyText="当前协议正文仍在整理中，请稍后再试。"
      />
      <div className="desk-stack">
        <ConsoleValueCard label="当前协议版本">
          <strong className="desk-figure">V{agreement?.version || 1}</strong>
          <p>协议编号：{agreement?.agreementNo || '--'}</p>
          <p>签署时间：{formatDateTime(agreement?.signedAt)}</p>
          <p>审核时间：{formatDateTime(agreement?.reviewedAt)}</p>
        </ConsoleValueCard>
        <ConsoleValueCard label="服务模块">
          <div className="desk-stack">
            <ConsoleRow>
              {SERVICE_MODULES.map((label) => (
                <TonePill key={label} label={label} tone="gold" />
              ))}
            </ConsoleRow>
            <div>
              <p>以上为服务责任范围标签，实际处理入口在下方“服务工单”和“售后与退换货”。</p>
              <p>联系方式：{profile.contactPhone || '--'}</p>
              <p>协议状态：{operatingAgreementStatusLabel(agreement?.status)}</p>
            </div>
            {statusNote && <ConsoleNotice tone={statusNote[0]}>{statusNote[1]}</ConsoleNotice>}
          </div>
        </ConsoleValueCard>
      </div>
    </div>
  );
}
