import { useId } from 'react';

/**
 * Names a button by its label followed by the words it shows: whoever steers by voice says what they see.
 * `button` goes on the button, `wordsId` on what holds its words.
 */
export function useLabelWithWords(label: string) {
  const id = useId();
  const wordsId = `${id}-words`;
  return { button: { id, 'aria-label': label, 'aria-labelledby': `${id} ${wordsId}` }, wordsId };
}
