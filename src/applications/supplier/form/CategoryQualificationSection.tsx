/*
 * Draws the part of the form where one business category collects its documents. The category's
 * requirements sort document types into those it needs itself, alternatives of which one is
 * picked, optional ones and ones whose need is asked about. Uploads go through the shared editing
 * object under a key made of category and type, while the picked alternative and the answers are
 * patched into the category's own record. Findings are looked up by the same field paths that the
 * inputs carry.
 */
import { ChevronDown } from 'lucide-react';
import { type ReactNode, useState } from 'react';
import { patchCategory, prepareCategory, slotKey } from '#applications/supplier/qualifications/intake.ts';
import { alternativeField, answerField } from '#applications/supplier/qualifications/qualificationChecks.ts';
import {
  firstApplicationNote,
  ownDocumentTypes,
  qualificationCategoryLabel,
  qualificationRequirements,
  qualificationTypeLabel,
} from '#applications/supplier/qualifications/requirements.ts';
import { ChoiceField, SelectField, TextField } from '#ui/form/fields.tsx';
import { errorAt } from '#ui/form/findings.ts';
import { documentSlot, type IntakeEditing } from './intakeEditing.ts';
import { QualificationUploadSlot } from './QualificationUploadSlot.tsx';

/**
 * These values are what gets stored. The empty one means unanswered, and then neither an upload
 * nor a reason is asked for.
 */
const DECISIONS = [
  { value: '', label: '请选择' },
  { value: 'APPLICABLE', label: '适用，我将上传材料' },
  { value: 'NOT_APPLICABLE', label: '不适用' },
  { value: 'COVERED_BY_PRIMARY_BASIS', label: '已由主要许可／备案覆盖' },
];

interface CategoryQualificationSectionProps {
  editing: IntakeEditing;
  category: string;
  scopes: readonly string[];
  /**
   * Matters when the section is first mounted; a later change doesn't open or close it.
   */
  isFirst: boolean;
  travelHelp: string;
}

/** The documents that one category asks for beside the business licence. */
export function CategoryQualificationSection({
  editing,
  category,
  scopes,
  isFirst,
  travelHelp,
}: CategoryQualificationSectionProps) {
  const { value, onChange, findings, disabled } = editing;
  const requirements = qualificationRequirements(category);
  const { alternatives, optional, applicabilityItems } = requirements;
  // The saved answers are read through prepareCategory, and the same category is named again when
  // a change is patched back.
  const { alternativeType, applicableMaterials } = prepareCategory(value, category);
  const labelOf = (type: string) => qualificationTypeLabel(category, type, scopes);
  // One path serves for the input and for its finding, so an error shows up at the field it was
  // raised for.
  const field = (path: string) => ({ path, disabled, error: errorAt(findings, path) });

  // A type counts as required unless the category lists it as optional, so a picked alternative
  // and a document marked applicable are required too. The slot key holds the category as well,
  // which keeps the same type apart in two categories.
  const slotOf = (type: string) => (
    <QualificationUploadSlot
      key={type}
      {...documentSlot(editing, slotKey(category, type))}
      label={labelOf(type)}
      required={!optional.includes(type)}
    />
  );

  function questionOf([type, question]: readonly [string, string]) {
    const { decision = '', reason = '' } = applicableMaterials[type] ?? {};
    // Decision and reason are written together, with the changed part laid over the present pair.
    // If the reason is 'x' and the decision becomes APPLICABLE, the patch still carries 'x',
    // though its field is hidden. The other types' answers are spread in first, since the patch
    // names the whole map.
    const answer = (part: { decision: string } | { reason: string }) =>
      onChange((intake) =>
        patchCategory(intake, category, {
          applicableMaterials: { ...applicableMaterials, [type]: { decision, reason, ...part } },
        }),
      );
    return (
      <div key={type} className="fold-body">
        <SelectField
          {...field(answerField(category, type, 'decision'))}
          label={question}
          options={DECISIONS}
          value={decision}
          onChange={(chosen) => answer({ decision: chosen })}
        />
        {decision === 'APPLICABLE' && slotOf(type)}
        {decision !== 'APPLICABLE' && decision !== '' && (
          <TextField
            {...field(answerField(category, type, 'reason'))}
            label={`${question}：理由`}
            hidesLabel
            placeholder="请简要说明理由"
            value={reason}
            onChange={(typed) => answer({ reason: typed })}
          />
        )}
      </div>
    );
  }

  // An alternative gets an upload slot when it is among those the category lists now. An empty
  // choice, or a saved type that is no longer listed, shows the choice without a slot.
  return (
    <Fold
      className="application-section"
      startsOpen={isFirst}
      title={`${qualificationCategoryLabel(category, scopes)}·申请资质`}
    >
      <p className="application-note">{firstApplicationNote(category, scopes, travelHelp)}</p>
      {ownDocumentTypes(requirements).map(slotOf)}
      {alternatives.length > 0 && (
        <ChoiceField
          {...field(alternativeField(category))}
          label="以下至少选择一项"
          required
          options={alternatives.map((type) => ({ value: type, label: labelOf(type) }))}
          value={alternativeType}
          onChange={(type) => onChange((intake) => patchCategory(intake, category, { alternativeType: type }))}
        />
      )}
      {alternatives.includes(alternativeType) && slotOf(alternativeType)}
      {optional.length > 0 && <Fold title="选填佐证（不影响首次申请完整）">{optional.map(slotOf)}</Fold>}
      {applicabilityItems.length > 0 && (
        <Fold title={`按实际经营情况判断（${applicabilityItems.length} 项）`}>
          <p className="application-note">选择“适用”时上传对应材料；选择不适用或已被主要依据覆盖时，简要说明即可。</p>
          {applicabilityItems.map(questionOf)}
        </Fold>
      )}
    </Fold>
  );
}

interface FoldProps {
  title: string;
  className?: string;
  startsOpen?: boolean;
  children: ReactNode;
}

/**
 * The children are rendered while the fold is closed too, so their inputs are in the document and
 * a finding can point at one of them.
 */
function Fold({ title, className = '', startsOpen = false, children }: FoldProps) {
  // Told to the browser once: from then on it is the user's, and a finding may open it.
  const [isOpen] = useState(startsOpen);
  return (
    <details className={`fold ${className}`.trim()} open={isOpen}>
      <summary>
        {title}
        <ChevronDown size={20} strokeWidth={1.6} aria-hidden />
      </summary>
      <div className="fold-body">{children}</div>
    </details>
  );
}
