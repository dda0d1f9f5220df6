import { useState } from 'react';
import { useLocation, useNavigationType } from 'react-router';
import { type ServerRecord, textOf } from '#core/serverValues.ts';
import { ownState } from '#core/session/ownState.ts';
import { addressKey, enterOffer, keepChosen, readChosen } from './offerMemory.ts';

/** For every page on which something of an offer is chosen, before it reads what is kept of it. */
export function useOffer(offer: string): void {
  const isWayBack = useNavigationType() === 'POP';
  const [entered, setEntered] = useState<string>();
  if (entered === offer) return;
  enterOffer(offer, isWayBack);
  setEntered(offer);
}

/** What the page before has chosen. By a step in the history, that may be paid by now: what still stands is kept. */
export function useHandedChoice(): ServerRecord {
  const { state } = useLocation();
  return useNavigationType() === 'POP' ? {} : ownState(state);
}

/** The address that its buyer has chosen, by its id alone: the card names people. Empty without any. */
export function useOfferAddress(offer: string) {
  const [addressId, setAddressId] = useState(() => textOf(readChosen(addressKey(offer))));
  function chooseAddress(id: string) {
    setAddressId(id);
    keepChosen(addressKey(offer), id);
  }
  return { addressId, chooseAddress };
}
