import type { InputHTMLAttributes, ReactNode } from 'react';
import { announce } from '#core/announce.ts';
import './fileChoice.css';

interface FileChoiceProps
  extends Pick<
    InputHTMLAttributes<HTMLInputElement>,
    'accept' | 'multiple' | 'capture' | 'disabled' | 'hidden' | 'id' | 'aria-describedby' | 'aria-invalid'
  > {
  className?: string;
  /** Its name, where the children have no words. */
  label?: string;
  /** `false`, or a promise of it, says that they weren't taken. */
  onChoose: (files: [File, ...File[]]) => unknown;
  children?: ReactNode;
}

/** Anything as a button that opens the device's file chooser. The same file can be chosen again. */
export function FileChoice({ className = '', label, onChoose, children, ...input }: FileChoiceProps) {
  return (
    <label className={`file-choice ${className}`.trim()}>
      {children}
      <input
        {...input}
        type="file"
        title=""
        aria-label={label}
        onChange={async ({ target }) => {
          const [first, ...others] = target.files ?? [];
          target.value = '';
          if (!first || (await onChoose([first, ...others])) === false) return;
          // Emptied, it reads as if nothing had been chosen.
          announce(`已选择 ${[first, ...others].map(({ name }) => name).join('、')}`);
        }}
      />
    </label>
  );
}
