/** A caption that a camera or a form made up, such as "IMG_0042" or "旅行图片 3". */
export const isPlaceholderCaption = (caption: string | null | undefined): boolean =>
  /(?:图片|^图|^照片|^img[_-]?)\d+$/i.test((caption ?? '').replace(/\s/g, ''));
