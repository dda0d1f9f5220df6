import type { KeyboardEvent } from 'react';

/** For the key handler of a tab: the arrows, Home and End press and focus another tab of its row. */
export function moveAmongTabs(event: KeyboardEvent<HTMLElement>) {
  const tabs = [...(event.currentTarget.parentElement?.querySelectorAll<HTMLElement>('[role="tab"]') ?? [])];
  const place = tabs.indexOf(event.currentTarget);
  const next = { ArrowRight: (place + 1) % tabs.length, ArrowLeft: place - 1, Home: 0, End: -1 }[event.key];
  if (next === undefined) return;
  event.preventDefault();
  tabs.at(next)?.focus({ preventScroll: true });
  tabs.at(next)?.click();
}
