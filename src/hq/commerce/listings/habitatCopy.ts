/*
 * Turns the copy of a stay, sent as nested records of slots, into labelled groups of labelled
 * texts. For a group, one source is chosen out of `copySources`, and its texts are trimmed and
 * paired with their labels. Groups come out in the order of the first table, and fields in the
 * order of the slots in the source.
 */
import { isRecord } from '#core/serverValues.ts';
import type { HabitatReviewRecord } from './habitatReview.ts';

const HABITAT_COPY_GROUPS = {
  hero: '门面引子',
  stay: '停驻叙事',
  host: 'Tavrin关系',
  place: '在地境界',
  culture: '文化线索',
  service: '履约说明',
};

/**
 * A Map knows just its own keys: a slot called `constructor` finds no label and keeps its name,
 * where a plain object would hand back an inherited function.
 */
const HABITAT_COPY_SLOT_LABELS = new Map(
  Object.entries({
    habitatTitle: '民宿标题',
    habitatSubtitle: '副标题',
    heroIntro: '简介',
    stayAtmosphere: '停驻氛围',
    nightRhythm: '夜晚节律',
    spaceNarrative: '空间叙事',
    hostLine: 'Tavrin一句话',
    hostStory: 'Tavrin叙事',
    hostingBoundary: '接待边界',
    locationLead: '位置引子',
    regionContext: '地域背景',
    landscapeCue: '山川见闻',
    ethnicityContext: '民族纹理',
    folkArtCue: '民艺线索',
    folkSongCue: '民歌线索',
    guestFit: '适合客群',
    arrivalNote: '到达说明',
    bookingNotice: '预订提醒',
  }),
);

/** The groups that hold any text. The first source that has a group decides, even with blank texts: travellers get those. */
export const copyGroupsOf = ({ copySources }: HabitatReviewRecord) =>
  Object.entries(HABITAT_COPY_GROUPS).flatMap(([group, label]) => {
    const slots = copySources.map((source) => source[group]).find(isRecord) ?? {};
    // Values that aren't text, such as `rooms: 2`, are dropped here, and a group left without
    // fields drops out below.
    const fields = Object.entries(slots).flatMap(([slot, text]) =>
      typeof text === 'string' && text.trim()
        ? [[HABITAT_COPY_SLOT_LABELS.get(slot) ?? slot, text.trim()] as const]
        : [],
    );
    return fields.length > 0 ? { label, fields } : [];
  });
