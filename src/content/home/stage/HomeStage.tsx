/*
 * Shows one work as a large picture or film with its words and controls on top. The work's
 * addresses are derived anew on each render, and whether there is a film decides between the video
 * with its controls and a still with a plain icon. `useStageVideo` holds the playing state and
 * hands over `element`, which is spread onto the video and keeps both in step. Film and fullscreen
 * report their failures through the same `message`.
 */
import { ArrowRight, Images, type LucideIcon, Maximize, Minimize, Pause, Play, Volume2, VolumeX } from 'lucide-react';
import { type ButtonHTMLAttributes, useEffect, useRef, useState } from 'react';
import { Link } from 'react-router';
import { SeekBar } from '#content/detail/player/SeekBar.tsx';
import { homeAuthorName, homeItemLocation, homeItemTitle, homePlayableUrl, homePosterUrl } from '#content/home/home.ts';
import { publicCreatorPath } from '#records/person/personPaths.ts';
import type { ContentItem } from '#records/work/contentItem.ts';
import { publicStoryPath } from '#records/work/workPaths.ts';
import { OfficialMediaImage } from '#site/PublicMedia.tsx';
import { useStageVideo } from './useStageVideo.ts';
import './homeStage.css';

/** The selected work across the whole width. Give it the work's id as key: every work starts afresh. */
export function HomeStage({ work }: { work: ContentItem }) {
  const [message, setMessage] = useState('');
  // Its effect starts the film only when the stage mounts. With the same key, another work would
  // inherit the message, position and loaded state of the one before, and its film would not be
  // started.
  const video = useStageVideo(setMessage);
  // The notice stays until another message replaces it or a start by the play button clears it.
  const fullscreen = useFullscreen(() => setMessage('当前无法全屏，可以进入内容详情查看。'));
  const poster = homePosterUrl(work);
  // Empty when the work has no address that can be played. No video is rendered then, so the
  // hook's ref stays null and its effect does nothing.
  const film = homePlayableUrl(work);
  const storyPath = publicStoryPath(work);

  return (
    <div className="home-stage" ref={fullscreen.ref}>
      <div className="home-stage-media">
        <OfficialMediaImage src={poster} decorative fetchPriority="high" />
        {film && (
          <video
            {...video.element}
            src={film}
            poster={poster || undefined}
            preload="metadata"
            playsInline
            loop
            data-loaded={video.isLoaded}
          />
        )}
      </div>
      <Link className="home-stage-cover" to={storyPath} aria-label={`打开主视频：${homeItemTitle(work)}`} />
      <div className="home-stage-foot">
        <StageWords work={work} />
        <p className="home-stage-message" role="status">
          {message}
        </p>
        <div className="home-stage-controls">
          {film ? (
            <IconButton
              label={video.isPlaying ? '暂停视频' : '播放视频'}
              icon={video.isPlaying ? Pause : Play}
              onClick={video.togglePlay}
            />
          ) : (
            <span className="home-stage-still">
              <Images size={20} strokeWidth={1.5} aria-hidden="true" />
            </span>
          )}
          <Link className="home-stage-whole" to={storyPath}>
            {film ? '观看完整内容' : '阅读完整内容'}
          </Link>
          {film && <SeekBar position={video.position} duration={video.duration} onSeek={video.seek} />}
          {film && (
            <IconButton
              label={video.isMuted ? '开启声音' : '静音'}
              icon={video.isMuted ? VolumeX : Volume2}
              aria-pressed={!video.isMuted}
              onClick={video.toggleSound}
            />
          )}
          {document.fullscreenEnabled && (
            <IconButton
              label={fullscreen.isActive ? '退出全屏' : '全屏查看内容'}
              icon={fullscreen.isActive ? Minimize : Maximize}
              onClick={fullscreen.toggle}
            />
          )}
        </div>
      </div>
    </div>
  );
}

function StageWords({ work }: { work: ContentItem }) {
  // The title falls back to the caption and then to the deck. A work with only a deck would show
  // the same text twice, so the summary is left out when it equals the title.
  const title = homeItemTitle(work);
  const summary = work.deck?.trim();
  // A blank author id leads to the list of creators on the shop page instead of a broken address.
  const creatorPath = publicCreatorPath(work.authorId?.trim());
  return (
    <div className="home-stage-words">
      <Link className="home-stage-byline" to={creatorPath}>
        <span>
          {homeAuthorName(work)} <i>/</i> {homeItemLocation(work)}
        </span>
      </Link>
      <h1>
        <Link to={publicStoryPath(work)}>{title}</Link>
      </h1>
      {summary && summary !== title && <p>{summary}</p>}
      <Link className="home-stage-creator" to={creatorPath}>
        进入人物专题
        <ArrowRight size={16} strokeWidth={1.5} aria-hidden="true" />
      </Link>
    </div>
  );
}

/**
 * The label is required because the icon is hidden from screen readers and the button has no other
 * text.
 */
interface IconButtonProps extends ButtonHTMLAttributes<HTMLButtonElement> {
  label: string;
  icon: LucideIcon;
}

/**
 * The remaining attributes are spread last, so a caller's `onClick` and `aria-pressed` reach the
 * button, and a `title` of its own would win over the label.
 */
const IconButton = ({ label, icon: Icon, ...attributes }: IconButtonProps) => (
  <button type="button" aria-label={label} title={label} {...attributes}>
    <Icon size={20} strokeWidth={1.5} aria-hidden="true" />
  </button>
);

function useFullscreen(onRefused: () => void) {
  const ref = useRef<HTMLDivElement>(null);
  const [isActive, setActive] = useState(false);

  useEffect(() => {
    // Follows the browser's event rather than the click, since Escape also ends fullscreen without
    // the button. Another element in fullscreen doesn't count as this stage.
    const follow = () => setActive(document.fullscreenElement === ref.current);
    document.addEventListener('fullscreenchange', follow);
    return () => document.removeEventListener('fullscreenchange', follow);
  }, []);

  // Never sets the state itself: a refused request thus leaves the button as it was. Both
  // directions return a promise whose rejection ends in `onRefused`; without a mounted element
  // there is nothing to catch.
  const toggle = () => (isActive ? document.exitFullscreen() : ref.current?.requestFullscreen())?.catch(onRefused);
  return { ref, isActive, toggle };
}
