import { useEffect } from 'react';
import { useLocation, useNavigationType, useSearchParams } from 'react-router';
import { useServerData } from '#core/data/useServerData.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { useTyped } from '#core/session/useTyped.ts';
import { cleanText, joinTexts } from '#core/texts.ts';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';
import { useCityName } from '#ui/territory/TerritorySelector.tsx';
import {
  chooseTarget,
  holdsCreatorRole,
  listUserRoles,
  loadSubmissionTargets,
  targetFinding,
  type WorkKind,
  workOrigin,
} from './submitter.ts';

export type Submitter = ReturnType<typeof useSubmitter>;

interface TypedSubmitter {
  location: string;
  targetId: string | null;
}

/** The history entry that the last link to a person's form has made. */
let lastFollowed = '';

/** Whoever follows a link means its person, not one they chose there before. Who comes back finds their choice. */
function useFollowedLink(askedId: string | null, forgetChoice: () => void) {
  const { key } = useLocation();
  const isFollowed = useNavigationType() === 'PUSH';
  useEffect(() => {
    // A window that changes its width draws the form anew.
    if (!askedId || !isFollowed || key === lastFollowed) return;
    lastFollowed = key;
    forgetChoice();
  }, []);
}

/** The fields that both kinds of work share: the place shown, and the person whom a principal hands it in for. */
export function useSubmitter(
  kind: WorkKind,
  about: string,
  stored: { location: string; authorId: string } | undefined,
) {
  const { territoryRequired } = useI18n().copy.publish;
  const user = useAuthStore((session) => session.user);
  const askedId = useSearchParams()[0].get('targetAuthorId');
  const blank: TypedSubmitter = { location: stored?.location ?? '', targetId: null };
  // The film that was begun before isn't for the person whom a story goes out for.
  const typedFor = {
    VIDEO: useTyped('film submitter', blank, { about }),
    IMAGE_STORY: useTyped('story submitter', blank, { about }),
  };
  const [typed, change, { reset }] = typedFor[kind];
  useFollowedLink(askedId, () => {
    for (const [, change] of Object.values(typedFor)) change((latest) => ({ ...latest, targetId: null }));
  });

  const roles = listUserRoles(user);
  const isPrincipal = roles.includes('principal');
  const choosesPerson = isPrincipal && !stored;
  const correctsTheirs = isPrincipal && Boolean(stored?.authorId) && stored?.authorId !== user?.id;
  const needsPerson = choosesPerson || correctsTheirs;
  const targets = useServerData([askedId], loadSubmissionTargets, {
    enabled: needsPerson,
    failure: '读取可提交艺人失败',
  });
  const listed = correctsTheirs ? targets.data?.filter(({ id }) => id === stored?.authorId) : targets.data;
  const target = chooseTarget(listed ?? [], correctsTheirs ? null : (typed.targetId ?? askedId));
  const isOwnWork = target?.relationType === 'SELF' || target?.id === user?.id;
  const theirPlace = useCityName((!isOwnWork && target?.territoryCode) || '');
  // Whoever hands a work in for somebody else may live at the other end of the country.
  const usualPlace = correctsTheirs || (target && !isOwnWork) ? theirPlace : cleanText(user?.locationLabel);
  const location = typed.location.trim() ? typed.location : usualPlace;
  const territoryCode = target?.territoryCode || cleanText(user?.territoryCode);

  function findTargetProblem() {
    if (!needsPerson) return '';
    if (targets.status !== 'failed') return targetFinding(listed, target?.id);
    return joinTexts([targets.message, '正在重新读取可提交艺人，请稍后再试。'], '\n');
  }

  return {
    userId: user?.id ?? '',
    isCreator: holdsCreatorRole(roles),
    isPrincipal,
    choosesPerson,
    targets,
    target,
    pickTarget: (targetId: string) => change((latest) => ({ ...latest, targetId })),
    isOwnWork,
    location,
    setLocation: (location: string) => change((latest) => ({ ...latest, location })),
    reset,
    /** What keeps any work from being handed in; "" when nothing does. */
    finding: findTargetProblem() || (territoryCode ? '' : territoryRequired),
    originAt: (place: string) => workOrigin(place, territoryCode, choosesPerson ? target?.id : undefined),
  };
}
