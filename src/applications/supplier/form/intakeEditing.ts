import { patchDocuments, type QualificationIntake } from '#applications/supplier/qualifications/intake.ts';
import { speakingSlot } from '#applications/supplier/recognition/licencePrefill.ts';
import type { DocumentKind } from '#applications/supplier/recognition/useRecognition.ts';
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
    onChange: (change) => onChange((intake) => write(intake, change(read(intake)))),
  };
}

export function documentSlot(editing: IntakeEditing, key: string, kind?: DocumentKind): Slot {
  const write = (intake: QualificationIntake, pages: string[]) => patchDocuments(intake, key, pages);
  return slotAt(editing, key, ({ documents }) => documents[key] ?? [], kind ? speakingSlot(kind, write) : write);
}
