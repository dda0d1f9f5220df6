import type { UserRecord } from '#core/session/userRecord.ts';
import type { MeViewModel } from './meViewModel.ts';

/** The signed-in user, and all that decides which of their lists exist. */
export interface Viewer extends MeViewModel {
  user: UserRecord;
  /** A session that lives on the device alone. */
  isPreview: boolean;
  noUgcMode: boolean;
}

/** Follows, followers and messages: not for operators, and only with user content on. */
export const hasSocialLife = ({ isHqOperator, isPreview, noUgcMode }: Viewer) =>
  !isHqOperator && !isPreview && !noUgcMode;
