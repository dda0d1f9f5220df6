import { type RefObject, useEffect, useRef } from 'react';
import { failureMessage } from '#core/api/types.ts';
import { WordedError } from '#core/WordedError.ts';
import { useActions } from '#ui/console/actions.tsx';

/** Its value is empty, so only the field itself knows of it. */
function refuseHalfTypedDate(form: Element | null) {
  const field = [...(form?.querySelectorAll('input') ?? [])].find(({ validity }) => validity.badInput);
  const name = field?.labels?.[0]?.textContent ?? '日期';
  if (field) throw new WordedError(`“${name}”不完整或不存在，请改正或清空后再保存。`);
}

export interface WorkingCopy<Values> {
  /** Takes the element that holds its fields. */
  form: RefObject<HTMLFieldSetElement | null>;
  values: Values;
  /** Always of the latest values: a picked file may arrive long after it was picked. */
  change: (change: (values: Values) => Partial<Values>) => void;
  /** Takes picked files in, after those picked before. What the work throws is told as the page's error: then `false`. */
  pick: (work: (values: Values) => Promise<void>, failure: string) => Promise<boolean>;
  /**
   * The values once every pick has arrived. Fails when one doesn't, and while a date is half typed, so that nothing is
   * saved without it unnoticed.
   */
  whenComplete: () => Promise<Values>;
}

/** What one form holds. Its picks go on when it is closed, and never reach another form. */
export function useWorkingCopy<Values>(
  values: Values,
  setValues: (change: (latest: Values) => Values) => void,
): WorkingCopy<Values> {
  const { tell } = useActions();
  const form = useRef<HTMLFieldSetElement>(null);
  const latest = useRef(values);
  latest.current = values;
  const running = useRef(new Set<Promise<string>>());

  const isOpen = useRef(true);
  useEffect(() => {
    isOpen.current = true;
    return () => {
      isOpen.current = false;
    };
  }, []);

  return {
    form,
    values,
    change(change) {
      setValues((now) => {
        latest.current = { ...now, ...change(now) };
        return latest.current;
      });
    },
    async pick(work, failure) {
      tell(null);
      const outcome = Promise.all(running.current)
        .then(() => work(latest.current))
        .then(
          () => '',
          (error) => failureMessage(error, failure),
        );
      running.current.add(outcome);
      const text = await outcome;
      running.current.delete(outcome);
      if (text && isOpen.current) tell({ tone: 'red', text });
      return !text;
    },
    async whenComplete() {
      refuseHalfTypedDate(form.current);
      const failure = (await Promise.all(running.current)).find(Boolean);
      if (failure) throw new WordedError(failure);
      return latest.current;
    },
  };
}
