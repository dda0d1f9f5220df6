/*
 * Lays out the open application from the applicant's details down to the agreements, with every
 * value held by the page state passed in. Plain fields write through `form.change`, while the name
 * and the operating entity go through `changeSettlement`. The qualification form hands over
 * functions that are applied to the latest values, since a recognition may finish long after the
 * render that started it. The helpers at the end decide when the scopes are frozen, what hint goes
 * with them, and how they are picked.
 */
import { Check } from 'lucide-react';
import { YeepayOperatingEntityFields } from '#applications/entity/YeepayOperatingEntityFields.tsx';
import { AgreementConfirmationPanel } from '#applications/frame/AgreementConfirmationPanel.tsx';
import { ApplicationSection } from '#applications/frame/ApplicationPage.tsx';
import { TerritoryFields } from '#applications/frame/TerritoryFields.tsx';
import { SCOPES_FIELD } from '#applications/supplier/qualifications/qualificationChecks.ts';
import { businessCodeOf, intakeInForce, type SupplierCase } from '#applications/supplier/supplierApplication.ts';
import { creditCodeOnFile, type SupplierFile, scopesOnFile } from '#applications/supplier/supplierFile.ts';
import { isLegalNameLocked, withIntake, withLicenceFacts } from '#applications/supplier/supplierValues.ts';
import type { SupplierApplicationState } from '#applications/supplier/useSupplierApplication.ts';
import { BUSINESS_SCOPES } from '#core/suppliers/businessScopes.ts';
import { FieldGrid, TextField } from '#ui/form/fields.tsx';
import { errorAt } from '#ui/form/findings.ts';
import { QualificationFormPlace } from './QualificationFormPlace.tsx';
import './supplierSections.css';

/**
 * `PERSONAL` isn't offered here, yet the name field keeps a wording for it in case the values
 * carry that type.
 */
const BUSINESS_KINDS = ['INDIVIDUAL_BUSINESS', 'ENTERPRISE'] as const;

/** The form while it is open. */
export function SupplierSections({ page }: { page: SupplierApplicationState }) {
  const { form, supplier, agreements } = page;
  const { values, user, file, standing, content } = supplier;
  // The name field shows `values.companyName` but writes `legalName` in here, so typing a name
  // takes the same way as a change in the operating entity's fields.
  const settlement = values.operatingEntitySettlement;
  const isPerson = settlement.entityType === 'PERSONAL';
  // Stays empty until the preflight is shown, so a form that was just opened isn't full of error
  // messages.
  const findings = page.isPreflightShown ? page.outstanding : [];
  // Worked out anew at each render: in a supplement round the choice freezes as soon as it matches
  // the file. In a first application it stays open even if it matches.
  const areScopesFixed = standing.isSupplementRound && areScopesOnFile(values.requestedBusinessScopes, file);
  // What is typed on the way to the platform would be lost when the page locks.
  const disabled = form.isSubmitting;

  // The scopes and the territory are also shut while `form.isReading`; the name and the phone
  // number wait only for a submission. The platform code is derived by `businessCodeOf` and has no
  // way to be edited.
  return (
    <>
      <ApplicationSection title="主体资料">
        <FieldGrid>
          <TextField
            path="companyName"
            wide
            required
            label={isPerson ? '自然人姓名' : '经营主体法定名称'}
            placeholder={isPerson ? '与平台实名认证姓名一致' : '填写电子营业执照上的法定名称'}
            readOnly={isLegalNameLocked(settlement)}
            disabled={disabled}
            error={errorAt(findings, 'companyName')}
            value={values.companyName}
            onChange={(legalName) => page.changeSettlement({ ...settlement, legalName })}
          />
          <TextField
            path="contactPhone"
            type="tel"
            required
            label="联系电话"
            placeholder="填写审核与经营联系号码"
            disabled={disabled}
            error={errorAt(findings, 'contactPhone')}
            value={values.contactPhone}
            onChange={(contactPhone) => form.change({ contactPhone })}
          />
          <TextField label="平台统一编码" readOnly value={businessCodeOf(supplier)} />
        </FieldGrid>
      </ApplicationSection>

      <ApplicationSection title="选择实际经营类目 *" hint={scopesHintOf(supplier, areScopesFixed)}>
        <ScopeChoices
          chosen={values.requestedBusinessScopes}
          disabled={disabled || form.isReading || areScopesFixed}
          onChange={(requestedBusinessScopes) => form.change({ requestedBusinessScopes })}
        />
      </ApplicationSection>

      <ApplicationSection title="经营地域 *">
        <TerritoryFields
          values={values}
          onChange={form.change}
          hint="从标准地区目录中选择实际经营所在地。"
          disabled={disabled || form.isReading}
        />
      </ApplicationSection>

      <QualificationFormPlace
        businessScopes={values.requestedBusinessScopes}
        value={intakeInForce(supplier)}
        onChange={(change) => page.change((latest) => withIntake(latest, change(latest.qualificationIntake)))}
        findings={findings}
        disabled={disabled}
        relationshipType={settlement.relationshipType}
        onboardingContent={content}
        // A guess made now would stand in the way of the address on file.
        territory={user && !file ? undefined : values}
        onBusinessLicenseFacts={(reading) => page.change((latest) => withLicenceFacts(latest, reading))}
      />

      <ApplicationSection>
        <YeepayOperatingEntityFields
          value={settlement}
          onChange={page.changeSettlement}
          disabled={disabled}
          onExistingAccountChange={page.form.setEntitiesRead}
          defaultEntityType="ENTERPRISE"
          allowedEntityTypes={BUSINESS_KINDS}
          verifiedRealName={user?.realName}
          onboardingContent={content}
          preferExistingEntity={standing.isSupplementRound}
          preferredRegistrationNo={file && creditCodeOnFile(file)}
          preferredEntityId={file?.application?.operatingEntityId ?? ''}
          // Headquarters goes by the papers that come with the form.
          approvalNeedsVerification={false}
          keepsNameAndCode
        />
      </ApplicationSection>

      <AgreementConfirmationPanel
        agreements={agreements}
        title="申请协议与阅读确认"
        hint={
          standing.isExisting
            ? '系统直接沿用已真实签署的当前版本，不重复制造签署记录。尚未开放签署的公测定稿只记录阅读，不构成签署或生效。'
            : '正式启用的协议将以当前版本签署；尚未开放签署的公测定稿只记录阅读。平台仍会独立审核主体身份和每一项资质。'
        }
        eyebrow="协议内容"
        tone="platform"
        disabled={disabled}
      />
    </>
  );
}

