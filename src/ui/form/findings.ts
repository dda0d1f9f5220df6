/** What a form's check has to say about one of its fields. */
export interface Finding {
  /** The `path` of the field, or the `data-field` of any other element. */
  path: string;
  message: string;
}

export const errorAt = (findings: readonly Finding[], path: string): string | undefined =>
  findings.find((finding) => finding.path === path)?.message;

const fieldAt = (path?: string) =>
  [...document.querySelectorAll<HTMLElement>('[data-field]')].find(({ dataset }) => dataset.field === path);

/** Unfolds the field's sections, brings it into view and gives it the focus. `standIn` is for one that isn't drawn. */
export function leadToField(path: string, standIn?: string): void {
  const field = fieldAt(path) ?? fieldAt(standIn);
  if (!field) return;
  for (let fold = field.closest('details'); fold; fold = fold.parentElement?.closest('details') ?? null)
    fold.open = true;
  field.scrollIntoView({ block: 'center' });
  const controls = [...field.querySelectorAll<HTMLElement>(':is(input, select, textarea, button):enabled')];
  // Of province and city, it is the one not yet chosen.
  const open = controls.find((control) => !(control instanceof HTMLSelectElement && control.value));
  // After a tap, a tick box or a file chooser would take the focus without showing it.
  (open ?? controls[0])?.focus({ preventScroll: true, focusVisible: true });
}
