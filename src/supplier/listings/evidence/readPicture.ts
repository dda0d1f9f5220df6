import { failureMessage } from '#core/api/types.ts';
import { WordedError } from '#core/WordedError.ts';
import { browserFeedback } from '#ui/browser/browserFeedback.ts';
import { readFileAsDataUrl } from '#ui/browser/fileReaders.ts';

/** Hands a picked picture on as it is, as a data URL; anything else is refused aloud: then `false`. */
export async function readPicture(file: File, onRead: (url: string) => void): Promise<boolean> {
  try {
    if (!file.type.startsWith('image/')) throw new WordedError('这里只支持上传图片素材。');
    onRead(await readFileAsDataUrl(file));
    return true;
  } catch (error) {
    browserFeedback.alert(failureMessage(error, '读取图片失败'));
    return false;
  }
}
