import { useReducer, useRef, useState } from 'react';
import { todayInChina } from '#core/calendarDay.ts';
import { recordOf } from '#core/serverValues.ts';
import { useTyped } from '#core/session/useTyped.ts';
import { useEveryReturn } from '#core/useEveryReturn.ts';
import { useActionRunner } from '#ui/console/actions.tsx';
import { effectiveCopyDraft } from './copy/copyDraft.ts';
import { habitatFactsFromHabitat } from './facts/habitatFacts.ts';
import { changeRooms, type HostReply, type LoadedConsole } from './hostActions.ts';
import { type HostConsoleState, type HostHabitat, readHostHabitat } from './hostConsoleState.ts';
import type { RoomAction } from './rooms/roomActions.ts';
import { useEdits } from './useEdits.ts';

interface ReturnedHabitat {
  habitat: HostHabitat;
  arrivedAt: number;
}

/** The console as it stands after all that was done to it, and what the host has typed in any of its tabs. */
export function useHostConsole(loaded: LoadedConsole, reload: () => Promise<unknown>) {
  const [returned, setReturned] = useState<ReturnedHabitat | null>(null);
  const latestAnswered = useRef(0);

  const runner = useActionRunner({
    tellsBy: 'notice',
    reload(reply) {
      if (reply === undefined) return reload();
      const { data, sentAt, arrivedAt } = reply as HostReply;
      const habitat = readHostHabitat(recordOf(data).property);
      // A reply that another has overtaken doesn't know of that change, even if the other brought no habitat.
      if (habitat && sentAt > latestAnswered.current) setReturned({ habitat, arrivedAt });
      latestAnswered.current = Math.max(latestAnswered.current, sentAt);
      // Readiness, agreement and income change with the habitat, and no reply brings them.
      return reload();
    },
  });

  const newer = returned && returned.arrivedAt > loaded.askedAt ? returned : null;
  const state: HostConsoleState = newer ? { ...loaded, habitat: newer.habitat } : loaded;
  const storedAt = newer?.arrivedAt ?? loaded.askedAt;

  const facts = useEdits('stay facts', habitatFactsFromHabitat(state.habitat, state), storedAt);
  const copy = useEdits('stay copy', effectiveCopyDraft(state.habitat), storedAt);
  // A console may stay open overnight: a date that nobody chose is today's. One that was chosen is soon chosen again.
  const now = { startDate: todayInChina(), days: '7', nights: '1' };
  const [, redraw] = useReducer((count: number) => count + 1, 0);
  useEveryReturn(redraw);
  const rooms = useEdits('stay rooms', now, storedAt, { isKept: false });

  // A second press would receive the next guests, so it is locked also for who leaves the console and comes back.
  const [roomAction, setRoomAction, { isSending, send }] = useTyped<RoomAction | null>('room action', null, {
    isUnsaved: () => false,
  });

  function runRoomAction(habitat: HostHabitat, action: RoomAction) {
    setRoomAction(action);
    void send(() => runner.run(changeRooms, { habitat, action, inputs: rooms.values, facts }));
  }

  return {
    state,
    runner,
    facts,
    copy,
    rooms,
    runningRoomAction: isSending ? roomAction : null,
    runRoomAction,
    holdsUnsaved: facts.isChanged || copy.isChanged,
  };
}
