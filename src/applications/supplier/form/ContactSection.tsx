/*
 * Collects the facts about the business, its contacts and the declarations that are kept once in
 * `commonGovernance` instead of per category. Three field lists are drawn by the same table helper
 * and write back through patchGovernance. An agent also gets a slot for the proof of authority,
 * which is stored in the same record.
 */
import { ApplicationSection } from '#applications/frame/ApplicationPage.tsx';
import { type CommonGovernance, merchantOf, patchGovernance } from '#applications/supplier/qualifications/intake.ts';
import { type Field, FieldTable } from '#ui/form/FieldTable.tsx';
import { CheckField } from '#ui/form/fields.tsx';
import { type IntakeEditing, slotAt } from './intakeEditing.ts';
import { QualificationUploadSlot } from './QualificationUploadSlot.tsx';

/**
 * Paths are tied to the shared record by this type, so a field list can't name something that the
 * record lacks.
 */
type Fields = Field<CommonGovernance>[];

const SUBJECT_FIELDS: Fields = [
  { path: 'legalRepresentativeName', label: '法定代表人／个体经营者姓名', required: true },
  { path: 'registeredAddress', label: '营业执照登记地址', required: true, wide: true },
  {
    path: 'actualOperatingAddress',
    label: '实际经营地址',
    placeholder: '填写可核查的实际经营地址',
    required: true,
    wide: true,
  },
];

/**
 * A function, because the placeholder for the customer service contact depends on whether the
 * platform's own phone line can stand in.
 */
const contactFields = (hasPlatformLine: boolean): Fields => [
  { path: 'responsibleContactName', label: '业务联系人姓名', required: true },
  { path: 'responsibleContactMobile', label: '业务联系人手机号', kind: 'tel', required: true },
  { path: 'responsibleContactEmail', label: '业务联系人邮箱', kind: 'email', required: true },
  {
    path: 'customerServiceContact',
    label: '消费者服务联系方式（选填）',
    placeholder: hasPlatformLine ? '不填写时使用Quenlo平台客服电话' : '易宝要求时再补充',
  },
];

/**
 * The declarations are ordinary fields of the shared record, drawn as check boxes, so their
 * findings and changes take the same way as the text fields.
 */
const DECLARATIONS: Fields = [
  { path: 'informationConfirmed', kind: 'check', label: '我确认本次填写的主体、地址、联系人和所传材料真实、完整。' },
  {
    path: 'yeepayApplicationConsentConfirmed',
    kind: 'check',
    label:
      '我已阅读当前《QuenloTavrin隐私政策》及本页专项告知，同意Quenlo为供应商准入与易宝首次进件加密保存并向易宝提供必要的主体、法人／负责人证件、经营地址、联系人、结算账户、授权与类目材料；易宝官方页面仅由本人完成真实性核验、电子签约和按原始原因补件。Quenlo不得索取短信验证码、网银 UKey、网银登录密码或支付密码。',
  },
];

/** The facts and declarations that all categories share. */
export function ContactSection({ editing, isAgent }: { editing: IntakeEditing; isAgent: boolean }) {
  const { value, onChange, findings, disabled } = editing;
  const { registeredAddress, actualOperatingAddress } = value.commonGovernance;
  // `change` is applied to the record inside the updater and not to the one rendered, so a change
  // builds on the intake as it is at that moment.
  const table = (fields: Fields) => (
    <FieldTable
      fields={fields}
      values={value.commonGovernance}
      findings={findings}
      disabled={disabled}
      onChange={(change) => onChange((intake) => patchGovernance(intake, change(intake.commonGovernance)))}
    />
  );
  // The path names the slot for its findings; the two functions read its pages from an intake and
  // write them back. It is built for everybody but drawn for an agent alone, and never as
  // required.
  const proofSlot = slotAt(
    editing,
    'authorizationDocumentUrls',
    ({ commonGovernance }) => commonGovernance.authorizationDocumentUrls,
    (intake, authorizationDocumentUrls) => patchGovernance(intake, { authorizationDocumentUrls }),
  );
  // The box for equal addresses has no stored value: it is ticked while both texts are the same
  // and not empty. Ticking copies the registered address, unticking empties the actual one. With A
  // in both it is ticked, and typing B as the actual address unticks it. It is disabled without a
  // registered address, since there is nothing to copy.
  return (
    <ApplicationSection
      title="主体与业务联系信息"
      hint="平台已有信息、实名认证和证照识别结果会自动带入；只补空白项，填写一次后所有经营类目共同复用。"
    >
      <div>
        {table(SUBJECT_FIELDS)}
        <CheckField
          label="实际经营地址与营业执照登记地址一致（一键复用）"
          value={registeredAddress !== '' && registeredAddress === actualOperatingAddress}
          disabled={disabled || registeredAddress === ''}
          onChange={(isSame) =>
            onChange((intake) => patchGovernance(intake, { actualOperatingAddress: isSame ? registeredAddress : '' }))
          }
        />
      </div>
      {table(contactFields(merchantOf(value).platformServicePhoneAvailable))}
      {isAgent && (
        <QualificationUploadSlot
          {...proofSlot}
          required={false}
          label="经办授权证明（真实交易前必须完成）"
          help="首次入驻时可以暂缓提交，不影响主体资质审核和易宝入网；但在补交有效授权证明并经平台审核前，不能开放真实下单、结算和分账。法人仍须本人完成易宝官方真实性核验和电子签约。"
        />
      )}
      <div className="declarations">{table(DECLARATIONS)}</div>
    </ApplicationSection>
  );
}
