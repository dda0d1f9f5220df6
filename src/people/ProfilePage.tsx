import { useEffect, useRef } from 'react';
import { recordOf } from '#core/serverValues.ts';
import { CreatorPageKit } from './kit/CreatorPageKit.ts';
import { useProfile } from './useProfile.ts';
import './profilePage.css';

interface ProfilePageProps {
  /** The page may lead to the public pages of the web site. */
  officialWebMode?: boolean;
  /** The parts that draw the page. */
  presentation?: CreatorPageKit;
}

/** A person and their works. */
export function ProfilePage({ officialWebMode = false, presentation = CreatorPageKit }: ProfilePageProps) {
  const { Hero, Summary, Creations, Status } = presentation;
  const { page, opensAtWorks, goBack, goHome, openWork } = useProfile(officialWebMode);
  const chapter = useRef<HTMLDivElement>(null);
  const shownId = page.data?.id;

  useEffect(() => {
    if (shownId && opensAtWorks) chapter.current?.scrollIntoView();
  }, [shownId, opensAtWorks]);

  if (page.status !== 'ready') {
    const isFailed = page.status === 'failed';
    return (
      <div className="web-creator-profile">
        <Status
          error={isFailed}
          isMissing={isFailed && recordOf(page.error).status === 404}
          onRetry={page.reload}
          onBack={goHome}
        />
      </div>
    );
  }

  const { id, person, blockbusters, vlogs, stories } = page.data;
  const works = [...blockbusters, ...vlogs, ...stories];
  return (
    <div className="web-creator-profile" key={id}>
      <Hero artist={person} works={works} onBack={goBack} />
      <Summary artist={person} />
      <div id="creator-panel-creations" className="creator-panel" ref={chapter}>
        <Creations
          blockbusters={blockbusters}
          vlogs={vlogs}
          stories={stories}
          onOpenTheater={openWork}
          onOpenStory={openWork}
        />
      </div>
    </div>
  );
}
