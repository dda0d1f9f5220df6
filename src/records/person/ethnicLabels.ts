/*
 * Cleans labels of ethnic groups and communities and joins them into one text. Each label is
 * normalized first, so that different dots and spaces compare equal; then the group is separated
 * from the community, and formatting puts them together again. An empty label is null throughout.
 */
import { piecesOf } from '#core/texts.ts';

/** The ethnic groups of GB 3304, in the order of their codes. */
export const ETHNIC_GROUPS: readonly string[] = [
  '汉族',
  '蒙古族',
  '回族',
  '藏族',
  '维吾尔族',
  '苗族',
  '彝族',
  '壮族',
  '布依族',
  '朝鲜族',
  '满族',
  '侗族',
  '瑶族',
  '白族',
  '土家族',
  '哈尼族',
  '哈萨克族',
  '傣族',
  '黎族',
  '傈僳族',
  '佤族',
  '畲族',
  '高山族',
  '拉祜族',
  '水族',
  '东乡族',
  '纳西族',
  '景颇族',
  '柯尔克孜族',
  '土族',
  '达斡尔族',
  '仫佬族',
  '羌族',
  '布朗族',
  '撒拉族',
  '毛南族',
  '仡佬族',
  '锡伯族',
  '阿昌族',
  '普米族',
  '塔吉克族',
  '怒族',
  '乌孜别克族',
  '俄罗斯族',
  '鄂温克族',
  '德昂族',
  '保安族',
  '裕固族',
  '京族',
  '塔塔尔族',
  '独龙族',
  '鄂伦春族',
  '赫哲族',
  '门巴族',
  '珞巴族',
  '基诺族',
];

export interface EthnicLabels {
  ethnicityLabel?: string | null;
  /** A finer community or place in front of the ethnic group. */
  ethnicCommunityLabel?: string | null;
}

/**
 * NFKC comes first because it turns wide spaces into plain ones. The limit counts UTF-16 units and
 * is applied last.
 */
export function normalizeEthnicLabel(text: string | null | undefined, maximumLength = 128): string | null {
  const label = (text ?? '')
    .normalize('NFKC')
    .trim()
    .replace(/[\u00B7\u30FB\u2022\u2219\u22C5\u2027]+/g, '·')
    .replace(/\s+/g, ' ');
  return label.slice(0, maximumLength) || null;
}

export const isKnownEthnicGroup = (text: string | null | undefined): boolean =>
  ETHNIC_GROUPS.includes(normalizeEthnicLabel(text) ?? '');

export function splitEthnicLabels(labels: EthnicLabels): Required<EthnicLabels> {
  let ethnicityLabel = normalizeEthnicLabel(labels.ethnicityLabel);
  let ethnicCommunityLabel = normalizeEthnicLabel(labels.ethnicCommunityLabel);
  // Only a missing community is taken from the group's text: "大理·喜洲·白族" gives the group 白族 and the
  // community 大理·喜洲.
  if (!ethnicCommunityLabel && ethnicityLabel) {
    const parts = piecesOf(ethnicityLabel, '·');
    if (parts.length > 1) {
      ethnicityLabel = parts.pop() ?? null;
      ethnicCommunityLabel = parts.join('·');
    }
  }
  const ending = `·${ethnicityLabel}`;
  // A community that merely repeats the group is dropped, or the group would be shown twice.
  if (ethnicCommunityLabel === ethnicityLabel) ethnicCommunityLabel = null;
  else if (ethnicityLabel && ethnicCommunityLabel?.endsWith(ending)) {
    // With the group 白族, "喜洲·白族" loses its last three characters and leaves 喜洲. Normalizing again
    // turns an empty rest into null.
    ethnicCommunityLabel = normalizeEthnicLabel(ethnicCommunityLabel.slice(0, -ending.length));
  }
  return { ethnicityLabel, ethnicCommunityLabel };
}

export function formatEthnicLabel(labels: EthnicLabels): string | null {
  const { ethnicityLabel, ethnicCommunityLabel } = splitEthnicLabels(labels);
  return [ethnicCommunityLabel, ethnicityLabel].filter(Boolean).join('·') || null;
}