/** Others come from a draft, or were chosen before the file could be read: frozen, they could never be put right. */
function areScopesOnFile(chosen: readonly string[], file?: SupplierFile): boolean {
  const held = file ? scopesOnFile(file) : [];
  // The order doesn't matter: with A and B on file, a choice of B and A matches, while A alone or
  // A, B and C fail on the length. A missing file or one without scopes gives false, or else an
  // empty choice would be frozen.
  return held.length > 0 && held.length === chosen.length && held.every((scope) => chosen.includes(scope));
}

function scopesHintOf({ user, file }: SupplierCase, areScopesFixed: boolean): string {
  // Comes first because the other hints ask the user to choose, which frozen scopes don't allow.
  if (areScopesFixed) return '已按现有经营档案识别类目；本次只补缺项，不改变既有经营范围。';
  // Among files, only an approved one without scopes leads to the hint that nothing can be reused.
  // With no file, `user` decides: for a known user the file may not have been read yet, so the
  // hint makes no statement about it.
  const mayHaveScopes = file ? !file.approved || scopesOnFile(file).length > 0 : user;
  return mayHaveScopes
    ? '请按实际业务选择；可多选，选中后下方立即列出对应材料。'
    : '当前档案没有可复用的经营类目，请按实际业务选择；可多选，选中后下方立即列出对应材料。';
}

interface ScopeChoicesProps {
  chosen: readonly string[];
  disabled: boolean;
  onChange: (chosen: string[]) => void;
}

/**
 * Keeps no choice of its own: each click hands the parent a whole new list and leaves `chosen`
 * unaltered. With A and B chosen, a click on A gives B; another click on A gives B, A, so the
 * order follows the clicks.
 */
function ScopeChoices({ chosen, disabled, onChange }: ScopeChoicesProps) {
  // The choices are buttons without an input of their own, so `data-field` on the group carries
  // the name for findings about the scopes.
  return (
    <div className="scope-choices" data-field={SCOPES_FIELD}>
      {BUSINESS_SCOPES.map(({ code, label, detail }) => {
        const isChosen = chosen.includes(code);
        return (
          <button
            key={code}
            type="button"
            className="paper-choice"
            aria-pressed={isChosen}
            disabled={disabled}
            onClick={() => onChange(isChosen ? chosen.filter((other) => other !== code) : [...chosen, code])}
          >
            <strong>{label}</strong>
            <small>{detail}</small>
            {isChosen && <Check size={18} aria-hidden />}
          </button>
        );
      })}
    </div>
  );
}
