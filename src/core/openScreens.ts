import { matchPath, type NavigateFunction, type NavigateOptions } from 'react-router';

export const NOT_OPEN_MESSAGE = '该功能暂未开放。';

let openPatterns: readonly string[] | null = null;

/** The route table makes its addresses known here, as no screen may import it. */
export function declareOpenScreens(patterns: readonly string[]): void {
  openPatterns = patterns;
}

/** Whether an address has a screen. Any other would throw its visitor back to the start. */
export function isScreenOpen(target: string): boolean {
  const path = target.replace(/[?#].*/, '');
  return openPatterns?.some((pattern) => matchPath(pattern, path)) ?? true;
}

/** Goes there, or stays and says that it isn't open. */
export function openScreenOrSay(navigate: NavigateFunction, target: string, options?: NavigateOptions): void {
  if (isScreenOpen(target)) navigate(target, options);
  else window.alert(NOT_OPEN_MESSAGE);
}
