/*
 * Shows a small view of the work under review: a player when there is a playable address, a still
 * tile otherwise, with links to open it elsewhere. mediaOf picks the addresses; those the player
 * uses pass through useSteadyAddress first. The larger view belongs to the caller, which opens it
 * on onEnlarge.
 */
import { ExternalLink, Maximize2 } from 'lucide-react';
import { type CSSProperties, useRef } from 'react';
import { MediaTile } from '#ui/console/Media.tsx';
import { useSteadyAddress } from '#ui/pictures/useSteadyAddress.ts';
import { mediaOf } from './contentReview.ts';
import type { QueuedContent } from './queuedContent.ts';

function MediaLink({ href, children }: { href: string; children: string }) {
  return (
    <a href={href} target="_blank" rel="noreferrer">
      <ExternalLink size={14} aria-hidden />
      {children}
    </a>
  );
}

/** The work itself, and the ways to see it larger. */
export function ContentPreview({ item, onEnlarge }: { item: QueuedContent; onEnlarge: () => void }) {
  const { playable, poster, playableLink, posterLink, sourceLink, aspectRatio } = mediaOf(item);
  // The address is also the video's key, so another address mounts a new player and the place
  // reached in the film is lost.
  const film = useSteadyAddress(playable);
  const cover = useSteadyAddress(poster);
  // Stays null while the tile is drawn instead of the player, hence the optional call in enlarge.
  const player = useRef<HTMLVideoElement>(null);
  const videoHint = playable ? '可直接在此回放当前版本' : '当前没有可播放的视频地址';

  function enlarge() {
    // The card stays mounted behind the larger view, so without the pause both films could play at
    // once.
    player.current?.pause();
    onEnlarge();
  }

  return (
    <div className="content-preview">
      <figure
        title={item.isImageStory ? '当前图文首图预览' : videoHint}
        style={{ '--tile-shape': aspectRatio } as CSSProperties}
      >
        {playable ? (
          // biome-ignore lint/a11y/useMediaCaption: What people hand in comes without captions.
          <video
            key={film.address}
            ref={player}
            className="console-tile"
            aria-label={item.title}
            src={film.address}
            poster={cover.address}
            onError={film.onError}
            controls
            playsInline
            preload="metadata"
          />
        ) : (
          <MediaTile url={poster} alt={item.title} />
        )}
        <figcaption>{item.isImageStory ? '图文首图' : '当前版本预览'}</figcaption>
      </figure>
      {item.isImageStory && posterLink ? (
        <MediaLink href={posterLink}>查看首图</MediaLink>
      ) : playableLink ? (
        <MediaLink href={playableLink}>回放当前版本</MediaLink>
      ) : (
        <button type="button" disabled>
          <ExternalLink size={14} aria-hidden />
          回放当前版本
        </button>
      )}
      {sourceLink && <MediaLink href={sourceLink}>查看原片</MediaLink>}
      {playable && (
        <button type="button" onClick={enlarge}>
          <Maximize2 size={14} aria-hidden />
          弹窗预览
        </button>
      )}
    </div>
  );
}
