/*
 * Puts a file chooser into a labelled field, with the names of the taken files beneath it and room
 * for their display. It holds no files itself: a choice goes out through onFiles, and the names
 * come back as a prop.
 */
import { Upload } from 'lucide-react';
import type { ReactNode } from 'react';
import { FileChoice } from '#ui/browser/FileChoice.tsx';
import { type FieldFrame, LabeledField } from '#ui/form/fields.tsx';
import './files.css';

interface FileInputFieldProps extends FieldFrame {
  accept: string;
  multiple?: boolean;
  disabled?: boolean;
  /** The words on the chooser. */
  chooseText?: string;
  /** Of the files that were taken. */
  names?: readonly string[];
  /**
   * The type promises at least one file, so a handler may read the first without a check.
   */
  onFiles: (files: [File, ...File[]]) => unknown;
  /** What was taken, as a rule `PickedFiles`. */
  children?: ReactNode;
}

export function FileInputField({
  accept,
  multiple = true,
  disabled,
  chooseText = '选择文件',
  names = [],
  onFiles,
  children,
  ...frame
}: FileInputFieldProps) {
  // The chooser is described by the file names first, then by the frame's own notes.
  return (
    <LabeledField {...frame}>
      {({ 'aria-required': _, 'aria-describedby': notes, ...control }) => (
        <>
          <FileChoice
            {...control}
            {...{ accept, multiple, disabled }}
            aria-describedby={`${control.id}-files ${notes}`}
            className="file-chooser"
            onChoose={onFiles}
          >
            <Upload size={16} aria-hidden />
            {chooseText}
          </FileChoice>
          {names.length > 0 && (
            <p id={`${control.id}-files`} className="file-names">
              {names.join('、')}
            </p>
          )}
          {children}
        </>
      )}
    </LabeledField>
  );
}
