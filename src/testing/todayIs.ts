import { onTestFinished, vi } from 'vitest';

/** Sets the clock of one test to a moment at which it is this day in China and in most other places. Timers run on. */
export function todayIs(day: string): void {
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(`${day}T10:00:00Z`) });
  onTestFinished(() => void vi.useRealTimers());
}
