/*
 * Defines the finished texts of a stay and converts them between two shapes: nested by group for
 * the server, flat for the form. The group table drives the types, labels, reading and writing
 * alike, so a field added there reaches all of them.
 */
import { recordOf, textOf } from '#core/serverValues.ts';

/**
 * The literal types kept by `as const` are what CopyField is built from.
 */
export const HABITAT_COPY_GROUPS = [
  {
    key: 'hero',
    label: '门面',
    fields: { habitatTitle: '民宿名称', habitatSubtitle: '一句话说明', heroIntro: '首屏简介' },
  },
  {
    key: 'stay',
    label: '空间',
    fields: { stayAtmosphere: '空间与环境', nightRhythm: '入住感受', spaceNarrative: '房间说明' },
  },
  {
    key: 'host',
    label: '接待',
    fields: { hostLine: '接待短句', hostStory: '主理人说明', hostingBoundary: '接待边界' },
  },
  {
    key: 'place',
    label: '位置',
    fields: { locationLead: '位置说明', regionContext: '周边说明', landscapeCue: '景观说明' },
  },
  {
    key: 'culture',
    label: '在地背景',
    fields: { ethnicityContext: '民族背景', folkArtCue: '民艺背景', folkSongCue: '民歌背景' },
  },
  {
    key: 'service',
    label: '服务',
    fields: { guestFit: '适合客群', arrivalNote: '到达说明', bookingNotice: '预订提醒' },
  },
] as const;

type CopyGroup = (typeof HABITAT_COPY_GROUPS)[number];
/**
 * The conditional spreads over the union and collects the keys of each group. A plain keyof would
 * keep only keys common to all groups, and there are none.
 */
type KeysOf<Fields> = Fields extends unknown ? keyof Fields : never;
export type CopyField = KeysOf<CopyGroup['fields']>;

/** All eighteen texts side by side: no two groups share a field's key. */
export type CopyDraft = Record<CopyField, string>;

/** The texts as they travel, by group and field. */
export type HabitatCopySlots = Record<string, Record<string, string>>;

export const copyFieldsOf = ({ fields }: CopyGroup) => Object.entries(fields) as [CopyField, string][];

export const COPY_LABELS = Object.fromEntries(HABITAT_COPY_GROUPS.flatMap(copyFieldsOf)) as CopyDraft;

/**
 * Known fields are looked up one by one, so unknown groups and fields are dropped and even null
 * gives a complete draft.
 */
export function readCopyDraft(slots: unknown): CopyDraft {
  const texts = HABITAT_COPY_GROUPS.flatMap((group) =>
    copyFieldsOf(group).map(([field]) => [field, textOf(recordOf(recordOf(slots)[group.key])[field])]),
  );
  return Object.fromEntries(texts);
}

export const emptyCopyDraft = readCopyDraft(null);

const hasCopyContent = (draft: CopyDraft) => Object.values(draft).some((text) => text.trim());

type CopySources = Record<'principalEditedDraft' | 'effectiveCopySlots' | 'copySlots', CopyDraft>;

/** The first source that says anything counts whole; sources are never mixed. */
export function effectiveCopyDraft(habitat: CopySources | null): CopyDraft {
  // The order is the precedence. An edited draft with only heroIntro filled wins over a full
  // copySlots, and its other seventeen texts stay blank.
  const sources = habitat ? [habitat.principalEditedDraft, habitat.effectiveCopySlots, habitat.copySlots] : [];
  return sources.find(hasCopyContent) ?? emptyCopyDraft;
}

/**
 * The reverse of readCopyDraft. Blank fields are sent too, so a text the host has cleared is
 * cleared in the request.
 */
export const copySlotsOf = (draft: CopyDraft): HabitatCopySlots =>
  Object.fromEntries(
    HABITAT_COPY_GROUPS.map((group) => [
      group.key,
      Object.fromEntries(copyFieldsOf(group).map(([field]) => [field, draft[field]])),
    ]),
  );
