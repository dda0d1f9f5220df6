/*
 * Accepts a value by its form and check character alone; the region and the date inside the number
 * are not examined.
 */
import { textOf } from './serverValues.ts';

const CHECK_WEIGHTS = [7, 9, 10, 5, 8, 4, 2, 1, 6, 3, 7, 9, 10, 5, 8, 4, 2];
const CHECK_CHARACTERS = '10X98765432';

/** 17 digits and their check character (GB 11643). */
export function isValidResidentIdNumber(value: unknown): boolean {
  const number = textOf(value).replace(/\s/g, '').toUpperCase();
  if (!/^\d{17}[\dX]$/.test(number)) return false;
  const sum = CHECK_WEIGHTS.reduce((total, weight, index) => total + weight * Number(number[index]), 0);
  // For 11010519491231002X the sum is 167; 167 % 11 is 2, and the character at index 2 is X.
  return number[17] === CHECK_CHARACTERS[sum % 11];
}
