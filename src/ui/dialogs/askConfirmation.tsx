/*
 * Puts a yes-or-no question to the browser and, where that seems to have asked nobody, in a
 * `NoticeDialog` whose buttons settle the same promise.
 */
import { browserFeedback } from '#ui/browser/browserFeedback.ts';
import { askAnyhow } from './askAnyhow.tsx';
import { NoticeDialog } from './NoticeDialog.tsx';

export const askConfirmation = (question: string): Promise<boolean> =>
  askAnyhow({
    askBrowser: () => browserFeedback.confirm(question),
    // A yes is taken at once. A no may come from a silent web view, so its timing decides.
    saysNothing: (isConfirmed) => !isConfirmed,
    refusal: false,
    draw: (answerWith) => (
      <NoticeDialog
        open
        message={question}
        cancelLabel="取消"
        onConfirm={() => answerWith(true)}
        onCancel={() => answerWith(false)}
      />
    ),
  });
