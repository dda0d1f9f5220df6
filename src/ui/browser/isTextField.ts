const KEYLESS_INPUTS = ['button', 'checkbox', 'color', 'file', 'image', 'radio', 'range', 'reset', 'submit'];

/** With the focus, it takes what is typed, and a phone shows its keyboard. */
export const isTextField = (element: Element | null): element is HTMLElement =>
  (element instanceof HTMLInputElement && !KEYLESS_INPUTS.includes(element.type)) ||
  element instanceof HTMLTextAreaElement ||
  element?.getAttribute('contenteditable') === 'true';
