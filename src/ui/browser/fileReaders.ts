import { WordedError } from '#core/WordedError.ts';

export const UNREADABLE_PICTURE = '无法读取图片，请换用 JPG、PNG 或 WebP 文件';

/** Fails for what this browser can't draw. Nothing is decoded yet: that takes many times the file's size. */
export async function openPicture(file: Blob): Promise<HTMLImageElement> {
  const picture = new Image();
  const address = URL.createObjectURL(file);
  await new Promise((resolve, reject) => {
    picture.onload = resolve;
    picture.onerror = () => reject(new WordedError(UNREADABLE_PICTURE));
    picture.src = address;
  }).finally(() => URL.revokeObjectURL(address));
  return picture;
}

/** The whole file as a data address, unseen. An empty one is often a photograph that is still in the cloud. */
export function dataUrlOf(file: Blob, failure = '文件读取失败'): Promise<string> {
  return new Promise((resolve, reject) => {
    if (file.size === 0) throw new WordedError(failure);
    const reader = new FileReader();
    reader.onload = () => resolve(typeof reader.result === 'string' ? reader.result : '');
    reader.onerror = () => reject(new WordedError(failure));
    reader.readAsDataURL(file);
  });
}

/** SVG may hold scripts; the others are drawn by Safari alone. */
const NOT_KEPT = ['image/svg+xml', 'image/heic', 'image/heif'];

/** A picked file as it travels inside a request's body. The platform shows pictures as they came. */
export async function readFileAsDataUrl(file: File | null | undefined, failure?: string): Promise<string> {
  if (!file) throw new WordedError('未选择文件');
  if (NOT_KEPT.includes(file.type)) throw new WordedError(UNREADABLE_PICTURE);
  if (file.type.startsWith('image/')) await openPicture(file);
  return dataUrlOf(file, failure);
}

/** In the order of the files; the first failure fails them all. */
export function readFilesAsDataUrls(files?: ArrayLike<File | null> | null): Promise<string[]> {
  return Promise.all(Array.from(files ?? [], (file) => readFileAsDataUrl(file)));
}
