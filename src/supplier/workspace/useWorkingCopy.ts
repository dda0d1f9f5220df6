import { type RefObject, useRef } from 'react';
import { failureMessage } from '#core/api/types.ts';
import { currentUserId } from '#core/session/ownState.ts';
import { useIsShown } from '#core/useIsShown.ts';
import { WordedError } from '#core/WordedError.ts';
import { browserFeedback } from '#ui/browser/browserFeedback.ts';
import { useActions } from '#ui/console/actions.tsx';

/** Its value is empty, so only the field itself knows of it. */
function refuseHalfTypedDate(form: Element | null) {
  const field = [...(form?.querySelectorAll('input') ?? [])].find(({ validity }) => validity.badInput);
  const name = field?.labels?.[0]?.textContent ?? '日期';
  if (field) throw new WordedError(`“${name}”不完整或不存在，请改正或清空后再保存。`);
}

/** What a form keeps about one record with `useTyped`, where a pick that is under way counts as unsaved, too. */
export interface Copied<Values> {
  values: Values;
  picks: readonly Pick[];
}

/** Files that were picked in a field, and are still being read or made smaller. */
interface Pick {
  field: string;
  /** What went wrong, in words; else empty. */
  outcome: Promise<string>;
}

export interface WorkingCopy<Values> {
  /** Takes the element that holds its fields. */
  form: RefObject<HTMLFieldSetElement | null>;
  values: Values;
  /** Always of the latest values: a picked file may arrive long after it was picked. */
  change: (change: (values: Values) => Partial<Values>) => void;
  /** Takes files picked in a field in, after those picked before. What the work throws is told: then `false`. */
  pick: (field: string, work: (values: Values) => Promise<void>, failure: string) => Promise<boolean>;
  isPicking: (field: string) => boolean;
  /**
   * The values once every pick has arrived. Fails when one doesn't, and while a date is half typed, so that nothing is
   * saved without it unnoticed.
   */
  whenComplete: () => Promise<Values>;
}

/** What one form holds. Its picks go on when it is closed, and never reach another form. */
export function useWorkingCopy<Values, Sheet extends Copied<Values>>(
  sheet: Sheet & Copied<Values>,
  setSheet: (change: (latest: Sheet) => Sheet) => void,
  latest: () => Copied<Values>,
): WorkingCopy<Values> {
  const { tell } = useActions();
  const form = useRef<HTMLFieldSetElement>(null);
  const isShown = useIsShown();

  const outcomes = () => Promise.all(latest().picks.map(({ outcome }) => outcome));

  return {
    form,
    values: sheet.values,
    change: (change) => setSheet((now) => ({ ...now, values: { ...now.values, ...change(now.values) } })),
    async pick(field, work, failure) {
      tell(null);
      const writerId = currentUserId();
      const outcome = outcomes()
        .then(() => work(latest().values))
        .then(
          () => '',
          (error) => failureMessage(error, failure),
        );
      const pick = { field, outcome };
      setSheet((now) => ({ ...now, picks: [...now.picks, pick] }));
      const text = await outcome;
      setSheet((now) => ({ ...now, picks: now.picks.filter((other) => other !== pick) }));
      if (text && isShown.current) tell({ tone: 'red', text });
      else if (text && currentUserId() === writerId) browserFeedback.alert(`${field}：${text}`);
      return !text;
    },
    isPicking: (field) => sheet.picks.some((pick) => pick.field === field),
    async whenComplete() {
      refuseHalfTypedDate(form.current);
      const failure = (await outcomes()).find(Boolean);
      if (failure) throw new WordedError(failure);
      return latest().values;
    },
  };
}
