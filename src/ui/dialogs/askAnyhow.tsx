import type { ReactNode } from 'react';
import { createRoot } from 'react-dom/client';
import { dialogOnTop } from './useDialog.ts';

/** Nobody reads a question and turns it down in less. */
const SHORTEST_ANSWER_MS = 100;

interface Question<Answer> {
  askBrowser: () => Answer;
  /** Whether this may be what a web view without dialogs gives. */
  saysNothing: (answer: Answer) => boolean;
  draw: (answerWith: (answer: Answer) => void) => ReactNode;
  /** The answer of who turns the question down. */
  refusal: Answer;
}

/** Asks in the browser's own dialog. Some web views have none and answer unasked: there the client's own asks. */
export async function askAnyhow<Answer>({ askBrowser, saysNothing, draw, refusal }: Question<Answer>): Promise<Answer> {
  const start = performance.now();
  const answer = askBrowser();
  if (!saysNothing(answer) || performance.now() - start >= SHORTEST_ANSWER_MS) return answer;

  // An open <dialog> covers whatever stands outside it, and keeps it from being pressed.
  const below = dialogOnTop()?.closest('dialog') ?? document.body;
  const place = below.appendChild(document.createElement('div'));
  const root = createRoot(place);
  return new Promise((resolve) => {
    function end(given: Answer) {
      removals.disconnect();
      window.removeEventListener('popstate', turnDown);
      root.unmount();
      place.remove();
      resolve(given);
    }
    // A step back leaves what the question was about, and may take the dialog below away, and the question with it:
    // whoever waits must not wait for ever.
    const turnDown = () => end(refusal);
    const removals = new MutationObserver(() => place.isConnected || turnDown());
    removals.observe(document.body, { childList: true, subtree: true });
    window.addEventListener('popstate', turnDown);
    root.render(draw(end));
  });
}
