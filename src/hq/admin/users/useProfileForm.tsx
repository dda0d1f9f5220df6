import { expectUnchanged } from '#core/data/expectUnchanged.ts';
import { isSame } from '#core/isSame.ts';
import { recordOf, textOf } from '#core/serverValues.ts';
import { useWaitingState } from '#core/session/useWaitingState.ts';
import { dotted } from '#core/texts.ts';
import { follow, startedFrom } from '#hq/kit/followedForm.ts';
import { OvertakenNotice } from '#hq/kit/OvertakenNotice.tsx';
import type { Fact } from '#ui/console/ConsoleCard.tsx';
import { type AdminUserDetail, fetchUserDetail } from './governedUser.ts';
import type { Place } from './place.ts';
import { type NamedUser, userName } from './userLabels.ts';

/** A place is chosen as a whole. */
const seamsOf = <Texts extends Place>() => ({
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

/** A profile dialog's texts. They wait for this record through a session that runs out, and follow what is stored. */
export function useProfileForm<Texts extends Place>(unsent: object, recordId: string, stored: Texts) {
  const [form, setForm] = useWaitingState(unsent, startedFrom(stored), { recordId });
  if (!isSame(form.seen, stored)) setForm(follow(form, stored, seamsOf<Texts>()));
  const { seen, typed, overtaken } = form;

  function clashFact([name, value]: [string, unknown], fields: readonly LabeledPart[]): Fact {
    if (name === 'place')
      return ['所在地', dotted(textOf(recordOf(value).provinceName), textOf(recordOf(value).cityName))];
    return [fields.find(({ path }) => path === name)?.label ?? name, textOf(value)];
  }
  return {
    seen,
    texts: typed,
    setTexts: (change: (texts: Texts) => Texts) => setForm((latest) => ({ ...latest, typed: change(latest.typed) })),
    noticeFor: (fields: readonly LabeledPart[]) =>
      overtaken && <OvertakenNotice clashes={Object.entries(overtaken).map((clash) => clashFact(clash, fields))} />,
  };
}

/** A profile is saved whole: what a colleague has corrected meanwhile must be in it. */
export const expectProfile = <Texts,>(seen: Texts, user: NamedUser, textsOf: (detail: AdminUserDetail) => Texts) =>
  expectUnchanged(seen, {
    name: userName(user),
    load: async () => textsOf(await fetchUserDetail(user.id, new AbortController().signal)),
  });
