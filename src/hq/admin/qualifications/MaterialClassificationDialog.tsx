/*
 * Lets a reviewer assign originals from an old qualification record to a different qualification
 * type. The form is held by the parent: beginClassification makes its first state, and each edit
 * here passes a whole new form to onChange. The type and the originals have their own controls,
 * while the remaining fields go through a table. Submitting hands the form to the parent, which
 * also controls the busy state.
 */
import { type FormEvent, useEffect, useRef } from 'react';
import { DECLARATION } from '#applications/supplier/qualifications/qualificationEntry.ts';
import { qualificationRows } from '#catalogue/published/governance/qualificationSets.ts';
import { ConsoleSection } from '#ui/console/CommercePrimitives.tsx';
import { ConsoleButton } from '#ui/console/ConsoleControls.tsx';
import { type Field, FieldTable } from '#ui/form/FieldTable.tsx';
import { SelectField } from '#ui/form/fields.tsx';
import { ProtectedArtifactLink } from './ProtectedArtifactLink.tsx';
import type { MaterialClassificationForm, SupplierQualification } from './qualification.ts';
import { labelOf } from './reviewDecision.ts';

/**
 * Covers the plain fields only. The required marks here must agree with the isComplete check in
 * the dialog, which decides whether the form can be submitted.
 */
const FIELDS: Field<MaterialClassificationForm>[] = [
  { path: 'holderName', label: '证照主体', placeholder: '证照主体', required: true },
  { path: 'licenseNo', label: '证照编号', placeholder: '证照编号（如有）' },
  { path: 'issuedAt', label: '发证日期', kind: 'date' },
  { path: 'expiresAt', label: '有效期至', kind: 'date' },
  {
    path: 'reason',
    label: '纠正原因',
    kind: 'area',
    rows: 3,
    placeholder: '写明为什么需要纠正历史归类',
    required: true,
  },
];

/**
 * Leaves out the type that the record already has, as choosing it would correct nothing, and the
 * declaration type. With rows A, B and the declaration, a record of type A is offered only B.
 */
const typeOptionsFor = (item: SupplierQualification) =>
  qualificationRows(item.categoryCode)
    .filter(({ qualificationType }) => ![item.qualificationType, DECLARATION].includes(qualificationType))
    .map(({ qualificationType, label }) => ({ value: qualificationType, label }));

/**
 * Preselects the first type on offer; with none on offer the type is empty and the form can't be
 * completed. No original is ticked in advance, and number and dates start blank instead of being
 * copied from the old record. Only the holder is carried over, with the company name in its place
 * when empty.
 */
export const beginClassification = (item: SupplierQualification): MaterialClassificationForm => ({
  item,
  qualificationType: typeOptionsFor(item)[0]?.value ?? '',
  documentUrls: [],
  holderName: item.holderName || item.supplierProfile.companyName,
  licenseNo: '',
  issuedAt: '',
  expiresAt: '',
  reason: '',
});

interface MaterialClassificationDialogProps {
  form: MaterialClassificationForm;
  busy: boolean;
  onChange: (form: MaterialClassificationForm) => void;
  onSubmit: (form: MaterialClassificationForm) => void;
  onCancel: () => void;
}

/** Stands in the page, so that the reports can be read beside it. */
export function MaterialClassificationDialog({
  form,
  busy,
  onChange,
  onSubmit,
  onCancel,
}: MaterialClassificationDialogProps) {
  const { item, qualificationType, documentUrls } = form;
  // Used only as a truth value. A holder or reason made of spaces counts as missing; number and
  // dates may stay empty.
  const isComplete = qualificationType && documentUrls.length > 0 && form.holderName.trim() && form.reason.trim();

  // The button that opens it may be far down the page.
  const element = useRef<HTMLFormElement>(null);
  // The empty dependency list makes this run once on mounting, so later edits don't pull the focus
  // back to the type.
  useEffect(() => element.current?.querySelector('select')?.focus(), []);

  // Originals are told apart by URL, so two entries with the same URL are ticked and cleared
  // together.
  function toggleDocument(url: string) {
    // Builds a new array instead of changing the one in the parent's state. A newly ticked URL
    // goes to the end: with b ticked, ticking a gives b, a.
    const ticked = documentUrls.includes(url) ? documentUrls.filter((other) => other !== url) : [...documentUrls, url];
    onChange({ ...form, documentUrls: ticked });
  }

  // Without preventDefault the browser would submit the form itself and load a page. The form goes
  // up as typed, since the trimming above only tests it.
  function submit(event: FormEvent) {
    event.preventDefault();
    onSubmit(form);
  }

  return (
    <ConsoleSection
      title="纠正历史材料归类"
      subtitle="只选择确实属于另一项资质的原件。系统将生成新的待审核资质，原记录和原审核结果不变。"
      summaryLabel={`${item.supplierProfile.companyName || item.holderName} · ${labelOf(item)}`}
    >
      <form ref={element} className="console-form" onSubmit={submit}>
        <fieldset disabled={busy}>
          <SelectField
            label="新的资质类型"
            required
            options={typeOptionsFor(item)}
            value={qualificationType}
            onChange={(chosen) => onChange({ ...form, qualificationType: chosen })}
          />
          <fieldset className="document-choice">
            <legend className="form-caption">选择对应原件</legend>
            {item.documentUrls.map((url, index) => {
              // Names and URLs are paired by position. A missing or empty name falls back to a
              // number counted from 1, so index 1 reads 查看原件 2.
              const name = item.documentNames[index] || `查看原件 ${index + 1}`;
              return (
                <div key={index}>
                  <label className="form-check">
                    <input
                      type="checkbox"
                      aria-label={`选择 ${name}`}
                      checked={documentUrls.includes(url)}
                      onChange={() => toggleDocument(url)}
                    />
                  </label>
                  <ProtectedArtifactLink url={url}>{name}</ProtectedArtifactLink>
                </div>
              );
            })}
          </fieldset>
          <FieldTable fields={FIELDS} values={form} onChange={(change) => onChange(change(form))} />
        </fieldset>
        <footer>
          <ConsoleButton disabled={busy} onClick={onCancel}>
            取消
          </ConsoleButton>
          <ConsoleButton type="submit" tone="gold" solid disabled={busy || !isComplete}>
            生成新的待审核资质
          </ConsoleButton>
        </footer>
      </form>
    </ConsoleSection>
  );
}
