/**
 * A phone number as it is dialled in China. Autofill and contacts write "+86 138-0000-0001", and some wrap it in
 * invisible marks.
 */
export const dialledPhone = (written: string): string => written.replace(/[\s\p{Pd}\p{Cf}]/gu, '').replace(/^\+86/, '');
