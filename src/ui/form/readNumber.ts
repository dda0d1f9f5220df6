const WHOLE = /^\d*$/;
const TO_THE_CENT = /^(\d+(\.\d\d?)?)?$/;

/**
 * What was typed as a number, also with the digits and the point of a Chinese keyboard, or as a price that was copied.
 * Null is anything else: "3间" isn't 3, as "1.5万" isn't 1.5.
 */
export function readNumber(typed: string, step = 1): string | null {
  const plain = typed
    .normalize('NFKC')
    .replaceAll('。', '.')
    .replace(/[\s¥]|,(?=\d{3}\b)/g, '')
    .replace(/\.$/, '')
    .replace(/^\./, '0.');
  return (step < 1 ? TO_THE_CENT : WHOLE).test(plain) ? plain : null;
}
