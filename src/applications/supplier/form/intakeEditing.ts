import { patchDocuments, type QualificationIntake } from '#applications/supplier/qualifications/intake.ts';
import { withoutReadings } from '#applications/supplier/recognition/licencePrefill.ts';
import { errorAt, type Finding } from '#ui/form/findings.ts';
import type { QualificationUploadSlotProps } from './QualificationUploadSlot.tsx';

/** What every section of the qualification form works on. */
export interface IntakeEditing {
  value: QualificationIntake;
  /** Gets a change to apply to the latest record: a recognition may write into it at any moment. */
  onChange: (change: (intake: QualificationIntake) => QualificationIntake) => void;
  findings: readonly Finding[];
  disabled: boolean;
}

type Slot = Omit<QualificationUploadSlotProps, 'label'>;

/** Ties an upload slot to a list of pages somewhere in the record. */
export function slotAt(
  { value, onChange, findings, disabled }: IntakeEditing,
  path: string,
  read: (intake: QualificationIntake) => readonly string[],
  write: (intake: QualificationIntake, pages: string[]) => QualificationIntake,
): Slot {
  return {
    path,
    disabled,
    required: true,
    error: errorAt(findings, path),
    value: read(value),
    onChange: (change) =>
      onChange((intake) => {
        const before = read(intake);
        const pages = change(before);
        const gone = before.filter((page) => !pages.includes(page));
        return withoutReadings(write(intake, pages), gone);
      }),
  };
}

export const documentSlot = (editing: IntakeEditing, key: string): Slot =>
  slotAt(
    editing,
    key,
    ({ documents }) => documents[key] ?? [],
    (intake, pages) => patchDocuments(intake, key, pages),
  );
