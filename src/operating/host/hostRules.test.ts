/*
 * Pins down the rules of the host's console that are pure functions: filling the facts form,
 * choosing the copy, the steps of an invitation, the publication button, ledger amounts and the
 * prompt. Most of the cases pass raw server-like data through the real readers first, so a change
 * in a reader can fail a test about a form or a button. Nothing is rendered and no request is
 * sent.
 */
import { describe, expect, it } from 'vitest';
import { readBindingInvitation } from './binding/bindingInvitation.ts';
import { copySlotsOf, effectiveCopyDraft, emptyCopyDraft } from './copy/copyDraft.ts';
import {
  EMPTY_HABITAT_FACTS,
  habitatFactsFromHabitat,
  habitatFactsRequest,
  sampleHabitatFacts,
} from './facts/habitatFacts.ts';
import { readHostConsoleState } from './hostConsoleState.ts';
import { buildHabitatListingPrompt } from './prompt/buildHabitatListingPrompt.ts';
import { commerceStepOf, readHostSettlementSummary } from './publication/publication.ts';

/**
 * Without a habitat the list holds `undefined`, which must read as having none. `others` is spread
 * last and can replace `myHabitats` too.
 */
const stateWith = (habitat?: object, others = {}) => readHostConsoleState({ myHabitats: [habitat], ...others });

describe('the facts form', () => {
  const inVillage = {
    managementState: { village: { name: '黑山头', location: '额尔古纳' } },
    user: { locationLabel: '海拉尔' },
  };

  // In order: nothing known; the village's location winning over the user's; the territory code as
  // last resort; the template's notes winning while the habitat's own name wins; a price of 0
  // beating the template's "388"; and a template with a numeric price, an empty line and a text
  // where a list belongs, which yields no facts.
  it.each<[object | undefined, object, object]>([
    [undefined, {}, EMPTY_HABITAT_FACTS],
    [undefined, inVillage, { locationLabel: '额尔古纳', villageName: '黑山头' }],
    [undefined, { user: { territoryCode: '150700' } }, { locationLabel: '150700' }],
    [
      { name: '自己的', notes: '自己的', intakeTemplate: { name: '录入的', notes: '录入的' } },
      {},
      { name: '自己的', notes: '录入的' },
    ],
    [{ basePriceValue: 0, intakeTemplate: { basePrice: '388' } }, {}, { basePrice: '0' }],
    [
      { intakeTemplate: { basePrice: 388, roomFacts: ['床', '', '窗'], environmentFacts: '院子' } },
      {},
      { basePrice: '388', roomFactsText: '床\n窗', environmentFactsText: '' },
    ],
  ])('reads %j in %j', (habitat, others, facts) => {
    const state = stateWith(habitat, others);
    // `toMatchObject` compares just the fields a row names, so a row can stay short while the form
    // has many more.
    expect(habitatFactsFromHabitat(state.habitat, state)).toMatchObject(facts);
  });

  it('names the sample after the village, else after the place', () => {
    // The second host has no village and no location, so the sample falls back to the
    // nickname-less user's real name and to a general word for the place.
    const names = [inVillage, { user: { realName: '诺敏' } }].map(
      (others) => sampleHabitatFacts(stateWith(undefined, others)).name,
    );
    expect(names).toEqual(['Tavrin在黑山头的样板民宿', '诺敏在本地域的样板民宿']);
  });

  it('travels as typed, but for the lines of facts', () => {
    // The input mixes the separators a host may type: 、 and both commas, with stray spaces, a
    // Windows line break and an empty line. Five facts come out, without blanks.
    const request = habitatFactsRequest({
      ...EMPTY_HABITAT_FACTS,
      name: ' 小院 ',
      basePrice: '388',
      roomFactsText: '床、窗, 灯，火炉\r\n\n毯',
    });
    // The name keeps its outer spaces at both levels, and an empty facts text becomes an empty
    // list, not a list with one empty text.
    expect(request).toMatchObject({
      name: ' 小院 ',
      basePrice: '388',
      intakeTemplate: { name: ' 小院 ', roomFacts: ['床', '窗', '灯', '火炉', '毯'], environmentFacts: [] },
    });
    // Guards the width of the template: adding or dropping a field of the form must be a
    // deliberate change of this number.
    expect(Object.keys(request.intakeTemplate)).toHaveLength(19);
  });
});

