/*
 * Reads one person and draws them with the parts that the caller hands over, so one flow of data
 * serves several designs. ProfilePage makes the read and passes it to Person, which settles
 * loading and failure first and then lays out hero, summary, tabs and the open chapter. Chapter
 * turns the chosen tab into its content. What has been opened on the page, such as the avatar or a
 * film, is state of Person, while the choice of chapter comes from `useChapters`.
 */
import { Suspense, useState } from 'react';
import { useRequireAuth } from '#access/useRequireAuth.ts';
import { useAfterFirstPicture } from '#core/firstPicture.ts';
import { lazyScreen } from '#core/lazyScreen.tsx';
import { recordOf } from '#core/serverValues.ts';
import { FirstLaunchGuideOverlay } from '#ui/guide/FirstLaunchGuideOverlay.tsx';
import { PageStatus } from '#ui/page/PageStatus.tsx';
import { AvatarModal } from './AvatarModal.tsx';
import { useProfileActions } from './actions/useProfileActions.ts';
import { type ChapterKey, type ChapterTab, sellerScope } from './chapters/chapters.ts';
import { PendingChapter } from './chapters/PendingChapter.tsx';
import { ProfilePerformancesChapter } from './chapters/ProfilePerformancesChapter.tsx';
import { useChapters } from './chapters/useChapters.ts';
import type { ProfileParts } from './profileParts.ts';
import { type Profile, useProfile } from './useProfile.ts';
import { useWaysOut } from './useWaysOut.ts';
import { allWorks, type ProfileWork } from './works/profileWork.ts';
import '#ui/page/paper.css';
import './profilePage.css';

/**
 * Loaded on demand, which is why Person wraps the open chapter in Suspense: a tab pressed before
 * the code has arrived shows the loading text meanwhile.
 */
const ProfileTravelChapter = lazyScreen(() => import('./chapters/ProfileTravelChapter.tsx'), 'ProfileTravelChapter');
const ProfileGoodsChapter = lazyScreen(() => import('./chapters/ProfileGoodsChapter.tsx'), 'ProfileGoodsChapter');

interface ProfilePageProps {
  /** The official design, whose works and offers open on the pages that the web site has too. */
  officialWebMode?: boolean;
  presentation: ProfileParts;
}

/** Where everything about a person meets: who they are, their works, journeys and stays, shows and goods. */
export function ProfilePage({ officialWebMode = false, presentation }: ProfilePageProps) {
  const profile = useProfile(officialWebMode);
  const { Travel, Goods } = presentation;
  // The person shows without these, and they are there by the time that a tab is pressed.
  useAfterFirstPicture(() => {
    // The parts of a design may be lazy themselves, so they are fetched along with the chapters
    // that use them. A part without `preload` is skipped, and nothing waits for the results.
    for (const part of [ProfileTravelChapter, Travel, ProfileGoodsChapter, Goods]) void part.preload?.();
  });

  return (
    <div className={`profile-page${officialWebMode ? ' web-creator-profile' : ''}`}>
      <Person key={profile.key} profile={profile} parts={presentation} />
    </div>
  );
}

interface PersonProps {
  profile: Profile;
  parts: ProfileParts;
}

/**
 * ProfilePage gives this the profile's key, so another person mounts it anew and an open avatar,
 * film or biography does not carry over. The hooks all stand above the early return for the
 * status, because React needs the same hooks in the same order on each render.
 */
