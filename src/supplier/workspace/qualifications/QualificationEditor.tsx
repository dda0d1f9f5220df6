/*
 * Edits one qualification, either as uploaded documents or as an online declaration, and saves it
 * as a draft. Typed values and files still being read are held together in a sheet from useTyped,
 * which outlasts the component; useWorkingCopy gives the fields their way to change it. A save
 * waits for the files, checks that they belong to one credential, and then goes through createOnce
 * so that a repeated press does not store the same paper twice. Once accepted, the sheet is
 * emptied and the parent is told.
 */
import { qualificationLabel } from '#catalogue/published/governance/qualifications.ts';
import { createOnce } from '#core/data/createOnce.ts';
import { useTyped } from '#core/session/useTyped.ts';
import { WordedError } from '#core/WordedError.ts';
import { Block } from '#supplier/workspace/Block.tsx';
import { type Copied, useWorkingCopy, type WorkingCopy } from '#supplier/workspace/useWorkingCopy.ts';
import { perform } from '#supplier/workspace/workspaceAction.ts';
import { CARRIED_OUT, useActions } from '#ui/console/actions.tsx';
import { ConsoleButton, ConsoleRow } from '#ui/console/ConsoleControls.tsx';
import { FileInputField } from '#ui/files/FileInputField.tsx';
import { FieldTable } from '#ui/form/FieldTable.tsx';
import { CheckField, TextField } from '#ui/form/fields.tsx';
import { ComplianceDeclarationFields } from './ComplianceDeclarationFields.tsx';
import { checkQualificationFiles, DOCUMENT_TYPES } from './checkQualificationFiles.ts';
import {
  isDeclaration,
  isOneCredential,
  isUntouched,
  kindOf,
  loadSupplierQualifications,
  QUALIFICATION,
  type QualificationForm,
  type SupplierQualification,
  saveQualification,
} from './supplierQualification.ts';

const USUAL_LABELS = {
  holder: '证照主体名称',
  number: '证照／备案编号',
  issued: '签发／备案日期（如有）',
  expires: '有效期至（如有）',
  documents: '许可或合规材料',
  help: '每项最多 6 个文件；图片单张最大 5MB，PDF 单份最大 10MB，合计最大 20MB。只进入内部审核，不公开。',
};

/**
 * Only what differs from USUAL_LABELS is listed. The quality guarantee, for instance, has no
 * expires label and so keeps the usual one.
 */
const QUALIFICATION_FIELD_LABELS: Readonly<Partial<Record<string, Partial<typeof USUAL_LABELS>>>> = {
  TRAVEL_AGENCY_LIABILITY_INSURANCE: {
    holder: '投保主体名称',
    number: '保单／保险凭证编号',
    issued: '保险生效日期',
    expires: '保险保障截止日期',
    documents: '当前有效保险凭证',
    help: '上传可核验当前投保主体、保险期间和旅行社责任保险信息的保单或保险凭证。无需上传与核验无关的个人资料。',
  },
  TRAVEL_QUALITY_GUARANTEE_COMPLIANCE: {
    holder: '旅行社主体名称',
    number: '合规凭证编号（如有）',
    issued: '出具／生效日期（如有）',
    documents: '质量保证金合规证明',
    help: '可提交属地依法认可的银行存款证明、银行保函、保险支持的银行保函、保证保险或主管部门可核验材料，择一即可；不强制限定为单一存款证明。',
  },
  SETTLEMENT_BANK_ACCOUNT_PROOF: {
    holder: '结算主体名称',
    number: '银行账户／开户许可证编号（如有）',
    issued: '出具日期（如有）',
    documents: '开户许可证／银行账户证明',
    help: '仅用于平台结算资料留存，不作为旅行经营资质的通过条件。无需上传与结算核验无关的个人资料。',
  },
  CATEGORY_GOVERNANCE_DECLARATION: { holder: '经营主体名称' },
};

/**
 * The later spread wins, and spreading the undefined of an unlisted type adds nothing.
 */
const labelsOf = (form: QualificationForm) => ({
  ...USUAL_LABELS,
  ...QUALIFICATION_FIELD_LABELS[form.qualificationType],
});

const CATEGORY_NOTES: Readonly<Partial<Record<string, string>>> = {
  PERFORMANCE_LIVE:
    '营业执照不能单独完成演出主体核验；还需提交适用的营业性演出许可证或演出场所备案。单场批准材料在演出产品场次中关联。',
  HABITAT_STAY:
    '民宿需提交营业执照，并至少提交一项当地依法适用的住宿经营依据：民宿登记／备案、旅馆业特种行业许可证或属地主管部门认可的其他材料。公共场所卫生、消防和食品经营材料按属地要求及实际经营内容上传，不作全国统一加码。',
};

interface QualificationEditorProps {
  initial: QualificationForm;
  /** As the page last read them; undefined while they are not read. */
  stored: readonly SupplierQualification[] | undefined;
  onSaved: () => void;
}

