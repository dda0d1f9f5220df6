import { isRefused, unlessRefused } from '#core/api/types.ts';
import { holdUser } from '#core/session/holdUser.ts';

interface Creation<Stored, Answer> {
  /** As the page last read them. */
  before: readonly Stored[] | undefined;
  load: () => Promise<readonly Stored[]>;
  /** Tells the record from others that are new. */
  isMade: (stored: Stored) => boolean;
  create: () => Promise<Answer>;
  /** Sends the form to the record that it has made already. */
  update: (made: Stored) => Promise<Answer>;
}

/** By form: finds what a request may have made whose answer was lost. */
const unanswered = new WeakMap<object, () => Promise<unknown>>();

/** Whether it may have made a record of which nobody knows yet. */
export const isUnanswered = (form: object) => unanswered.has(form);

/**
 * Makes one record from a form, however often an answer is lost. Whether there is one already is asked at once, and,
 * as the network may be down by then, before the form is sent again.
 */
export async function createOnce<Stored extends { id: string }, Answer>(
  form: object,
  { before, load, isMade, create, update }: Creation<Stored, Answer>,
): Promise<Answer> {
  const known = before && new Set(before.map(({ id }) => id));
  const find = async () => known && (await load()).find((stored) => !known.has(stored.id) && isMade(stored));

  async function send() {
    const expectMaker = holdUser();
    const earlier = await unanswered.get(form)?.();
    expectMaker();
    if (earlier) return update(earlier as Stored);
    try {
      return unlessRefused(await create());
    } catch (error) {
      if (isRefused(error)) throw error;
      unanswered.set(form, find);
      const made = await find().catch(() => undefined);
      if (!made) throw error;
      expectMaker();
      return update(made);
    }
  }

  const answer = unlessRefused(await send());
  unanswered.delete(form);
  return answer;
}
