const REGION = 'announcer';

/** Until the focus has come back: what is read out then would cut the words off. */
const DELAY_MS = 300;
/** Nobody should come across them later. */
const STAY_MS = 3000;

let timer: ReturnType<typeof setTimeout> | undefined;

/** Stands in the page, and in each dialog that makes the page inert, before there is anything to say: else nobody hears it. */
export function addAnnouncer(place: Element): () => void {
  const region = document.createElement('p');
  region.className = REGION;
  region.ariaLive = 'polite';
  place.append(region);
  return () => region.remove();
}

/** For those who can't see what a press has changed. */
export function announce(text: string): void {
  // A test's page may be gone by the time that it is said.
  const page = document;
  clearTimeout(timer);
  // The same words again would be no change.
  for (const region of page.querySelectorAll(`.${REGION}`)) region.replaceChildren();
  timer = setTimeout(() => {
    const inDialogs = page.querySelectorAll(`dialog[open] > .${REGION}`);
    const region = [...inDialogs].at(-1) ?? page.querySelector(`body > .${REGION}`);
    region?.replaceChildren(text);
    timer = setTimeout(() => region?.replaceChildren(), STAY_MS);
  }, DELAY_MS);
}
