/*
 * Turns a picked file into a scaled, re-encoded picture held as a data URL, or throws a
 * WordedError that says why not. The type and size are checked before the file is opened, and its
 * proportions before it is drawn. The drawing is then encoded at falling quality until it meets a
 * target weight. The encoder is a parameter, so the same path runs with a canvas or with a
 * substitute.
 */
import { WordedError } from '#core/WordedError.ts';
import { dataUrlOf, openPicture, UNREADABLE_PICTURE } from '#ui/browser/fileReaders.ts';
import { MEBIBYTE } from '#ui/files/fileLimits.ts';
import { MAX_OPTIMIZED_IMAGE_BYTES, MAX_SOURCE_IMAGE_BYTES, PRODUCT_IMAGE_TYPES } from './phase1MediaGovernance.ts';

export interface OptimizedImage {
  /** A data URL. */
  url: string;
  name: string;
  sourceWidth: number;
  sourceHeight: number;
  width: number;
  height: number;
  sourceBytes: number;
  normalizedBytes: number;
}

/**
 * Resolves to null when no encoding could be made, as canvas.toBlob does.
 */
type Encode = (type: string, quality: number) => Promise<Blob | null>;

/** Opens a picture. Drawn at a size, it can be encoded; null when the browser gives no surface to draw on. */
export type ImageEncoder = (file: File) => Promise<{
  width: number;
  height: number;
  drawAt: (width: number, height: number) => Encode | null;
}>;

/**
 * targetBytes is a goal that ends the search for a quality, not a limit; the limit is
 * MAX_OPTIMIZED_IMAGE_BYTES.
 */
const COVER = { longSide: 2000, targetBytes: 420 * 1024 };
const OTHER = { longSide: 1600, targetBytes: 190 * 1024 };
const LONGEST_RATIO = 4;
/**
 * Must run from high to low, because the first one that meets the target is taken.
 */
const WEBP_QUALITIES = [0.88, 0.8, 0.72, 0.64, 0.56];
const JPEG_QUALITY = 0.76;

const canvasEncoder: ImageEncoder = async (file) => {
  const image = await openPicture(file);
  await image.decode();
  return {
    width: image.naturalWidth,
    height: image.naturalHeight,
    drawAt(width, height) {
      const canvas = Object.assign(document.createElement('canvas'), { width, height });
      const pen = canvas.getContext('2d', { alpha: false });
      if (!pen) return null;
      // The canvas is opaque, so without this fill the transparent parts of a PNG or WebP would
      // come out black.
      pen.fillStyle = '#ffffff';
      pen.fillRect(0, 0, width, height);
      pen.imageSmoothingQuality = 'high';
      pen.drawImage(image, 0, 0, width, height);
      return (type, quality) => new Promise((resolve) => canvas.toBlob(resolve, type, quality));
    },
  };
};

async function bestWithin(encode: Encode, targetBytes: number): Promise<Blob | null> {
  let encoded: Blob | null = null;
  for (const quality of WEBP_QUALITIES) {
    const attempt = await encode('image/webp', quality);
    // Safari can't write it: it answers with a PNG, after more than a second and whatever the quality.
    if (attempt?.type !== 'image/webp' || attempt.size === 0) break;
    // Kept before its weight is compared, so if no quality meets the target, the last WebP made is
    // still returned.
    encoded = attempt;
    if (encoded.size <= targetBytes) break;
  }
  // Reached without a WebP only when the first attempt gave none; JPEG is then tried once, at a
  // fixed quality and without regard to the target.
  return encoded ?? encode('image/jpeg', JPEG_QUALITY);
}

function fail(message: string): never {
  throw new WordedError(message);
}

/** Any picked photograph as a standard picture of bounded size, which is all that a draft ever holds. */
export async function ProductImageOptimizer(
  file: File | undefined,
  cover = false,
  encoder: ImageEncoder = canvasEncoder,
): Promise<OptimizedImage> {
  if (!file) fail('请选择图片');
  if (!PRODUCT_IMAGE_TYPES.includes(file.type.toLowerCase())) {
    fail('产品图片仅支持 JPG、PNG 或 WebP，不接受 GIF、SVG、PDF 或长图容器');
  }
  if (file.size > MAX_SOURCE_IMAGE_BYTES) fail(`原始图片不能超过 ${MAX_SOURCE_IMAGE_BYTES / MEBIBYTE}MB`);

  // Whatever goes wrong while opening or decoding is reported with the same wording. As fail never
  // returns, source is always a picture below.
  const source = await encoder(file).catch(() => fail(UNREADABLE_PICTURE));
  const short = Math.min(source.width, source.height);
  const long = Math.max(source.width, source.height);
  // Zero is tested first, which avoids dividing by it. The ratio ignores orientation: 4000 by 1000
  // passes, and 4001 by 1000 is refused either way round.
  if (short === 0 || long / short > LONGEST_RATIO) {
    fail('平台不接受整页长图。请将素材调整为对应图片位的常规比例后重新上传');
  }

  const { longSide, targetBytes } = cover ? COVER : OTHER;
  // Both sides shrink by the same factor, and the 1 in the inner minimum keeps small pictures from
  // being enlarged. A cover of 6000 by 4000 has the factor 1/3 and becomes 2000 by 1333.
  const scaled = (side: number) => Math.max(1, Math.round(side * Math.min(1, longSide / long)));
  const [width, height] = [scaled(source.width), scaled(source.height)];
  const encoded = await bestWithin(source.drawAt(width, height) ?? fail('当前浏览器无法处理图片'), targetBytes);
  if (!encoded || encoded.size > MAX_OPTIMIZED_IMAGE_BYTES) fail('图片优化后仍超过 2MB，请换用尺寸更小的原图');

  return {
    url: await dataUrlOf(encoded, '无法读取处理后的图片'),
    name: file.name,
    sourceWidth: source.width,
    sourceHeight: source.height,
    width,
    height,
    sourceBytes: file.size,
    normalizedBytes: encoded.size,
  };
}
