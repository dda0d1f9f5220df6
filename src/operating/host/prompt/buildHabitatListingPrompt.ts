/*
 * Builds the text a host gives to an outside writer or tool: a fixed brief, the facts as typed,
 * the copy so far and the headings the answer must follow. Small helpers join lines and blocks,
 * and gaps are filled with one placeholder so the reader sees what is missing. The facts and copy
 * come from the forms, unsaved edits included if the caller passes them, while status and pictures
 * come from the server's state. Everything is pure string work.
 */
import { type CopyDraft, copyFieldsOf, HABITAT_COPY_GROUPS } from '#operating/host/copy/copyDraft.ts';
import { type HabitatFactsForm, splitFactLines } from '#operating/host/facts/habitatFacts.ts';
import type { HostConsoleState } from '#operating/host/hostConsoleState.ts';
import { HABITAT_IMAGE_SLOTS, type HabitatImageSlot, isEmptyImageSlot } from '#operating/host/images/imageSlots.ts';

const BLANK = '待生成';

/**
 * One line break joins lines within a block, and the two of `blocks` leave an empty line between
 * blocks. Headings and their content depend on that difference.
 */
const lines = (...texts: string[]) => texts.join('\n');
const blocks = (...texts: string[]) => texts.join('\n\n');
const bullets = (texts: readonly string[]) => lines(...texts.map((text) => `- ${text}`));
/**
 * Trims for the prompt alone; the form's own text is untouched. A text of nothing but spaces
 * becomes the placeholder.
 */
const value = (text: string) => text.trim() || BLANK;
/**
 * No facts give no bullets and thus an empty text, which falls through to the placeholder. "床、窗"
 * gives "- 床" and "- 窗" on two lines.
 */
const factList = (text: string) => bullets(splitFactLines(text)) || BLANK;

const BRIEF = blocks(
  '你是「QuenloTavrin」民宿产品编辑，请把Tavrin或供应方给出的基础事实，整理成可以直接粘贴进平台民宿上架表单的成品物料。',
  lines(
    '【目标】',
    '写出这处民宿上架所需的成品文案、图片提示词、预订提醒和平台审核说明。文字要克制、真实、有在地感，不用酒店广告腔、模板腔和文艺腔；不虚构任何设施、景观、民族活动、餐食或服务。',
  ),
  lines(
    '【写作要求】',
    bullets([
      '像一个真人在介绍一个地方：句子短，说得平实、具体，少用形容词。',
      '写真实的空间、房间、院落、抵达方式、照明、卫生、安静程度和接待边界。',
      '服务、价格、接待人数、房态、入住时间、取消规则和各项限制，直接说清楚。',
      '民族、民艺、民歌只作为事实背景，不写成对表演或仪式的承诺。',
      '不要使用这些旧说法：夜章、可抵时刻、世界观、民族纹理、Tavrin夜歌、山川见闻。',
    ]),
  ),
);

/**
 * The two parts of the state the prompt needs, so that a caller or a test need not supply more.
 */
type Standing = Pick<HostConsoleState, 'habitat' | 'managementState'>;

function factsBlock(facts: HabitatFactsForm, { habitat, managementState }: Standing): string {
  // Blank labels are dropped before joining: "蒙古族", "" and "长调" give "蒙古族 / 长调". With none left
  // the joined text is empty and becomes the placeholder.
  const background = [facts.ethnicityLabel, facts.folkArtLabel, facts.folkSongLabel].map((text) => text.trim());
  return lines(
    '【事实输入】',
    `民宿名称：${value(facts.name)}`,
    `当前保存状态：${habitat?.commerceStatusLabel || habitat?.commerceSummary.statusLabel || '草稿 / 待送审'}`,
    `经营模式：${managementState.managementModeLabel || 'Tavrin自管'}`,
    `位置标签：${value(facts.locationLabel)}`,
    `村落名称：${value(facts.villageName)}`,
    `民族 / 民艺 / 民歌：${value(background.filter(Boolean).join(' / '))}`,
    `空间类型：${value(facts.spaceType)}`,
    `接待人数：${value(facts.capacityLabel)}`,
    `基础价格：${value(facts.basePrice)}`,
    `一句话摘要原稿：${value(facts.summary)}`,
    '房间内部事实：',
    factList(facts.roomFactsText),
    '外部环境事实：',
    factList(facts.environmentFactsText),
    `到达说明：${value(facts.arrivalNote)}`,
    `接待边界：${value(facts.hostingBoundary)}`,
    `接待方式：${value(facts.hostingStyle)}`,
    `适合客群：${value(facts.guestFit)}`,
    `预订提醒：${value(facts.bookingNotice)}`,
    `补充备注：${value(facts.notes)}`,
  );
}

