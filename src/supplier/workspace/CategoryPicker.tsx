/*
 * Shows the phase-one categories as toggle buttons and keeps no choice of its own: the pressed one
 * follows the given value, and a click only reports its code.
 */
import { PHASE1_CATEGORIES } from '#core/phase1Categories.ts';

export function CategoryPicker({ value, onChange }: { value: string; onChange: (code: string) => void }) {
  return (
    <fieldset className="workspace-choices is-categories" aria-label="类目">
      {PHASE1_CATEGORIES.map(({ code, eyebrow, label, description }) => (
        <button key={code} type="button" aria-pressed={code === value} onClick={() => onChange(code)}>
          <small>{eyebrow}</small>
          <b>{label}</b>
          <small>{description}</small>
        </button>
      ))}
    </fieldset>
  );
}
