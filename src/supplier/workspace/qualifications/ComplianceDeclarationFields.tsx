/*
 * Draws the online declaration: contacts, one pair of fields for each conditional question of the
 * category, the continuing obligations and a final confirmation. The questions and obligations
 * come from catalogue tables keyed by category. Every field is a path into the one governanceScope
 * object of the form, and every edit goes back through the working copy's change.
 */
import {
  CONDITIONAL_QUALIFICATION_QUESTIONS,
  CONTINUING_OBLIGATIONS_BY_CATEGORY,
} from '#catalogue/published/governance/declaration.ts';
import type { WorkingCopy } from '#supplier/workspace/useWorkingCopy.ts';
import { type Field, FieldTable } from '#ui/form/FieldTable.tsx';
import type { GovernanceScope, QualificationForm } from './supplierQualification.ts';

type ScopeField = Field<GovernanceScope>;

const CONTACT_FIELDS: ScopeField[] = [
  { path: 'actualOperatingAddress', label: '实际经营地址' },
  { path: 'responsibleContact', label: '经营负责人及联系方式' },
  { path: 'complaintContact', label: '投诉联系人及联系方式' },
];

const EMERGENCY_FIELD: ScopeField = { path: 'emergencyContact', label: '应急联系人及联系方式' };

const DECISIONS = [
  { value: '', label: '请选择' },
  { value: 'APPLICABLE', label: '适用，另行上传材料' },
  { value: 'NOT_APPLICABLE', label: '不适用' },
  { value: 'COVERED_BY_PRIMARY_BASIS', label: '已被主经营依据覆盖' },
];

/**
 * The question's code becomes part of the path, so each question has its own decision and reason.
 * The placeholder follows the decision stored under that code; a question without an entry yet
 * gets the wording for the other decisions.
 */
const questionFields = (code: string, { applicableMaterials }: GovernanceScope): ScopeField[] => [
  { path: `applicableMaterials.${code}.decision`, label: '适用性', kind: 'select', options: DECISIONS },
  {
    path: `applicableMaterials.${code}.reason`,
    label: '事实说明',
    placeholder:
      applicableMaterials[code]?.decision === 'APPLICABLE' ? '可写材料名称或属地要求' : '不适用／已覆盖时必填',
  },
];

const CONFIRMATION_FIELD: ScopeField = {
  path: 'informationConfirmed',
  kind: 'check',
  label:
    '我确认上述经营主体、地址、联系人和适用性判断真实有效，并承诺发生变化后及时更新。这是平台在线声明，不是外部许可证。',
};

/** Made online, in place of a document. The platform checks it; nothing here does. */
export function ComplianceDeclarationFields({
  values: { categoryCode, governanceScope },
  change,
}: WorkingCopy<QualificationForm>) {
  // A category without obligations gets an empty table here, and one without questions draws no
  // fieldsets below.
  const obligations = CONTINUING_OBLIGATIONS_BY_CATEGORY[categoryCode] ?? [];
  // The edit is applied to the scope that change hands over, not to the one of this render, so
  // that two edits in quick succession don't undo each other.
  const table = (fields: ScopeField[]) => (
    <FieldTable
      fields={fields}
      values={governanceScope}
      onChange={(changed) => change((form) => ({ governanceScope: changed(form.governanceScope) }))}
    />
  );
  return (
    <>
      <div>
        <h4>平台经营合规声明（在线确认）</h4>
        <p className="workspace-note">
          这是平台内部的经营事实确认，不是政府许可证，也不需要另行办理或上传“声明证”。逐项按实际情况判断；只有选择“适用”时，才需要另行上传对应法定材料。
        </p>
      </div>
      {table(categoryCode === 'HABITAT_STAY' ? [...CONTACT_FIELDS, EMERGENCY_FIELD] : CONTACT_FIELDS)}
      {CONDITIONAL_QUALIFICATION_QUESTIONS[categoryCode]?.map(([code, question]) => (
        <fieldset key={code} className="declaration-question" aria-label={question}>
          <b>{question}</b>
          {table(questionFields(code, governanceScope))}
        </fieldset>
      ))}
      <div className="declaration-obligations">
        <h4>持续经营责任</h4>
        {table(obligations.map(([code, label]) => ({ path: `ongoingCommitments.${code}`, label, kind: 'check' })))}
      </div>
      <div className="workspace-box is-gold">{table([CONFIRMATION_FIELD])}</div>
    </>
  );
}