function Person({ profile, parts }: PersonProps) {
  const { Overview, Hero, Summary, Chapters, Status, Theater } = parts;
  const { page, person, target, officialWebMode } = profile;
  const { goBack, goHome, openWork } = useWaysOut(officialWebMode);
  const requireAuth = useRequireAuth();
  const actions = useProfileActions(profile);
  // `isBackAtPlace` is split off because the open chapter needs it; the rest goes to the tabs as
  // it is.
  const { isBackAtPlace, ...chapters } = useChapters(profile);
  const [isBioExpanded, setBioExpanded] = useState(false);
  const [isAvatarOpen, setAvatarOpen] = useState(false);
  // The work playing in the theatre, or undefined when none is. It is set only in a design that
  // has a Theater and is not in `officialWebMode`; otherwise a work opens by navigation.
  const [film, setFilm] = useState<ProfileWork>();

  if (profile.showsStatus) {
    const error = page.status === 'failed';
    // A failed page is told apart by its status: 404 says that the person is missing, 401 adds a
    // login that reloads the page afterwards, and another one, such as 500, leaves the general
    // error with its retry.
    const { status } = recordOf(error && page.error);
    return (
      <Status
        error={error}
        isMissing={status === 404}
        onLogin={status === 401 ? () => requireAuth(page.reload) : undefined}
        onRetry={page.reload}
        onBack={goHome}
      />
    );
  }

  const { activeTab, chapterTabs } = chapters;
  // Hero and summary take the works as one list, for the count too, while the creations chapter
  // gets them in their separate groups.
  const works = allWorks(profile.works);
  return (
    <>
      {isAvatarOpen && <AvatarModal avatar={person.avatar} onClose={() => setAvatarOpen(false)} />}
      {film && Theater && (
        <Theater
          key={film.id}
          work={film}
          artist={person}
          profileId={profile.id}
          officialWebMode={officialWebMode}
          onClose={() => setFilm(undefined)}
        />
      )}
      <Overview>
        <Hero artist={person} works={works} onBack={goBack} />
        <Summary
          artist={person}
          remoteProfile={target.isSelf ? undefined : page.data?.profile}
          workCount={works.length}
          isBioExpanded={isBioExpanded}
          onToggleBio={() => setBioExpanded(!isBioExpanded)}
          onOpenAvatarModal={() => setAvatarOpen(true)}
          {...actions}
        />
      </Overview>
      <Chapters {...chapters} />
      <div
        id={`creator-panel-${activeTab}`}
        className={`creator-chapter creator-chapter-${activeTab}`}
        {...(officialWebMode && { role: 'tabpanel', 'aria-labelledby': `creator-tab-${activeTab}` })}
      >
        <Suspense fallback={<PageStatus kind="loading" text="正在加载…" />}>
          <Chapter
            chapter={activeTab}
            chapterTabs={chapterTabs}
            isBackAtPlace={isBackAtPlace}
            profile={profile}
            parts={parts}
            onOpenFilm={Theater && !officialWebMode ? setFilm : openWork}
          />
        </Suspense>
      </div>
      {!officialWebMode && !film && <FirstLaunchGuideOverlay surface="profile" />}
    </>
  );
}

interface ChapterProps extends PersonProps {
  chapter: ChapterKey;
  chapterTabs: readonly ChapterTab[];
  isBackAtPlace: boolean;
  onOpenFilm: (film: ProfileWork) => void;
}

function Chapter({ chapter, chapterTabs, isBackAtPlace, profile, parts, onOpenFilm }: ChapterProps) {
  const { id, page, person, works, pendingWorks, officialWebMode } = profile;
  const { openStory } = useWaysOut(officialWebMode);
  // Travel takes the whole scope, goods only its `hostUserId`. Both come from this one call, so
  // the two chapters agree on whose storefront they belong to.
  const scope = sellerScope(id, person.roles, page.data?.chiefId ?? '');

  switch (chapter) {
    // Works already known are shown while others are still being read or have failed. With two
    // works and a pending read both blocks appear; with none and a pending read only the notice
    // does, so the chapter doesn't look empty too early.
    case 'creations':
      return (
        <>
          {(allWorks(works).length > 0 || !pendingWorks) && (
            <parts.Creations {...works} onOpenTheater={onOpenFilm} onOpenStory={openStory} />
          )}
          {pendingWorks && <PendingChapter read={pendingWorks} subject="作品" />}
        </>
      );
    case 'tours':
      return (
        <ProfileTravelChapter
          presentation={parts.Travel}
          officialWebMode={officialWebMode}
          scope={scope}
          authorName={person.name}
          authorLocation={person.location}
          prefetchedTravelPage={page.data?.travelPage}
          isBackAtPlace={isBackAtPlace}
        />
      );
    case 'performances':
      return <ProfilePerformancesChapter presentation={parts.Performances} profile={profile} />;
    // An absent target id is the empty string, hence `||` and not `??`: the profile's key then
    // takes its place.
    case 'goods':
      return (
        <ProfileGoodsChapter
          presentation={parts.Goods}
          officialWebMode={officialWebMode}
          profileId={profile.target.id || profile.key}
          prefetchedShowcase={page.data?.showcase}
          person={person}
          chapterTabs={chapterTabs}
          storefrontHostUserId={scope.hostUserId}
        />
      );
  }
}