it('takes the first copy that says anything, whole, and sends all eighteen fields', () => {
  // The first draft holds nothing but spaces and is passed over. The second has a title, so it
  // wins as a whole.
  const { habitat } = stateWith({
    principalEditedDraft: { hero: { habitatTitle: '  ' } },
    effectiveCopySlots: { hero: { habitatTitle: '生效的', heroIntro: ' ' } },
    copySlots: { hero: { habitatSubtitle: '自己的' } },
  });
  const slots = copySlotsOf(effectiveCopyDraft(habitat));
  // The subtitle stays empty although the third draft has one: drafts aren't merged field by
  // field. The blank intro survives as typed.
  expect(slots.hero).toEqual({ habitatTitle: '生效的', habitatSubtitle: '', heroIntro: ' ' });
  expect(Object.values(slots).flatMap(Object.keys)).toHaveLength(18);
});

// Covers lower-case codes, a server label that wins over the built-in one, an unknown status shown
// as it came, and no status at all. `canFormalSign` counts while the formal signing is pending; on
// an effective agreement it offers nothing.
it.each<[object, string, string[]]>([
  [{ status: 'pending_host_confirmation' }, '待你确认', ['accept', 'reject']],
  [{ status: 'HOST_ACCEPTED_PENDING_HQ', statusLabel: '等平台' }, '等平台', ['reject']],
  [{ status: 'HOST_REJECTED' }, '已拒绝', ['accept']],
  [{ status: 'PENDING_FORMAL_SIGN' }, '待正式签约', []],
  [{ status: 'PENDING_FORMAL_SIGN', canFormalSign: true }, '待正式签约', ['formal-sign']],
  [{ status: 'EFFECTIVE', canFormalSign: true }, '已生效', []],
  [{ status: 'onHold' }, 'onHold', []],
  [{}, '待处理', []],
])('an invitation %j reads %s and offers %j', (invitation, statusLabel, steps) => {
  expect(readBindingInvitation({ ...invitation })).toMatchObject({ statusLabel, steps });
});

// Readiness matters for a submission alone. An offline stay can return with `isReady` false, while
// one under review stays blocked with `isReady` true.
it.each([
  ['published', false, '下线', false],
  ['OFFLINE', false, '恢复上架', false],
  ['HQ_REVIEWING', true, '等待平台审校', true],
  ['REJECTED', true, '重新提交平台审校', false],
  [undefined, false, '提交平台审校', true],
])('a stay that is %s (ready: %s) offers %s', (status, isReady, label, isDisabled) => {
  // The status passes through the reader first, which is why the lower-case 'published' is
  // recognised.
  const { habitat } = stateWith({ commerceSummary: { status } });
  expect(commerceStepOf(habitat?.commerceSummary.status ?? '', isReady)).toMatchObject({ label, isDisabled });
});

// A displayed 0 is an amount and must not give way to the net 5. The third case rounds 1.005 up to
// 1.01, which plain `toFixed(2)` would turn into 1.00. The fourth entry falls off the end.
it('shows three ledger entries, each with the first amount that is there', () => {
  const ledgers = [
    { displayAmount: 0, netAmount: 5 },
    { netAmount: '1234.5', amount: 9 },
    { amount: 1.005 },
    { amount: 4 },
  ];
  const { latestEntries } = readHostSettlementSummary({ ledgers });
  expect(latestEntries.map(({ amount }) => amount)).toEqual(['¥0.00', '¥1234.50', '¥1.01']);
});

it('builds the prompt from what is typed and what is uploaded', () => {
  // One slot is named by `key` and has an uploaded picture; the other is named by `slotKey` and
  // has a blank address, which must count as empty.
  const state = stateWith({
    imageSlotList: [
      { key: 'roomInteriorMain', sourceUrl: '/a.png' },
      { slotKey: 'coverHero', finalUrl: ' ' },
    ],
  });
  const facts = {
    ...EMPTY_HABITAT_FACTS,
    name: ' 小院 ',
    roomFactsText: '床、窗',
    folkSongLabel: '长调',
    ethnicityLabel: '蒙古族',
  };
  const prompt = buildHabitatListingPrompt(facts, { ...emptyCopyDraft, hostLine: '进来坐' }, state);

  // The name is trimmed for the prompt, and the missing folk art leaves no empty place between the
  // two slashes.
  expect(prompt).toContain('民宿名称：小院\n当前保存状态：草稿 / 待送审\n经营模式：Tavrin自管');
  expect(prompt).toContain('民族 / 民艺 / 民歌：蒙古族 / 长调');
  expect(prompt).toContain('房间内部事实：\n- 床\n- 窗\n外部环境事实：\n待生成');
  expect(prompt).toContain('\n\n【接待】\n- 接待短句：进来坐\n- 主理人说明：待生成');
  expect(prompt.match(/^.*已上传上架图片/gm)).toEqual([expect.stringMatching(/^- 房间主景（必需）/)]);
  // Nine slots less the one that is filled leaves eight still waiting.
  expect(prompt.match(/当前状态：待上传/g)).toHaveLength(8);
});
