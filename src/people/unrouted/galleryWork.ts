/*
 * Works out how a gallery work is shown and played: its frame, its cover, the addresses to try,
 * and the full item that a theater needs. The functions read a work and return new values without
 * changing it. The upright test is shared by the gallery frame and the theater slot, but the
 * theater also looks at the measured size.
 */
import { firstCleanText } from '#core/texts.ts';
import type { ProfilePerson } from '#people/person/profilePerson.ts';
import type { ProfileWork } from '#people/works/profileWork.ts';
import { uniqueTrimmed } from '#records/work/contentItem.ts';

/**
 * Only a true isVertical counts; otherwise the video type is searched for PORTRAIT in any letter
 * case.
 */
const isCalledPortrait = ({ isVertical, videoType = '' }: ProfileWork) =>
  isVertical === true || videoType.toUpperCase().includes('PORTRAIT');

export function workAspectRatio(work: ProfileWork): string {
  const given = work.mediaAspectRatioCss?.trim() ?? '';
  // Only two plain numbers around a slash go through to the style: '1.85/1' does, '16:9' doesn't
  // and falls to the guess below.
  if (/^\d+(\.\d+)?\s*\/\s*\d+(\.\d+)?$/.test(given)) return given;
  return isCalledPortrait(work) || work.type?.toLowerCase() === 'vlog' ? '3 / 4' : '4 / 3';
}

/**
 * Covers and posters come first, then thumbnails and first frames, and the first of the work's
 * image list is the last resort.
 */
export const workCoverImage = (work: ProfileWork): string =>
  firstCleanText(
    work.coverUrl,
    work.poster,
    work.thumbnailUrl,
    work.previewImageUrl,
    work.feedFirstFrameUrl,
    work.firstFrameUrl,
    work.image,
    work.images?.[0],
  );

/** In the order of trying. */
export function profilePlaybackSources(work: ProfileWork): string[] {
  const { playbackUrl, streamUrl, mediaUrl, url, vid, hlsUrl, dashUrl, sourceMediaUrl } = work;
  return uniqueTrimmed([playbackUrl, streamUrl, mediaUrl, url, vid, hlsUrl, dashUrl, sourceMediaUrl]);
}

export type TheaterItem = ProfileWork & { __profilePlaybackSources: string[] };

/** A film of the gallery for the theater; what it doesn't say of its author is taken from the page's person. */
export function buildTheaterItem(work: ProfileWork, person: ProfilePerson, personId: string): TheaterItem {
  // Zero stands for an unknown size, so a missing width can't make a work look tall.
  const { mediaWidth = 0, mediaHeight = 0, mediaAspectRatio = 0 } = work;
  // Either measure is enough: 1080 by 1920 is tall, and so is a ratio of 0.56 without any size.
  const isTall = (mediaWidth > 0 && mediaHeight > mediaWidth) || (mediaAspectRatio > 0 && mediaAspectRatio < 1);
  // The work is spread first, so the fields below replace its own. Most fall back on an empty
  // string too, but isArtist uses ??, which keeps a work's explicit false. workLocationLabel never
  // borrows the person's place, though location does.
  return {
    ...work,
    title: work.title || '作品',
    caption: work.caption || work.desc || '',
    authorId: work.authorId || work.userId || personId,
    author: work.author || person.name,
    avatar: work.avatar || person.avatar,
    location: work.location || person.location,
    workLocationLabel: work.workLocationLabel || work.location || '',
    authorEthnicityLabel: work.authorEthnicityLabel || person.ethnicityLabel,
    authorEthnicCommunityLabel: work.authorEthnicCommunityLabel || person.ethnicCommunityLabel,
    authorRoles: work.authorRoles?.length ? work.authorRoles : person.roles,
    isArtist: work.isArtist ?? person.isArtist,
    poster: work.poster || work.coverUrl || work.thumbnailUrl || work.image || '',
    feedSlotType: isCalledPortrait(work) || isTall ? 'portrait' : 'landscape',
    __profilePlaybackSources: profilePlaybackSources(work),
  };
}
