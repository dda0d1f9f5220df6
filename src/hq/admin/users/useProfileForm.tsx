/*
 * Keeps what is typed in a profile dialog in step with a record that may change underneath it.
 * useProfileForm holds the typed texts beside the stored ones last seen, and follows when newer
 * stored texts arrive; what was overtaken is shown in a notice. At sending, expectProfile checks
 * the seen texts against a fresh read.
 */
import { expectUnchanged } from '#core/data/expectUnchanged.ts';
import { isSameAnswer } from '#core/isSame.ts';
import { recordOf, textOf } from '#core/serverValues.ts';
import { useTyped } from '#core/session/useTyped.ts';
import { dotted } from '#core/texts.ts';
import { follow, isEdited, startedFrom } from '#hq/kit/followedForm.ts';
import { OvertakenNotice } from '#hq/kit/OvertakenNotice.tsx';
import type { Fact } from '#ui/console/ConsoleCard.tsx';
import { type AdminUserDetail, fetchUserDetail } from './governedUser.ts';
import type { Place } from './place.ts';
import { type NamedUser, userName } from './userLabels.ts';

/** A place is chosen as a whole. */
const seamsOf = <Texts extends Place>() => ({
  // Bundles the four place texts into one part, so that a newer province is never mixed with an
  // older city. join undoes it.
  split: ({ territoryCode, provinceCode, provinceName, cityName, ...texts }: Texts): Record<string, unknown> => ({
    place: { territoryCode, provinceCode, provinceName, cityName },
    ...texts,
  }),
  join: ({ place, ...texts }: Record<string, unknown>) => ({ ...recordOf(place), ...texts }) as Texts,
});

interface LabeledPart {
  path: string;
  label: string;
}

/** What a profile dialog holds about this record. Its texts follow what is stored. */
export function useProfileForm<Texts extends Place>(name: string, about: string, stored: Texts) {
  const [form, setForm, sending] = useTyped(name, startedFrom(stored), { about, isUnsaved: isEdited });
  // Sets state while rendering, which React answers by drawing again at once. It settles because
  // follow takes stored over as seen; were seen left behind, this would loop.
  if (!isSameAnswer(form.seen, stored)) setForm(follow(form, stored, seamsOf<Texts>()));
  const { seen, typed, overtaken } = form;

  function clashFact([name, value]: [string, unknown], fields: readonly LabeledPart[]): Fact {
    if (name === 'place')
      return ['所在地', dotted(textOf(recordOf(value).provinceName), textOf(recordOf(value).cityName))];
    // A text that this form does not show has no label here and appears under its own name.
    return [fields.find(({ path }) => path === name)?.label ?? name, textOf(value)];
  }
  return {
    ...sending,
    seen,
    texts: typed,
    discard: () => setForm(startedFrom(stored)),
    // Works on the latest form rather than the drawn one, so two changes in a row both survive.
    setTexts: (change: (texts: Texts) => Texts) => setForm((latest) => ({ ...latest, typed: change(latest.typed) })),
    noticeFor: (fields: readonly LabeledPart[]) =>
      overtaken && <OvertakenNotice clashes={Object.entries(overtaken).map((clash) => clashFact(clash, fields))} />,
  };
}

/** A profile is saved whole: what a colleague has corrected meanwhile must be in it. */
export const expectProfile = <Texts,>(seen: Texts, user: NamedUser, textsOf: (detail: AdminUserDetail) => Texts) =>
  expectUnchanged(seen, {
    name: userName(user),
    // The signal belongs to a controller that nobody keeps, so this read is never aborted.
    load: async () => textsOf(await fetchUserDetail(user.id, new AbortController().signal)),
    facts: (texts) => texts,
  });
