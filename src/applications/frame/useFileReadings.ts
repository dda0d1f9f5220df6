import { createContext, useState } from 'react';

type Watch = <Read>(reading: Promise<Read>) => Promise<Read>;

/** How many readings of picked files are under way, of those that went through `watch`. */
export function useFileReadings(outer: Watch = (reading) => reading) {
  const [count, setCount] = useState(0);
  const watch: Watch = (reading) => {
    setCount((before) => before + 1);
    return outer(reading).finally(() => setCount((before) => before - 1));
  };
  return { areUnderWay: count > 0, watch };
}

/** A file that is still being read is not in the form yet, so its page saves and submits nothing meanwhile. */
export const PageFileReadings = createContext<Watch>((reading) => reading);