export function QualificationEditor({ initial, stored, onSaved }: QualificationEditorProps) {
  const runner = useActions();
  const blank: Copied<QualificationForm> = { values: initial, picks: [] };
  // The sheet is filed under the category and type of the form. Files that are still being read
  // count as unsaved even while the values are untouched, since their content has yet to reach the
  // form.
  const [sheet, setSheet, { isSending: isSaving, send, latest }] = useTyped(QUALIFICATION, blank, {
    about: kindOf(initial),
    isUnsaved: ({ values, picks }) => picks.length > 0 || !isUntouched(values),
  });
  const copy = useWorkingCopy(sheet, setSheet, latest);
  const { values: form, change } = copy;
  const note = CATEGORY_NOTES[form.categoryCode];

  // The button checks only the form as it stood at the press. A second page may still be loading
  // then, and its arrival takes back the confirmation, so the check is made again on the completed
  // form, and that form is the one saved.
  async function sendComplete() {
    const complete = await copy.whenComplete();
    // Several files may have arrived since the press.
    if (!isOneCredential(complete)) throw new WordedError('请先确认这些文件属于同一证照。');
    // One that reads otherwise by now is another paper: what is stored can't be changed.
    return createOnce(complete, {
      before: stored,
      load: loadSupplierQualifications,
      // Tells whether a stored paper is the one this save was to make. The kind has to agree as
      // well as the holder: the same holder may have a business licence under two categories, and
      // the first must not pass for the second. A match needs no further write, so update just
      // reports success.
      isMade: (paper) => kindOf(paper) === kindOf(complete) && paper.holderName === complete.holderName,
      create: () => saveQualification(complete),
      update: async () => CARRIED_OUT,
    });
  }

  // The sheet is emptied before the parent hears of the save. Since it outlives the editor, a save
  // that ends after the supplier has left would otherwise leave the stored paper there as if it
  // were still unsaved.
  function saveQualificationDraft() {
    const subject = qualificationLabel(form.categoryCode, form.qualificationType);
    const texts = { success: '经营许可／合规材料草稿已保存', failure: '保存经营许可／合规材料失败' };
    function onAccepted() {
      setSheet(blank);
      onSaved();
    }
    // The outer send marks the sheet as being sent, which disables the whole fieldset; perform
    // reports the outcome through the runner.
    return send(() => perform(runner, { send: sendComplete, subject, onAccepted, ...texts }));
  }

  return (
    <Block title={`当前上传：${qualificationLabel(form.categoryCode, form.qualificationType)}`}>
      <fieldset ref={copy.form} className="workspace-stack" disabled={isSaving}>
        <TextField
          label={labelsOf(form).holder}
          placeholder="须与实际经营主体一致"
          value={form.holderName}
          onChange={(holderName) => change(() => ({ holderName }))}
        />
        {isDeclaration(form) ? <ComplianceDeclarationFields {...copy} /> : <DocumentFields {...copy} />}
        {note && <p className="workspace-box">{note}</p>}
        <ConsoleRow>
          <ConsoleButton
            tone="gold"
            solid
            busy={isSaving}
            disabled={runner.isPending || !isOneCredential(form)}
            onClick={saveQualificationDraft}
          >
            保存材料草稿
          </ConsoleButton>
        </ConsoleRow>
      </fieldset>
    </Block>
  );
}

/**
 * Fields for a qualification proved by files. Reading is handed to pick, so that the working copy
 * knows of it and a save can wait for it.
 */
function DocumentFields({ values: form, change, pick }: WorkingCopy<QualificationForm>) {
  const labels = labelsOf(form);

  // A new choice replaces the earlier files, and nothing changes if the check throws. URLs and
  // names are set in one step to stay in the same order. One file needs no confirmation; with two,
  // sameCredentialConfirmed goes back to false, even if it was ticked for an earlier choice, and
  // the save button stays disabled until the box is ticked.
  async function takeDocuments(files: File[]) {
    const documentUrls = await checkQualificationFiles(files);
    const documentNames = files.map(({ name }) => name);
    change(() => ({ documentUrls, documentNames, sameCredentialConfirmed: files.length <= 1 }));
  }

  return (
    <>
      <FieldTable
        fields={[
          { path: 'licenseNo', label: labels.number, help: '仅供平台审核，不在公开页面展示。', wide: true },
          { path: 'issuedAt', label: labels.issued, kind: 'date' },
          { path: 'expiresAt', label: labels.expires, kind: 'date' },
        ]}
        values={form}
        onChange={change}
      />
      <FileInputField
        label={labels.documents}
        help={`${labels.help} 当前选择的全部文件都会归入上方所选的同一种资质；不同资质不要混装。`}
        accept={DOCUMENT_TYPES}
        names={form.documentNames}
        onFiles={(files) => pick(labels.documents, () => takeDocuments(files), '读取资质文件失败')}
      />
      {form.documentUrls.length > 1 && (
        <CheckField
          label={`这些文件都是“${qualificationLabel(form.categoryCode, form.qualificationType)}”同一证照的正反面或附页，没有混入其他证照。`}
          value={form.sameCredentialConfirmed}
          onChange={(sameCredentialConfirmed) => change(() => ({ sameCredentialConfirmed }))}
        />
      )}
    </>
  );
}
