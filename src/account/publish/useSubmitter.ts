import { useState } from 'react';
import { useSearchParams } from 'react-router';
import { useServerData } from '#core/data/useServerData.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { cleanText } from '#core/texts.ts';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';
import { useCityName } from '#ui/territory/TerritorySelector.tsx';
import {
  chooseTarget,
  holdsCreatorRole,
  listUserRoles,
  loadSubmissionTargets,
  targetFinding,
  workOrigin,
} from './submitter.ts';

export type Submitter = ReturnType<typeof useSubmitter>;

interface SubmitterFields {
  location?: string;
  targetId?: string | null;
}

/** The fields that both kinds of work share: the place shown, and the person whom a principal hands it in for. */
export function useSubmitter(isEditing: boolean, initial: SubmitterFields) {
  const { territoryRequired } = useI18n().copy.publish;
  const user = useAuthStore((session) => session.user);
  const askedId = useSearchParams()[0].get('targetAuthorId');
  const [pickedId, pickTarget] = useState(initial.targetId ?? null);
  const [typedLocation, setLocation] = useState(initial.location ?? '');

  const roles = listUserRoles(user);
  const isPrincipal = roles.includes('principal');
  const choosesPerson = isPrincipal && !isEditing;
  const targets = useServerData([askedId], loadSubmissionTargets, {
    enabled: choosesPerson,
    failure: '读取可提交艺人失败',
  });
  const target = chooseTarget(targets.data ?? [], pickedId ?? askedId);
  const isOwnWork = target?.relationType === 'SELF' || target?.id === user?.id;
  const theirPlace = useCityName((!isOwnWork && target?.territoryCode) || '');
  // Whoever hands a work in for somebody else may live at the other end of the country.
  const usualPlace = target && !isOwnWork ? theirPlace : cleanText(user?.locationLabel);
  const location = typedLocation.trim() ? typedLocation : usualPlace;
  const territoryCode = target?.territoryCode || cleanText(user?.territoryCode);
  const listed = targets.status === 'failed' ? [] : targets.data;

  return {
    userId: user?.id ?? '',
    isCreator: holdsCreatorRole(roles),
    isPrincipal,
    choosesPerson,
    targets,
    target,
    pickedId: target?.id ?? pickedId,
    pickTarget,
    isOwnWork,
    location,
    typedLocation,
    setLocation,
    isChanged: pickedId !== (initial.targetId ?? null) || typedLocation !== (initial.location ?? ''),
    /** What keeps any work from being handed in; "" when nothing does. */
    finding: (choosesPerson && targetFinding(listed, target?.id)) || (territoryCode ? '' : territoryRequired),
    originAt: (place: string) => workOrigin(place, territoryCode, target?.id),
  };
}
