export interface LegalSection {
  readonly title: string;
  /** Plain text in lines, shown through `legalLines`. */
  readonly body: string;
}

export interface LegalDocument {
  readonly version: string;
  readonly displayTitle: string;
  readonly displaySections: readonly LegalSection[];
}

/** Who runs the platform, as the documents name them; an empty value is a detail not published yet. */
export interface LegalOperator {
  readonly companyName: string;
  readonly ediNo: string;
  readonly email: string;
  readonly phone: string;
  readonly address: string;
}

export const section = (title: string, ...lines: string[]): LegalSection => ({ title, body: lines.join('\n') });

const LIST_MARKS = { number: /^\d+\. /, dash: /^- / };

/** The lines of a body. One between double asterisks weighs more; those that begin with "1. " or "- " are a list's. */
export const legalLines = (body: string) =>
  body.split('\n').map((line) => {
    const weighty = /^\*\*(.+)\*\*$/.exec(line.trim())?.[1];
    const words = weighty ?? line;
    const mark = (['number', 'dash'] as const).find((kind) => LIST_MARKS[kind].test(words)) ?? 'none';
    return { words, isStrong: weighty !== undefined, mark };
  });

/** "label：value" for each detail that the operator has published. */
export const publishedDetails = (details: readonly (readonly [label: string, value: string])[]): string[] =>
  details.filter(([, value]) => value !== '').map(([label, value]) => `${label}：${value}`);

/** How to reach the operator: always inside the application, and by whatever else has been published. */
export function contactLines({ email, phone, address }: LegalOperator): string[] {
  const inside = '您可以通过应用内的“设置—隐私与支持—帮助与支持”联系我们';
  const details = publishedDetails([
    ['电子邮箱', email],
    ['客服电话', phone],
    ['通讯地址', address],
  ]);
  return details.length === 0 ? [`${inside}。`] : [`${inside}，也可以使用以下方式：`, ...details];
}
