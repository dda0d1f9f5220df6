import { apiClient } from '#core/api/apiClient.ts';
import { dataOf } from '#core/api/dataOf.ts';
import { listOf, recordOf, requireRecord, textOf } from '#core/serverValues.ts';
import type { UserRecord } from '#core/session/userRecord.ts';
import { cleanText } from '#core/texts.ts';

/** Who hands a work in, in whose name, and where it is shown to stand. */

export type WorkKind = 'VIDEO' | 'IMAGE_STORY';

/** Stands for no place at all. */
export const UNKNOWN_LOCATION = '未知旷野';

export const NO_TARGET_CHOSEN = '请选择本次素材对应的人物；提交本人作品时请选择自己。';

export const NO_TARGETS = '当前没有可提交作品素材的人物，请确认本人主理人身份或绑定Quenlo协作关系已经开通。';

/** What both kinds of work say of their origin. */
export interface WorkOrigin {
  locationLabel: string;
  narrativeTerritoryCode: string;
  narrativeTerritoryAlias: string;
  targetAuthorId?: string;
}

export function workOrigin(location: string, territoryCode: string, targetAuthorId?: string): WorkOrigin {
  const locationLabel = location.trim() || UNKNOWN_LOCATION;
  return {
    locationLabel,
    narrativeTerritoryCode: territoryCode,
    narrativeTerritoryAlias: locationLabel,
    targetAuthorId,
  };
}

export function listUserRoles(user: UserRecord | null): string[] {
  const professional = user?.identitySystem.professionalRoles ?? [];
  return professional.length > 0 ? professional : (user?.roles ?? []);
}

export const holdsCreatorRole = (roles: readonly string[]): boolean =>
  roles.some((role) => ['artist_basic', 'artist_host'].includes(role.toLowerCase()));

/** A person for whom a principal may hand in works. */
export interface PgcSubmissionTarget {
  id: string;
  name: string;
  /** "SELF" is the principal. */
  relationType: string;
  territoryCode: string;
}

export const loadSubmissionTargets = (signal: AbortSignal): Promise<PgcSubmissionTarget[]> =>
  dataOf(apiClient.get('/content/pgc-submission-targets', { signal }), (data) =>
    listOf(requireRecord(data).targets)
      .map(recordOf)
      .map(({ id, name, relationType, territoryCode }) => ({
        id: textOf(id),
        name: textOf(name),
        relationType: textOf(relationType),
        territoryCode: cleanText(territoryCode),
      })),
  );

/** The wanted one, or the first when nobody was named. In place of somebody who isn't listed any more stands nobody. */
export const chooseTarget = (targets: readonly PgcSubmissionTarget[], wantedId: string | null) =>
  wantedId ? targets.find(({ id }) => id === wantedId) : targets[0];

/** Why a principal can't hand anything in yet; "" when they can. `targets` is absent while they are read. */
export function targetFinding(targets: readonly PgcSubmissionTarget[] | undefined, chosenId: string | undefined) {
  if (!targets) return '正在读取可提交艺人，请稍后再试。';
  if (targets.length === 0) return NO_TARGETS;
  return chosenId ? '' : NO_TARGET_CHOSEN;
}
