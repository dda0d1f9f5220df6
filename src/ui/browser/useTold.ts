import { useState } from 'react';
import { browserFeedback } from './browserFeedback.ts';

export interface Told {
  text: string;
  tone: 'error' | 'success';
}

/**
 * For words on which the next step depends: some web views have a silent alert or none, so they stand on the page, too,
 * until what they were `about` has changed.
 */
export function useTold(about?: unknown) {
  const [told, setTold] = useState<Told>();
  const [before, setBefore] = useState(about);
  if (about !== before) {
    setBefore(about);
    setTold(undefined);
  }
  function tell(text: string, tone: Told['tone'] = 'error') {
    setTold({ text, tone });
    browserFeedback.alert(text);
  }
  return { told, tell, forgetTold: () => setTold(undefined) };
}
