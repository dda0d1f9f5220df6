import { createRoot } from 'react-dom/client';
import { browserFeedback } from '#ui/browser/browserFeedback.ts';
import { NoticeDialog } from './NoticeDialog.tsx';

/** Nobody reads a question and turns it down in less. */
const SHORTEST_ANSWER_MS = 100;

/** Asks in the browser's own dialog. Some web views have none and answer "no" unasked: there the client's own asks. */
export async function askConfirmation(question: string): Promise<boolean> {
  const start = performance.now();
  if (browserFeedback.confirm(question)) return true;
  return performance.now() - start < SHORTEST_ANSWER_MS && askInOwnDialog(question);
}

function askInOwnDialog(question: string): Promise<boolean> {
  const place = document.body.appendChild(document.createElement('div'));
  const root = createRoot(place);
  return new Promise((resolve) => {
    const answer = (isConfirmed: boolean) => {
      root.unmount();
      place.remove();
      resolve(isConfirmed);
    };
    root.render(
      <NoticeDialog
        open
        message={question}
        cancelLabel="取消"
        onConfirm={() => answer(true)}
        onCancel={() => answer(false)}
      />,
    );
  });
}