/**
 * Walks the same groups as the copy form, so a field added there turns up here without a change.
 */
const copySlotsPromptBlock = (draft: CopyDraft) =>
  blocks(
    ...HABITAT_COPY_GROUPS.map((group) =>
      lines(
        `【${group.label}】`,
        bullets(copyFieldsOf(group).map(([field, label]) => `${label}：${value(draft[field])}`)),
      ),
    ),
  );

function imageLines(shown: readonly HabitatImageSlot[]): string[] {
  // Goes through the fixed list and not through what is shown, so nine lines come out even without
  // a habitat, and a slot with an unknown key adds none.
  return HABITAT_IMAGE_SLOTS.map(({ key, label, required }) => {
    // A slot with the right key isn't enough; it must also have a picture. The outcome decides
    // whether the writer may lean on the real image.
    const isFilled = shown.some((slot) => slot.slotKey === key && !isEmptyImageSlot(slot));
    const state = isFilled ? '；当前状态：已上传上架图片，可参考真实画面，不要扩写不存在内容' : '；当前状态：待上传';
    return `${label}${required ? '（必需）' : '（可后补）'}：给出 35-70 字图片提示词，画面必须符合真实房间/院落/环境，不出现清晰人脸${state}`;
  });
}

/**
 * Section 2 lists the labels of the copy fields, so the answer can be pasted back field by field.
 * The numbers are part of the texts: inserting a section means renumbering the later ones by hand.
 */
const outputSections = (slots: readonly HabitatImageSlot[]) =>
  blocks(
    lines(
      '1. 【基础事实回填】',
      '给出一句话摘要、到达说明、接待边界、接待方式、适合客群和预订提醒，每一项都能直接粘贴回基础事实区。',
    ),
    lines(
      '2. 【展示文案槽位】',
      '按平台字段逐项输出：',
      bullets(HABITAT_COPY_GROUPS.flatMap(({ fields }) => Object.values(fields))),
    ),
    lines(
      '3. 【图片生成提示词】',
      '为每个图片位置写一条 35 到 70 字的中文提示词。画面要像真实照片或实景效果图；房型、建筑样式、设施、院落、景观和季节都须与事实一致，不虚构房型、设施、院落、景观或人物。',
      bullets(imageLines(slots)),
    ),
    lines(
      '4. 【平台审核说明】',
      '用 3 到 5 条说明这处民宿为什么可以提交平台审校，须讲到事实依据、必需图片、接待边界、房态与价格、预订提醒。',
    ),
    lines(
      '5. 【禁止写法提醒】',
      '列出本次文案必须避开的 6 种表达风险，例如“顶级奢华”“绝美秘境”“每晚都有民族表演”“保证看到日出”。',
    ),
  );

/** What the host hands to an outside tool or an editor. It never goes to the server. */
export function buildHabitatListingPrompt(facts: HabitatFactsForm, copy: CopyDraft, standing: Standing): string {
  // The requested headings come last, after the material they refer to. Without a habitat there
  // are no slots, and each picture is described as still to be uploaded.
  return blocks(
    BRIEF,
    factsBlock(facts, standing),
    lines('【已有文案槽位】', copySlotsPromptBlock(copy)),
    lines('【请严格按以下标题输出】', outputSections(standing.habitat?.imageSlotList ?? [])),
  );
}
