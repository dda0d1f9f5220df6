/*
 * Turns a form's checks into findings, keeping those that are wrong in their order.
 */
import type { Finding } from '#ui/form/findings.ts';

type Check<Values> = [isWrong: boolean, path: keyof Values & string, message: string];

export const findingsWhere = <Values>(checks: Check<Values>[]): Finding[] =>
  checks.filter(([isWrong]) => isWrong).map(([, path, message]) => ({ path, message }));
