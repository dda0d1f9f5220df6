import type { CSSProperties } from 'react';

/** The picker takes its looks as styles: these are those of the form's fields around it, on paper and in a console. */
export const FIELD_LOOK: CSSProperties = {
  minHeight: 'var(--control-height, 46px)',
  padding: '7px 12px',
  border: '1px solid var(--field-line, var(--paper-line-strong))',
  borderRadius: 8,
  backgroundColor: 'var(--field-ground, var(--paper-input))',
  fontSize: 'var(--control-type, 16px)',
  fontWeight: 400,
  textOverflow: 'ellipsis',
};
