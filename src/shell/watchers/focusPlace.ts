/** What people take for the one thing that they are at. */
const RECORD = 'article:not(:has(h1)), li, tr';
const HEADING = 'h1, h2, h3, h4, legend';
const LABEL = '[aria-label], [aria-labelledby]';
/** Without a name or a heading, nothing would be read out there. */
const SECTION = `:is(section, form, fieldset, aside):is(${LABEL}, :has(${HEADING})), [role="tabpanel"]`;
const DIALOG = 'dialog, [role="dialog"], [role="alertdialog"]';
export const SCREEN = 'main';

/** Where somebody was who had the focus on a control. */
export interface FocusPlace {
  control: HTMLElement;
  /** The control and all that it stands in, up to its dialog or the page. */
  steps: readonly { element: Element; index: number; next: Element | null }[];
  /** Where they were when the dialog opened. */
  opener?: FocusPlace;
  lostAt?: number;
  /** What was sent is answered: a control that is disabled now stays so, as an empty form's does. */
  isOver?: boolean;
}

export function stepsFrom(control: Element): FocusPlace['steps'] {
  const steps = [];
  for (let element: Element | null = control; element; element = element.parentElement) {
    const index = [...(element.parentElement?.children ?? [])].indexOf(element);
    steps.push({ element, index, next: element.nextElementSibling });
    if (element.matches(DIALOG)) break;
  }
  return steps;
}

export const dialogOf = ({ steps }: Pick<FocusPlace, 'steps'>) =>
  steps.find(({ element }) => element.matches(DIALOG))?.element;

/** Also what waits behind `visibility: hidden`, as a list does that is read again. */
const isDrawn = (element: Element) => element.isConnected && element.checkVisibility?.() !== false;

const startOf = (area: HTMLElement | null) =>
  [...(area?.querySelectorAll<HTMLElement>(HEADING) ?? [])].find(isDrawn) ?? area;

const hasPassed = (element: Element, next: Element) =>
  !element.isConnected || next.compareDocumentPosition(element) === Node.DOCUMENT_POSITION_FOLLOWING;

/** The control itself, or where its user goes on without it; null while the next screen is on its way. */
export function goOnFrom({ control, steps, opener, isOver }: FocusPlace): HTMLElement | null {
  // A record that was decided on is gone, or has moved down to the finished ones. The next one is its old neighbour.
  const { element, next } = steps.find((step) => step.element.matches(RECORD)) ?? {};
  if (element && next?.matches(RECORD) && isDrawn(next) && hasPassed(element, next)) return next as HTMLElement;

  if (isDrawn(control)) return isOver && control.matches(':disabled') ? control.parentElement : control;

  const screen = startOf(document.querySelector<HTMLElement>(SCREEN));
  const left = steps.findIndex(({ element }) => isDrawn(element));
  const home = steps[left]?.element;
  if (!home) return opener ? goOnFrom({ ...opener, isOver }) : screen;
  const gone = steps.slice(0, left);
  if (gone.some(({ element }) => element.matches(SCREEN))) return screen;
  const heir = gone.some(({ element }) => element.matches(RECORD)) && recordInPlaceOf(gone, home);
  if (heir) return heir;
  const around = home.closest<HTMLElement>([RECORD, SECTION, DIALOG].join());
  return around?.matches(RECORD) ? around : (startOf(around) ?? screen);
}

/** In a list that was drawn anew; after its last record, the one before. */
function recordInPlaceOf(gone: FocusPlace['steps'], home: Element): HTMLElement | undefined {
  let heir: Element | null | undefined = home;
  for (const { index } of gone.toReversed()) {
    heir = heir?.children[index] ?? heir?.lastElementChild;
    if (heir?.matches(RECORD)) return heir as HTMLElement;
  }
}
