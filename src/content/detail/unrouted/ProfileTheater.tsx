/*
 * Connects one film of a person's page to TheaterView. The film is built from the work and the
 * page's person, useDetailPlayback runs it, and the view receives the playback state together with
 * callbacks that change it. Only the minimized and the expanded caption states live here. Leaving
 * for the author, sharing and reporting are also settled here, as they need the router and the
 * page's person.
 */
import { useState } from 'react';
import { useLocation, useNavigate } from 'react-router';
import { useRequireAuth } from '#access/useRequireAuth.ts';
import { CONTROL_BUTTON_STYLE } from '#content/detail/detailProps.ts';
import { useDetailPlayback } from '#content/feed/playback/useDetailPlayback.ts';
import { addressOrNull } from '#core/address.ts';
import type { TheaterPartProps } from '#people/profileParts.ts';
import { buildTheaterItem } from '#people/unrouted/galleryWork.ts';
import { profilePath, publicCreatorPath } from '#records/person/personPaths.ts';
import { publicLink, sharePage } from '#social/shareLink.ts';
import { useReport } from '#social/useReport.ts';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';
import { TheaterView } from './TheaterView.tsx';

/** The `Theater` part of a person's page: one of their films, played over the page. */
export function ProfileTheater({ work, artist, profileId, officialWebMode, onClose }: TheaterPartProps) {
  const { copy } = useI18n();
  const { pathname, search } = useLocation();
  const navigate = useNavigate();
  const requireAuth = useRequireAuth();
  const report = useReport({ blockOffer: null });
  const item = buildTheaterItem(work, artist, profileId);
  const playback = useDetailPlayback(item, false, item.__profilePlaybackSources);
  const [isMinimized, setMinimized] = useState(false);
  const [isCaptionExpanded, setCaptionExpanded] = useState(false);
  // Without a source there is nothing to show. This return must stay below all the hooks, since
  // React needs the same hooks in the same order at each render.
  if (!playback.source) return null;

  const { id = '', authorId = '', author, avatar, location, title = '', caption } = item;
  // Null when the author's id gives no usable path; then the author can't be opened and sharing
  // does nothing.
  const authorPath = addressOrNull(() => profilePath(authorId));

  // Closes the film in every case, then navigates only if the author is someone other than the
  // person whose page lies underneath. For the page's own person, closing is already the way
  // there.
  function openAuthor() {
    onClose();
    if (!authorPath || authorId === profileId) return;
    // The state takes along what is already known of the author, and the way back: returnTo holds
    // the path with its query, such as /profile/host, and fromTheater the film's id.
    navigate(officialWebMode ? publicCreatorPath(authorId) : authorPath, {
      state: { authorId, author, avatar, location, returnTo: pathname + search, fromTheater: id },
    });
  }

  // Shares the address of the author's page, not one of the film itself. An empty caption gives
  // way to the person's bio.
  function share() {
    if (!authorPath) return;
    void sharePage({ title, text: caption || artist.bio, url: publicLink(authorPath) }, copy.feed.feedback.shareCopied);
  }

  // Each toggle passes on the opposite of the value this render has. The report goes through
  // requireAuth, which decides when it runs, and a film without an author sends null as the target
  // user instead of an empty string.
  return (
    <TheaterView
      activeTheater={item}
      activeTheaterPlaybackSource={playback.source}
      isPlaying={playback.isPlaying}
      isTheaterMuted={playback.isMuted}
      isTheaterMinimized={isMinimized}
      isCaptionExpanded={isCaptionExpanded}
      theaterCurrentTime={playback.currentTime}
      theaterDuration={playback.duration}
      theaterProgress={playback.progress}
      theaterControlButtonStyle={CONTROL_BUTTON_STYLE}
      detailVideoElRef={playback.videoRef}
      videoDetailRef={playback.frameRef}
      updateTheaterProgress={playback.updateProgress}
      onClose={onClose}
      onMinimize={() => setMinimized(true)}
      onUnminimize={() => setMinimized(false)}
      onTogglePlay={() => playback.setPlaying(!playback.isPlaying)}
      onToggleMute={() => playback.setMuted(!playback.isMuted)}
      onToggleCaption={() => setCaptionExpanded(!isCaptionExpanded)}
      onToggleFullscreen={playback.toggleFullscreen}
      onSeek={playback.seekToPress}
      onPlaybackError={playback.tryNextSource}
      onOpenAuthor={openAuthor}
      onShare={share}
      onReportContent={() =>
        requireAuth(() => report({ targetType: 'VIDEO', targetId: id, targetUserId: authorId || null }))
      }
    />
  );
}
