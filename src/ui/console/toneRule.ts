import { textOf } from '#core/serverValues.ts';

/** Gives a status its colour, by a table of the statuses of each; blanks stand between them. */
export function toneRule<Tone extends string, Other extends string = 'neutral'>(
  statuses: Readonly<Record<Tone, string>>,
  other = 'neutral' as Other,
) {
  const tones = Object.keys(statuses) as Tone[];
  const toneByStatus = new Map(tones.flatMap((tone) => statuses[tone].split(' ').map((status) => [status, tone])));
  return (status: unknown): Tone | Other => toneByStatus.get(textOf(status).toUpperCase()) ?? other;
}
