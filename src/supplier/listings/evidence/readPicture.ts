import { browserFeedback } from '#ui/browser/browserFeedback.ts';
import { readFileAsDataUrl } from '#ui/browser/fileReaders.ts';

/** Hands a picked picture on as it is, as a data URL; anything else is refused aloud. */
export async function readPicture(file: File, onRead: (url: string) => void): Promise<void> {
  if (!file.type.startsWith('image/')) return browserFeedback.alert('这里只支持上传图片素材。');
  await readFileAsDataUrl(file).then(onRead, (error: Error) => browserFeedback.alert(error.message || '读取图片失败'));
}
