/*
 * Gives the workbench its label, title, hint and note texts for creating, editing or duplicating a
 * listing.
 */
import type { WorkbenchMode } from './workbenchState.ts';

export function workbenchModeTexts(mode: WorkbenchMode, sourceName?: string, editingName?: string) {
  // Each call builds the texts of all modes and picks one, so a new WorkbenchMode needs its own
  // entry. Empty names are passed over too: sourceName '' with editingName '火腿' gives the title
  // '正在修改：火腿'.
  return {
    CREATE: {
      label: '全新录入',
      tone: 'green',
      title: '统一上架录入台',
      hint: '先选择物产、演出、旅行线路或民宿/民宿，再进入对应专用模板。',
      noteLabel: '本次提交说明',
      notePlaceholder: '如需让平台更快理解这次上新重点，可补充一句提交说明。',
    },
    EDIT: {
      label: '修改复核',
      tone: 'gold',
      title: `正在修改：${sourceName || editingName || '当前商品'}`,
      hint: '点击商品卡默认进入修改态，不区分信息修改或价格修改。提交平台复核时需补充本次修改原因。',
      noteLabel: '本次修改原因',
      notePlaceholder:
        '请写明这次改了哪些信息，以及为什么要改，例如：补充真实证据包并将建议零售价从 29 元调整为 26 元，因供应商进价下调且原主图信息不全。',
    },
    DUPLICATE: {
      label: '复用新建',
      tone: 'neutral',
      title: `复用新建：基于 ${sourceName || '现有商品'}`,
      hint: '当前是复用新建模式。会沿用原商品资料作为模板，但本次提交仍按新商品审核。',
      noteLabel: '本次复用新建说明',
      notePlaceholder:
        '请写明这次基于哪件商品复用，新商品改了哪些点，例如：基于纯净水复用新建 24 瓶装礼盒版，补了礼盒图、修改库存和建议零售价。',
    },
  }[mode];
}

export type ModeTexts = ReturnType<typeof workbenchModeTexts>;
