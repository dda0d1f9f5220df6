import type { ComponentType, ReactNode, Ref } from 'react';
import type { PersonProfile } from '#records/person/personProfile.ts';
import type { ProfileActions } from './actions/useProfileActions.ts';
import type { ChapterKey, ChapterTab } from './chapters/chapters.ts';
import type { GoodsProps } from './chapters/ProfileGoodsChapter.tsx';
import type { PerformancesProps } from './chapters/ProfilePerformancesChapter.tsx';
import type { TravelProps } from './chapters/ProfileTravelChapter.tsx';
import type { ProfilePerson } from './person/profilePerson.ts';
import type { ProfileWork, ProfileWorks } from './works/profileWork.ts';

type MaybeLazy<Props> = ComponentType<Props> & { preload?: () => unknown };

/** The parts that draw a person's page. They are views: the page loads and acts. */
export interface ProfileParts {
  Overview: ComponentType<{ children: ReactNode }>;
  Hero: ComponentType<HeroProps>;
  Summary: ComponentType<SummaryProps>;
  Chapters: ComponentType<ChapterNavProps>;
  Creations: ComponentType<CreationsProps>;
  Status: ComponentType<StatusProps>;
  Travel: MaybeLazy<TravelProps>;
  Performances: ComponentType<PerformancesProps>;
  Goods: MaybeLazy<GoodsProps>;
  /** Plays a film over the page in the plain presentation. Without it a film opens on a page of its own. */
  Theater?: ComponentType<TheaterPartProps>;
}

export interface HeroProps {
  artist: ProfilePerson;
  works: readonly ProfileWork[];
  onBack: () => void;
}

export interface SummaryProps extends ProfileActions {
  artist: ProfilePerson;
  remoteProfile?: PersonProfile;
  workCount: number;
  isBioExpanded: boolean;
  onToggleBio: () => void;
  onOpenAvatarModal: () => void;
}

export interface ChapterNavProps {
  /** For the place where the tabs begin. Not for the tabs: while they stick to the top, nothing scrolls to them. */
  chapterNavRef: Ref<HTMLDivElement>;
  chapterTabs: readonly ChapterTab[];
  activeTab: ChapterKey;
  onSelectTab: (key: ChapterKey) => void;
}

export interface CreationsProps extends ProfileWorks {
  onOpenTheater: (video: ProfileWork) => void;
  onOpenStory: (story: ProfileWork) => void;
}

export interface StatusProps {
  error: boolean;
  /** The server knows no such person. */
  isMissing: boolean;
  /** Given to a visitor who asks for their own page. */
  onLogin?: () => void;
  onRetry: () => void;
  onBack: () => void;
}

export interface TheaterPartProps {
  work: ProfileWork;
  artist: ProfilePerson;
  profileId: string;
  officialWebMode: boolean;
  onClose: () => void;
}
