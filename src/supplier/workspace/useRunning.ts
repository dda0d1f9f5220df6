import { useState } from 'react';

/** Whether work that one control has started is still under way. `watch` takes work that never rejects. */
export function useRunning() {
  const [count, setCount] = useState(0);
  async function watch<Result>(work: Promise<Result>) {
    setCount((before) => before + 1);
    const result = await work;
    setCount((before) => before - 1);
    return result;
  }
  return [count > 0, watch] as const;
}
