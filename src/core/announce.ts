export const ANNOUNCER_ID = 'announcer';

/** Until the focus has come back: what is read out then would cut the words off. */
const DELAY_MS = 300;
/** Nobody should come across them later. */
const STAY_MS = 3000;

let timer: ReturnType<typeof setTimeout> | undefined;

/** For those who can't see what a press has changed. */
export function announce(text: string): void {
  const region = document.getElementById(ANNOUNCER_ID);
  if (!region) return;
  clearTimeout(timer);
  region.textContent = '';
  timer = setTimeout(() => {
    region.textContent = text;
    timer = setTimeout(() => region.replaceChildren(), STAY_MS);
  }, DELAY_MS);
}
