import { useEffect } from 'react';
import { type Params, useParams } from 'react-router';
import type { StoryProps, TheaterProps } from '#content/detail/detailProps.ts';
import { useAfterFirstPicture } from '#core/firstPicture.ts';
import { lazyScreen } from '#core/lazyScreen.tsx';
import { loadPublicContent } from '#records/work/loadPublicContent.ts';
import { Feed } from './Feed.tsx';
import { OpenWorks } from './openWorks/FeedDetail.tsx';
import './mobileFeed.css';

const VideoDetail = lazyScreen<'MobileVideoDetail', TheaterProps>(
  () => import('./openWorks/mobileDetails.tsx'),
  'MobileVideoDetail',
);
const StoryDetail = lazyScreen<'MobileStoryDetail', StoryProps>(
  () => import('./openWorks/mobileDetails.tsx'),
  'MobileStoryDetail',
);

/** What shows a work. */
const preloadDetails = () => Promise.all([OpenWorks, VideoDetail, StoryDetail].map((details) => details.preload()));

/** The feed of the phone presentation, on its own address and on those of single works. */
export function MobileFeed() {
  const { id } = useParams();
  useAfterFirstPicture(() => void preloadDetails());
  useEffect(() => {
    if (id) void preloadDetails();
  }, [id]);

  return (
    <Feed
      directContentLoader={id ? loadPublicContent : undefined}
      managedDetailPlayback
      TheaterComponent={VideoDetail}
      StoryComponent={StoryDetail}
    />
  );
}

/** The feed itself comes with the application; only an address that names a work needs more. */
MobileFeed.preload = ({ id }: Params) => (id ? preloadDetails() : undefined);
