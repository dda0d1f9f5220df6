/*
 * Asks for a line of text, first through the browser's prompt and, where that seems to have asked
 * nobody, through a dialog that keeps the typed text itself. Both ways end in one promise, with
 * null for a refusal.
 */
import { useState } from 'react';
import { browserFeedback } from '#ui/browser/browserFeedback.ts';
import { askAnyhow } from './askAnyhow.tsx';
import { NoticeDialog } from './NoticeDialog.tsx';

interface TextQuestion {
  question: string;
  preset: string;
  onAnswer: (answer: string | null) => void;
}

/**
 * Needs state of its own, because `askAnyhow` renders what it draws only once.
 */
function TextDialog({ question, preset, onAnswer }: TextQuestion) {
  // Starts from the preset, so confirming without a change answers with the preset, not with null.
  const [typed, setTyped] = useState(preset);
  return (
    <NoticeDialog
      open
      message={question}
      inputValue={typed}
      onInputChange={setTyped}
      proposal={preset}
      cancelLabel="取消"
      onConfirm={() => onAnswer(typed)}
      onCancel={() => onAnswer(null)}
    />
  );
}

/** Null when the question was cancelled. */
export const askText = (question: string, preset = ''): Promise<string | null> =>
  askAnyhow<string | null>({
    askBrowser: () => browserFeedback.prompt(question, preset),
    // An unchanged preset is as doubtful as null: with the preset "", an answer of "" may mean
    // that nobody was asked. A differing text must have been typed.
    saysNothing: (answer) => answer === null || answer === preset,
    draw: (answerWith) => <TextDialog question={question} preset={preset} onAnswer={answerWith} />,
    refusal: null,
  });
