/*
 * Draws the row of chapter buttons, with an empty anchor before it as the place to scroll to.
 */
import { BookOpen, Compass, Drama, ShoppingBag } from 'lucide-react';
import type { ChapterNavProps } from '#people/profileParts.ts';

/**
 * Each chapter key needs an entry here, because the icon is drawn without a fallback.
 */
const ICONS = { creations: BookOpen, tours: Compass, performances: Drama, goods: ShoppingBag };

export function ProfileChapterNav({ chapterNavRef, chapterTabs, activeTab, onSelectTab }: ChapterNavProps) {
  return (
    <>
      <div className="creator-chapter-anchor" ref={chapterNavRef} />
      <nav className="plain-chapters" aria-label="人物专题章节">
        {chapterTabs.map(({ key, label }) => {
          // Creations gets no onboarding target: React leaves out an attribute that is undefined.
          // The goods tab gets 'profile-tab-goods'.
          const Icon = ICONS[key];
          return (
            <button
              key={key}
              type="button"
              data-chapter={key}
              data-onboarding-target={key === 'creations' ? undefined : `profile-tab-${key}`}
              aria-pressed={key === activeTab}
              onClick={() => onSelectTab(key)}
            >
              <Icon size={16} aria-hidden="true" />
              {label}
            </button>
          );
        })}
      </nav>
    </>
  );
}
