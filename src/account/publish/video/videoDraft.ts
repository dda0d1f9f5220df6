/*
 * Holds the choices of a video form and turns a draft into the body that is posted. Edits pass
 * through `changeVideoDraft`, and `videoSubmissionOf` later joins the draft with the uploaded film
 * and the work's origin. Packaging is checked at both points, because the draft knows the format
 * but not whether the account is a creator.
 */
import type { WorkOrigin } from '#account/publish/submitter.ts';
import { apiClient } from '#core/api/apiClient.ts';
import { cutText } from '#core/texts.ts';

export const LONGEST_VIDEO_TITLE = 10;

/**
 * The keys are the values submitted and the type of the draft's field; the texts are only shown,
 * in this order.
 */
export const CONTENT_FORMATS = { MV_PROGRAM: 'MV / 节目', VLOG: 'V-log' };

export const CONTENT_CATEGORIES = {
  MUSIC_ART: '音乐 / 艺术',
  FOLK_CULTURE_CRAFT: '民俗民间文化 / 民间工艺',
  LIFE_TRAVEL: '生活感悟 / 游记',
};

export const PACKAGING_MODES = { DIRECT_MASTER: '成品直审', AUTO_STYLE: '风格化包装' };

export const AESTHETIC_PROFILES = {
  DOCUMENTARY_FEEL: '纪实感',
  STORY_FILM: '故事片感',
  SURREAL: '超现实',
  HIGH_KEY: '高调',
  NEUTRAL: '中性',
  LOW_KEY: '低调',
};

export interface VideoDraft {
  text: string;
  contentFormat: keyof typeof CONTENT_FORMATS;
  contentCategory: keyof typeof CONTENT_CATEGORIES;
  packagingChoice: keyof typeof PACKAGING_MODES;
  lyricSummary: string;
  aestheticProfile: keyof typeof AESTHETIC_PROFILES;
}

export const BLANK_VIDEO_DRAFT: VideoDraft = {
  text: '',
  contentFormat: 'VLOG',
  contentCategory: 'LIFE_TRAVEL',
  packagingChoice: 'DIRECT_MASTER',
  lyricSummary: '',
  aestheticProfile: 'DOCUMENTARY_FEEL',
};

/**
 * Switching from MV_PROGRAM to VLOG drops AUTO_STYLE, so switching back starts at DIRECT_MASTER.
 * The lyrics and the style stay in the draft.
 */
export function changeVideoDraft(draft: VideoDraft, changes: Partial<VideoDraft>): VideoDraft {
  const changed = { ...draft, ...changes };
  return changed.contentFormat === 'MV_PROGRAM' ? changed : { ...changed, packagingChoice: 'DIRECT_MASTER' };
}

export const isPackagingOffered = (draft: VideoDraft, isCreator: boolean) =>
  isCreator && draft.contentFormat === 'MV_PROGRAM';

/**
 * A stored AUTO_STYLE counts only while packaging is offered.
 */
export const packagingModeOf = (draft: VideoDraft, isCreator: boolean) =>
  isPackagingOffered(draft, isCreator) ? draft.packagingChoice : 'DIRECT_MASTER';

export interface UploadedFilm {
  uploadSessionId: string;
  isVertical: boolean;
  /**
   * Null when no poster could be drawn; the film can still be submitted.
   */
  coverData: string | null;
}

export function videoSubmissionOf(draft: VideoDraft, isCreator: boolean, film: UploadedFilm, origin: WorkOrigin) {
  const { text, contentFormat, contentCategory, lyricSummary, aestheticProfile } = draft;
  const packagingMode = packagingModeOf(draft, isCreator);
  // The title is cut here once more, as text still being composed may be longer, while the caption
  // keeps all of it. Lyrics left over from an MV_PROGRAM are sent empty for a VLOG, and the style
  // goes along only with AUTO_STYLE.
  return {
    title: cutText(text.trim(), LONGEST_VIDEO_TITLE),
    caption: text.trim(),
    ...origin,
    ...film,
    contentFormat,
    contentCategory,
    packagingMode,
    lyricSummary: contentFormat === 'MV_PROGRAM' ? lyricSummary.trim() : '',
    accessTier: 'PUBLIC',
    subscriberPreviewText: '',
    renderIntent: packagingMode === 'AUTO_STYLE' ? { aestheticProfile } : null,
  };
}

export type VideoSubmission = ReturnType<typeof videoSubmissionOf>;

export const submitVideo = (submission: VideoSubmission) => apiClient.post('/videos', submission);
