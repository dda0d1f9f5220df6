import { useRef, useState } from 'react';
import { todayInChina } from '#core/calendarDay.ts';
import { recordOf } from '#core/serverValues.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { useInterruptedValues } from '#core/session/useInterruptedValues.ts';
import { useLeftQuestion } from '#core/session/useLeftQuestion.ts';
import { useUnloadQuestion } from '#core/useUnloadQuestion.ts';
import { useActionRunner } from '#ui/console/actions.tsx';
import { type CopyDraft, effectiveCopyDraft } from './copy/copyDraft.ts';
import { type HabitatFactsForm, habitatFactsFromHabitat } from './facts/habitatFacts.ts';
import type { HostReply, LoadedConsole } from './hostActions.ts';
import { type HostConsoleState, type HostHabitat, readHostHabitat } from './hostConsoleState.ts';
import { type TypedEdits, useEdits } from './useEdits.ts';

/** Under this the edits wait for their host. */
const TYPED = {};

interface Typed {
  facts: TypedEdits<HabitatFactsForm>;
  copy: TypedEdits<CopyDraft>;
}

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

  const { resumed } = useInterruptedValues(
    TYPED,
    useAuthStore(({ user }) => user?.id),
    (): Typed => ({ facts: facts.typed, copy: copy.typed }),
    { outlastsLeaving: true },
  );
  const facts = useEdits(habitatFactsFromHabitat(state.habitat, state), storedAt, resumed?.facts);
  const copy = useEdits(effectiveCopyDraft(state.habitat), storedAt, resumed?.copy);
  const holdsUnsaved = facts.isChanged || copy.isChanged;
  useUnloadQuestion(holdsUnsaved);
  useLeftQuestion(TYPED, () => holdsUnsaved);
  // A console may stay open overnight: a date that nobody chose is today's.
  const rooms = useEdits({ startDate: todayInChina(), days: '7', nights: '1' }, storedAt);

  return { state, runner, facts, copy, rooms, holdsUnsaved };
}
