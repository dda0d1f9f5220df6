/*
 * Hands a set of plain views to the shared ProfilePage, which does the loading and acting, and
 * wraps the result in the class that the plain styles hang on.
 */
import { ProfilePage } from '#people/ProfilePage.tsx';
import type { ProfileParts } from '#people/profileParts.ts';
import { ProfileChapterNav } from './ProfileChapterNav.tsx';
import { ProfileCreations } from './ProfileCreations.tsx';
import { ProfileGoods } from './ProfileGoods.tsx';
import { ProfileHero, ProfileLoadingView } from './ProfileHero.tsx';
import { ProfilePerformances } from './ProfilePerformances.tsx';
import { ProfileSummary } from './ProfileSummary.tsx';
import { ProfileTravel } from './ProfileTravel.tsx';
import './plainProfile.css';

/**
 * Theater is the one part left unset, so ProfilePage gets none unless the presentation prop brings
 * it.
 */
const PLAIN_PARTS: ProfileParts = {
  // Adds no wrapper of its own; the children are laid out straight inside the page.
  Overview: ({ children }) => children,
  Hero: ProfileHero,
  Summary: ProfileSummary,
  Chapters: ProfileChapterNav,
  Creations: ProfileCreations,
  Status: ProfileLoadingView,
  Travel: ProfileTravel,
  Performances: ProfilePerformances,
  Goods: ProfileGoods,
};

interface PlainProfilePageProps {
  officialWebMode?: boolean;
  /** Takes the place of single parts. */
  presentation?: Partial<ProfileParts>;
}

/** A person's page in its own plain parts. They stand apart, so that the official design doesn't load them. */
export function PlainProfilePage({ officialWebMode, presentation }: PlainProfilePageProps) {
  // The caller's parts are spread last, so they win: with only Summary given, every other part
  // stays plain.
  return (
    <div className="plain-profile">
      <ProfilePage officialWebMode={officialWebMode} presentation={{ ...PLAIN_PARTS, ...presentation }} />
    </div>
  );
}
