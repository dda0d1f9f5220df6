/*
 * Gathers what can be done about a person into one object, which the profile page spreads into its
 * summary. The hooks for favourites, follows and reports do the work; this one tells them whom
 * they act on and puts a login before the actions that need one.
 */
import { useLocation, useNavigate } from 'react-router';
import { useRequireAuth } from '#access/useRequireAuth.ts';
import { addressOrNull } from '#core/address.ts';
import { useServerData } from '#core/data/useServerData.ts';
import { useIsShown } from '#core/useIsShown.ts';
import { loadSubscriptionStatus } from '#people/profilePageData.ts';
import type { Profile } from '#people/useProfile.ts';
import { GUEST_FEED_PATH } from '#platform/surface.ts';
import { profilePath } from '#records/person/personPaths.ts';
import { publicLink, sharePage } from '#social/shareLink.ts';
import { useFavorite } from '#social/useFavorite.ts';
import { useReport } from '#social/useReport.ts';
import { browserFeedback } from '#ui/browser/browserFeedback.ts';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';
import { useFollow } from './useFollow.ts';

export type ProfileActions = ReturnType<typeof useProfileActions>;

/** What a visitor can do about a person. An action that has nobody to act on is left out. */
export function useProfileActions({ id, target, person, page, officialWebMode }: Profile) {
  const { pathname, search } = useLocation();
  const navigate = useNavigate();
  const requireAuth = useRequireAuth();
  const { messagingReady } = useI18n().copy.profile;
  // An empty id means that nobody is known to act on, and nobody reports or subscribes to
  // themselves.
  const isOther = target.id !== '' && !target.isSelf;

  const { favorite, toggle } = useFavorite({
    targetType: 'PROFILE',
    targetId: id,
    url: pathname + search,
    title: person.name,
    desc: person.bio,
    img: person.avatar,
  });
  const follow = useFollow(person, isOther ? page.data?.profile.isFollowing : undefined);
  const subscription = useServerData([target.id], () => loadSubscriptionStatus(target.id), {
    enabled: isOther && !officialWebMode,
  });

  // Where no path can be made from the id, the present address is shared, query included.
  function share() {
    const shared = {
      title: `${person.name} · QuenloTavrin`,
      text: `在QuenloTavrin查看${person.name}的人物专题。`,
      url: publicLink(addressOrNull(() => profilePath(id)) ?? pathname + search),
    };
    void sharePage(shared, '人物专题链接已复制。', '分享失败，请稍后再试。');
  }

  // The block may be answered after the visitor has moved on. Without this check they would be
  // pulled from their new page to the feed.
  const isShown = useIsShown();
  const report = useReport({ blockReason: '作者页投诉后屏蔽' });
  const reportPerson = () =>
    report({ targetType: 'USER', targetId: id, targetUserId: id, detail: `PROFILE:${id}` }, () => {
      if (isShown.current) navigate(GUEST_FEED_PATH);
    });

  // A status that is still loading, failed or was never asked for has no data and gets the same
  // notice as no subscription.
  function openSubscription() {
    if (subscription.data?.hasActiveSubscription) navigate('/guest/me');
    else browserFeedback.alert('该功能暂未开放。');
  }

  return {
    isProfileFavorited: favorite,
    isFollowing: follow.isFollowing,
    onToggleProfileFavorite: id ? toggle : undefined,
    onShare: share,
    onReportProfile: isOther ? () => requireAuth(reportPerson) : undefined,
    onFollow: () => requireAuth(follow.toggle),
    onMessage: () => requireAuth(() => browserFeedback.alert(messagingReady)),
    onSubscription: () => requireAuth(openSubscription),
  };
}
