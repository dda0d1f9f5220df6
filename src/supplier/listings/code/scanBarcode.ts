/*
 * Opens the camera, plays it in the given video element and asks the browser's `BarcodeDetector`
 * again and again until a code appears. Each wait may be outlived by the caller's interest, so the
 * signal is checked after it. Errors become a `WordedError` with text to show, and `release` runs
 * on abort as well as at the end.
 */
import { recordOf, textOf } from '#core/serverValues.ts';
import { WordedError } from '#core/WordedError.ts';

const BARCODE_FORMATS = [
  'ean_13',
  'ean_8',
  'upc_a',
  'upc_e',
  'code_128',
  'code_39',
  'codabar',
  'qr_code',
  'data_matrix',
  'pdf417',
  'aztec',
];

/**
 * Counted from the end of one look to the start of the next, so looks do not overlap.
 */
const PAUSE_MS = 320;

/** The browser's own, where it has one. */
interface BarcodeDetection {
  new (options: { formats: string[] }): { detect: (source: HTMLVideoElement) => Promise<{ rawValue?: string }[]> };
  getSupportedFormats?: () => Promise<string[]>;
}

const messageOf = (error: unknown) => textOf(recordOf(error).message);

async function createDetector(Detector: BarcodeDetection) {
  const supported = (await Detector.getSupportedFormats?.()) ?? [];
  const formats = BARCODE_FORMATS.filter((format) => supported.includes(format));
  // Where the browser names no formats, or none of these, the whole list is asked for rather than
  // an empty one.
  return new Detector({ formats: formats.length > 0 ? formats : BARCODE_FORMATS });
}

/**
 * Shows the camera in `video` until it sees a code. Resolves with that, or with null once `signal` has ended the scan;
 * fails with words for the supplier. However it ends, the camera is released.
 */
export async function scanBarcode(video: HTMLVideoElement, signal: AbortSignal, onLive: () => void) {
  const Detector = (window as { BarcodeDetector?: BarcodeDetection }).BarcodeDetector;
  if (!navigator.mediaDevices?.getUserMedia) {
    throw new WordedError('当前设备不支持摄像头扫码，请继续使用扫码枪或手工录码。');
  }
  if (!Detector) throw new WordedError('当前浏览器暂不支持实时识码，请继续使用扫码枪或手工录码。');

  let stream: MediaStream | undefined;
  function release() {
    for (const track of stream?.getTracks() ?? []) track.stop();
    // The element may already show the stream of another scan, which must not be paused or
    // detached.
    if (!stream || video.srcObject !== stream) return;
    video.pause();
    video.srcObject = null;
  }
  // Turns the camera off at the moment of the abort, even during a pause; the loop itself notices
  // only when the pause is over.
  signal.addEventListener('abort', release);

  try {
    const detector = await createDetector(Detector);
    if (signal.aborted) return null;
    stream = await navigator.mediaDevices.getUserMedia({
      audio: false,
      video: { facingMode: { ideal: 'environment' } },
    });
    // An abort during the permission prompt found no stream to stop. Leaving here lets `finally`
    // stop the one just granted.
    if (signal.aborted) return null;
    video.srcObject = stream;
    await video.play();
    onLive();

    const look = () =>
      detector.detect(video).catch((error) => {
        throw new WordedError(messageOf(error) || '摄像头识码失败，请改用扫码枪或手工录码。');
      });
    while (!signal.aborted) {
      // Before the first frame there is nothing to detect, so this pass only waits.
      const seen = video.readyState >= video.HAVE_CURRENT_DATA ? await look() : [];
      const code = seen.map(({ rawValue }) => rawValue?.trim()).find(Boolean);
      if (code && !signal.aborted) return code;
      await new Promise((resolve) => setTimeout(resolve, PAUSE_MS));
    }
    return null;
  } catch (error) {
    // Releasing the video can make a pending `play` reject; after an abort that is an ordinary
    // end, not a failure to show.
    if (signal.aborted) return null;
    // Already worded for the supplier, as from `look`; rewording it would blame the opening of the
    // camera.
    if (error instanceof WordedError) throw error;
    throw new WordedError(
      /permission|denied/i.test(messageOf(error))
        ? '摄像头权限被拒绝，请允许访问后重试。'
        : '无法打开摄像头，请检查浏览器权限或继续使用扫码枪录入。',
    );
  } finally {
    release();
  }
}
