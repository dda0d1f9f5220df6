import type { KeyboardEvent } from 'react';

/** A form's key handler: the Enter that ends an input method's composition submits nothing. */
export function keepComposingEnter(event: KeyboardEvent): void {
  // Safari has ended the composition by then, and tells it only by the key code.
  const isComposing = event.nativeEvent.isComposing || event.keyCode === 229;
  if (event.key === 'Enter' && isComposing && event.target instanceof HTMLInputElement) event.preventDefault();
}
