import { useState } from 'react';
import { useNavigationType } from 'react-router';
import { enterOffer } from './offerMemory.ts';

/** For every page on which something of an offer is chosen, before it reads what is kept of it. */
export function useOffer(offer: string): void {
  const isWayBack = useNavigationType() === 'POP';
  const [entered, setEntered] = useState<string>();
  if (entered === offer) return;
  enterOffer(offer, isWayBack);
  setEntered(offer);
}
