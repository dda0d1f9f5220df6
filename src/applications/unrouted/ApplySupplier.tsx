/*
 * Renders the short supplier application and sends it. Stored values, changes and submission go
 * through the shared form hook, set up by the definition in `earlierSupplierApplication.ts`, which
 * also checks the values and shapes the payload. A held role or a standing application locks the
 * fields, the label of the submit button and the submission alike. Agreement confirmation runs
 * beside the form and has to yield acknowledgements before anything is sent.
 */
import { AgreementConfirmationPanel } from '#applications/frame/AgreementConfirmationPanel.tsx';
import { ApplicationMaterialList, type MaterialList } from '#applications/frame/ApplicationMaterialList.tsx';
import { ApplicationPage, ApplicationSection } from '#applications/frame/ApplicationPage.tsx';
import { TerritoryFields } from '#applications/frame/TerritoryFields.tsx';
import { useAgreementConfirmation } from '#applications/frame/useAgreementConfirmation.ts';
import { useApplicantKey, useApplicationForm } from '#applications/frame/useApplicationForm.ts';
import { isApplicationStanding } from '#applications/record/roleApplication.ts';
import { supplierBusinessCode } from '#applications/supplier/supplierBusinessCode.ts';
import { AGREEMENT_CODES } from '#core/agreements/agreementCodes.ts';
import { firstText, recordOf } from '#core/serverValues.ts';
import { userRoleCodes } from '#core/session/roles.ts';
import { MERCHANT_PAYEE_ROLES } from '#core/suppliers/payeeAudience.ts';
import { ChoicesField, FieldGrid, TextField } from '#ui/form/fields.tsx';
import './applySupplier.css';
import {
  EARLIER_SUPPLIER_FORM,
  EARLIER_SUPPLIER_SCOPES,
  findingsOf,
  payloadOf,
  supplierApplicationBanner,
} from './earlierSupplierApplication.ts';

/**
 * The scope code becomes the stored value, and the detail is shown as help text.
 */
const SCOPE_OPTIONS = EARLIER_SUPPLIER_SCOPES.map(({ code, label, detail }) => ({ value: code, label, help: detail }));

const PROOFS: MaterialList<'complianceDocs'> = {
  path: 'complianceDocs',
  label: '合规证明',
  accept: 'image/*',
  cap: 3,
  // The 3 is written out in both texts here, apart from `cap`, so a new limit has to be changed in
  // all of them. With two pictures the text reads 2/3.
  chooseText: (count) => (count > 0 ? `已添加 ${count}/3 份合规证明` : '上传合规证明（最多 3 份）'),
  emptyText: '尚未添加合规证明',
};

/**
 * The key ties the form's state to the applicant: when it changes, React mounts a new form, and
 * nothing typed under the former key stays in component state.
 */
export function ApplySupplier() {
  return (
    <div className="earlier-supplier" data-web-tone="dark">
      <EarlierSupplierForm key={useApplicantKey()} />
    </div>
  );
}

function EarlierSupplierForm() {
  const form = useApplicationForm(EARLIER_SUPPLIER_FORM);
  const { user, values, change, application, isReading, isSubmitting } = form;
  // Held back until there is a user.
  const agreements = useAgreementConfirmation([AGREEMENT_CODES.SUPPLIER_PLATFORM], form, { enabled: user !== null });
  const profile = recordOf(user?.supplierProfile);
  // One matching role is enough, and the list covers more than suppliers: a host also counts as
  // holding the role.
  const isRoleHeld = userRoleCodes(user).some((role) => MERCHANT_PAYEE_ROLES.includes(role));
  const isLocked = isRoleHeld || isApplicationStanding(application);
  // A code on file is shown just while the form is locked, the application's own before the
  // profile's. After a rejection the form is open again and the code is worked out anew, since the
  // territory may change.
  const givenCode = isLocked ? firstText(application?.materials.businessCode, profile.businessCode) : null;
  // Follows the chosen territory as the user edits. In the test, territory 530700 gives
  // BRISEL-SUP-530700-USERAPPL. Without a user, an empty id goes in.
  const businessCode = givenCode ?? supplierBusinessCode(user?.id ?? '', values.territoryCode);

  // The order matters: login first, then the lock, then the values, and the agreement last. A user
  // with gaps in the form hears of those before being sent to the agreement.
  async function submitEarlierSupplierApplication() {
    if (!form.ensureLoggedIn()) return;
    if (isLocked) return form.tell('这份在地供给申请已在平台审核中，请等待结果回传。');
    // Takes the first finding alone, so the order of the list in `findingsOf` decides which gap
    // the user is told about.
    const [finding] = findingsOf(values);
    if (finding) return form.tellFinding(finding);
    if (!agreements.acks)
      return form.tellFinding({ path: agreements.openField, message: '请先完成供应商合作协议的阅读确认' });
    await form.submit(payloadOf(values, businessCode, agreements.acks), '申请已提交，请等待审核。');
  }

  // The passing states come first: while sending or reading, the label says so whatever the
  // application's status. A rejected application that doesn't lock the form gets the wording for
  // sending again.
  function submitLabel() {
    if (isSubmitting) return '提交中...';
    if (isReading) return '正在读取申请状态...';
    if (isLocked) return '当前申请处理中';
    return application?.status === 'REJECTED' ? '重新提交申请' : '提交申请';
  }

  // Builds the props shared by the inputs for one path. The type parameter ties the value and its
  // change handler to that path, so a text field can't be given a list.
  const field = <Path extends keyof typeof values>(path: Path) => ({
    path,
    value: values[path],
    required: true,
    disabled: isLocked,
    // Hands over a patch with this one key, not the whole set of values.
    onChange: (value: Readonly<(typeof values)[Path]>) => change({ [path]: value }),
  });

  return (
    <ApplicationPage
      form={form}
      title="申请供应商"
      heading="填写供应商申请资料"
      intro="填写主体、地区和合规资料。审核通过后开通供应商身份。"
      banner={supplierApplicationBanner(isRoleHeld, application, profile.complianceStatus)}
      isLocked={isLocked}
      submitLabel={submitLabel()}
      onSubmit={submitEarlierSupplierApplication}
    >
      <ApplicationSection title="主体资料">
        <FieldGrid>
          <TextField {...field('companyName')} wide label="主体名称" placeholder="例如：呼伦贝尔林线手作社" />
          <TextField
            disabled
            label="平台统一编码"
            placeholder="提交后由平台自动生成"
            help="该编码由平台自动生成，无需手动填写。"
            value={businessCode}
          />
          <TextField {...field('contactPhone')} type="tel" label="联系电话" placeholder="请输入联系电话" />
        </FieldGrid>
      </ApplicationSection>

      <ApplicationSection
        title="经营类目"
        hint="身份统一为供应商；这里选择实际经营类目，可多选。后续按类目分别提交适用资质。"
      >
        <ChoicesField {...field('requestedBusinessScopes')} hidesLabel label="经营类目" options={SCOPE_OPTIONS} />
      </ApplicationSection>

      <ApplicationSection title="地域与合规">
        <TerritoryFields
          values={values}
          onChange={change}
          hint="所属地区需要从标准地区目录中选择。"
          disabled={isLocked || isReading}
        />
        <ApplicationMaterialList list={PROOFS} values={values} onChange={change} disabled={isLocked} />
      </ApplicationSection>

      <AgreementConfirmationPanel
        agreements={agreements}
        title="申请与协议签署"
        hint="提交供应商申请时，由本人或有效代表同步签署供应商平台合作协议；平台仍会独立审核主体与资质。"
        disabled={isLocked}
      />
    </ApplicationPage>
  );
}
