import { useState } from 'react';
import { recognizeText } from './textRecognizer.ts';

export type DocumentKind = 'BUSINESS_LICENSE' | 'IDENTITY_CARD_FRONT' | 'IDENTITY_CARD_BACK';

export interface RecognitionStatus {
  kind: DocumentKind;
  status: 'RUNNING' | 'DONE' | 'INFO';
  message: string;
  /** From 0 to 1; unknown while the recogniser itself is loading. */
  progress?: number;
}

/** A page of an upload slot, and the file that it came from. */
export interface PickedPage {
  file: File;
  url: string;
}

/** What was found, and on which page. */
export interface Reading<Facts> {
  page: string;
  facts: Facts;
}

export type Recognition = ReturnType<typeof useRecognition>;

/** Reads documents on the device, and tells how the latest reading goes. */
export function useRecognition() {
  const [status, setStatus] = useState<RecognitionStatus>();

  /** What `parse` finds in the first picture among the pages; nothing when there is none or it says nothing. */
  async function recognizeWithStatus<Facts extends Record<string, string>>(
    pages: readonly PickedPage[],
    kind: DocumentKind,
    parse: (text: string) => Facts,
  ): Promise<Reading<Facts> | undefined> {
    const tell = (status: RecognitionStatus['status'], message: string, progress?: number) =>
      setStatus({ kind, status, message, progress });
    const tellProgress = (share?: number) => tell('RUNNING', '正在本机识别并预填，不会把证照发送给新的第三方…', share);

    const picture = pages.find(({ file }) => file.type.startsWith('image/'));
    if (!picture) return void tell('INFO', 'PDF 已保存；如希望自动识别，可改用执照或证件照片。');
    tellProgress();
    try {
      const facts = parse(await recognizeText(picture.file, tellProgress));
      const count = Object.values(facts).filter(Boolean).length;
      tell('DONE', count > 0 ? `已预填 ${count} 项，请核对。` : '图片已保存，但没有可靠识别出字段；可直接手动补缺项。');
      return count > 0 ? { page: picture.url, facts } : undefined;
    } catch {
      // The recogniser words its failures for programmers, in English.
      return void tell('INFO', '自动识别未完成，图片已保存，不影响继续填写。');
    }
  }

  return { status, recognizeWithStatus };
}
