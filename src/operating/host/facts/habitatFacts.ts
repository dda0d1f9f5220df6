/*
 * Holds the facts of a stay as plain text fields and converts them from the stored habitat to the
 * form and from the form to the request body. The blank form defines the set of fields for every
 * function here. It also builds a sample that fills the gaps around typed text, and finds the
 * first required field left blank.
 */
import { firstText, textListOf } from '#core/serverValues.ts';
import { piecesOf } from '#core/texts.ts';
import type { HostConsoleState, HostHabitat } from '#operating/host/hostConsoleState.ts';

/** Every field holds the text as it was typed. */
export const EMPTY_HABITAT_FACTS = {
  name: '',
  summary: '',
  basePrice: '',
  status: 'AVAILABLE',
  spaceType: '',
  capacityLabel: '',
  roomFactsText: '',
  environmentFactsText: '',
  arrivalNote: '',
  hostingBoundary: '',
  hostingStyle: '',
  guestFit: '',
  bookingNotice: '',
  locationLabel: '',
  villageName: '',
  ethnicityLabel: '',
  folkArtLabel: '',
  folkSongLabel: '',
  notes: '',
};

/**
 * Derived from the blank form, so a field added there must also be supplied by
 * habitatFactsFromHabitat.
 */
export type HabitatFactsForm = typeof EMPTY_HABITAT_FACTS;

type Surroundings = Pick<HostConsoleState, 'user' | 'managementState'>;

export const SAMPLE_ROOM_FACTS = '一张主床\n保留木作与织物细节\n夜间照明克制安静';
export const SAMPLE_ENVIRONMENT_FACTS = '抵达后能直接感到地方气候与风线\n外部环境以真实院落或道路关系为主';

/**
 * Commas of three kinds separate facts as line breaks do: '主床，火炉、窗' gives three.
 */
export const splitFactLines = (text: string): string[] => piecesOf(text, /[\r\n,，、]/);

/**
 * Facts typed with commas come back one per line once they have been saved.
 */
const joinFactLines = (lines: unknown): string => textListOf(lines).join('\n');

const placeOf = ({ user, managementState }: Surroundings) =>
  firstText(managementState.village.location, user.locationLabel, user.territoryCode);

/**
 * The habitat's own values come before the intake template, except for notes, where the template
 * comes first. Without a habitat, place and village come from the surroundings, status is
 * AVAILABLE and the rest is blank.
 */
export function habitatFactsFromHabitat(habitat: HostHabitat | null, state: Surroundings): HabitatFactsForm {
  const intake = habitat?.intakeTemplate ?? {};
  // Falls back to an empty text because the form's other functions call trim on the values.
  const first = (...values: unknown[]) => firstText(...values) ?? '';
  return {
    name: first(habitat?.name, intake.name),
    summary: first(habitat?.summary, intake.summary),
    basePrice: first(habitat?.basePriceValue, intake.basePrice),
    status: first(habitat?.status, intake.status, EMPTY_HABITAT_FACTS.status).toUpperCase(),
    spaceType: first(intake.spaceType),
    capacityLabel: first(habitat?.capacityLabel, intake.capacityLabel),
    roomFactsText: joinFactLines(intake.roomFacts),
    environmentFactsText: joinFactLines(intake.environmentFacts),
    arrivalNote: first(intake.arrivalNote),
    hostingBoundary: first(intake.hostingBoundary),
    hostingStyle: first(intake.hostingStyle),
    guestFit: first(intake.guestFit),
    bookingNotice: first(intake.bookingNotice),
    locationLabel: first(intake.locationLabel, placeOf(state)),
    villageName: first(intake.villageName, state.managementState.village.name),
    ethnicityLabel: first(intake.ethnicityLabel),
    folkArtLabel: first(intake.folkArtLabel),
    folkSongLabel: first(intake.folkSongLabel),
    notes: first(intake.notes, habitat?.notes),
  };
}

/**
 * Ethnicity, folk art and folk song stay blank, since a sample cannot know them; status keeps its
 * default.
 */
export function sampleHabitatFacts(state: Surroundings): HabitatFactsForm {
  const place = placeOf(state) ?? '本地域';
  const village = state.managementState.village.name;
  return {
    ...EMPTY_HABITAT_FACTS,
    name: `${state.user.name || 'Tavrin'}在${village || place}的样板民宿`,
    summary: `先把 ${place} 的真实夜宿、抵达与清晨再出发节奏跑通。`,
    basePrice: '388',
    spaceType: '独立房间 / 在地夜宿',
    capacityLabel: '2人独住 / 可加1位同伴',
    roomFactsText: SAMPLE_ROOM_FACTS,
    environmentFactsText: SAMPLE_ENVIRONMENT_FACTS,
    arrivalNote: '建议傍晚抵达；如晚到需提前确认钥匙与接待方式。',
    hostingBoundary: '接待、活动与用餐都以真实可提供能力为准，不额外承诺节目与仪式。',
    hostingStyle: '安静接待，先把夜晚安放下来，再安排次日出发节奏。',
    guestFit: '适合傍晚抵达、次日继续出发的 1-2 位旅人。',
    bookingNotice: '预订前请先确认抵达时间、同行人数与是否需要次日早出发。',
    locationLabel: place,
    villageName: village,
    notes: '先按真实夜宿与接待边界上线，后续再补足图集和更细的接待说明。',
  };
}

/** The sample in the fields that are still empty. */
export function sampleAround(typed: HabitatFactsForm, state: Surroundings): HabitatFactsForm {
  // Written fields are spread last and win: with a typed name and a blank price, the name stays
  // and the price becomes '388'. Text of spaces alone counts as blank.
  const written = Object.entries(typed).filter(([, text]) => text.trim());
  return { ...sampleHabitatFacts(state), ...Object.fromEntries(written) };
}

/** The first required field that is blank, with what to say about it. */
export function missingFactOf({ name, basePrice }: HabitatFactsForm) {
  // Only blankness is tested, so a price of '0' passes. Null means that nothing is missing.
  if (!name.trim()) return { path: 'name', message: '请先填写民宿名称。' };
  return basePrice.trim() ? null : { path: 'basePrice', message: '请先填写基础价格。' };
}

/**
 * Six fields are sent twice, at the top level and inside intakeTemplate. The two multi-line texts
 * leave only as lists, and the price goes out as the text that was typed.
 */
export function habitatFactsRequest({ roomFactsText, environmentFactsText, ...texts }: HabitatFactsForm) {
  const { name, summary, capacityLabel, notes, basePrice, status } = texts;
  const intakeTemplate = {
    ...texts,
    roomFacts: splitFactLines(roomFactsText),
    environmentFacts: splitFactLines(environmentFactsText),
  };
  return { name, summary, capacityLabel, notes, basePrice, status, intakeTemplate };
}
