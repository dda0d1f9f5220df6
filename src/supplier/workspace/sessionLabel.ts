import { formatShanghaiDateTime } from './formatShanghaiDateTime.ts';

/** The evenings of a show often share one name. */
export const sessionLabel = ({ name, startsAt }: { name: string; startsAt: string }) =>
  `${name}（${formatShanghaiDateTime(startsAt)}）`;
