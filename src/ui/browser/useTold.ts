import { useState } from 'react';
import { browserFeedback } from './browserFeedback.ts';

export interface Told {
  text: string;
  tone: 'error' | 'success';
}

/** For words on which the next step depends: some web views have a silent alert or none, so they stand on the page, too. */
export function useTold() {
  const [told, setTold] = useState<Told>();
  function tell(text: string, tone: Told['tone'] = 'error') {
    setTold({ text, tone });
    browserFeedback.alert(text);
  }
  return { told, tell, forgetTold: () => setTold(undefined) };
}
