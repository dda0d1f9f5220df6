import { expectUnchanged } from '#core/data/expectUnchanged.ts';
import { firstText, recordOf } from '#core/serverValues.ts';
import type { LoadList } from './findOut.ts';

interface Shown<On> {
  keyOf?: (on: On) => unknown;
  nameOf?: (on: On) => string;
  facts: (on: On) => unknown;
}

const titleOf = (on: object) => firstText(recordOf(on).title, recordOf(on).name) ?? '该记录';

/** For `expects`: the list, read anew, still holds the record as the person who decides has seen it. */
export const asShown =
  <On extends object>(load: LoadList<On>, { keyOf = (on) => recordOf(on).id, nameOf = titleOf, facts }: Shown<On>) =>
  (on: On) =>
    expectUnchanged<On>(on, {
      name: nameOf(on),
      load: async () => (await load(new AbortController().signal)).find((now) => keyOf(now) === keyOf(on)),
      facts,
    });
