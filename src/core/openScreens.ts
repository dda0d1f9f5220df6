import { matchPath } from 'react-router';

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
