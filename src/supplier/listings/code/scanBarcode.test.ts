/*
 * Tests `scanBarcode` against a made-up camera and detector, with no browser devices involved. The
 * shared mocks are reset before each test and given a working camera; a test then changes only the
 * part that it is about. Covered are a successful scan, a dialog closed too early, and the words
 * for each failure.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { scanBarcode } from './scanBarcode.ts';

const stop = vi.fn();
const stream = { getTracks: () => [{ stop }] };
const getUserMedia = vi.fn();
const detect = vi.fn();
const onLive = vi.fn();
let formats: string[];

function scan(signal = new AbortController().signal) {
  // A plain object suffices: its `readyState` equals `HAVE_CURRENT_DATA`, so the very first pass
  // already asks the detector.
  const video = { readyState: 2, HAVE_CURRENT_DATA: 2, play: async () => {}, pause() {} };
  return scanBarcode(video as HTMLVideoElement, signal, onLive);
}

beforeEach(() => {
  vi.resetAllMocks();
  getUserMedia.mockResolvedValue(stream);
  vi.stubGlobal('navigator', { mediaDevices: { getUserMedia } });
  vi.stubGlobal(
    'BarcodeDetector',
    class {
      /**
       * Holds one format that the scanner does not list, itf, and the others in another order; the
       * expected formats follow the scanner's own list.
       */
      static getSupportedFormats = async () => ['qr_code', 'itf', 'ean_13'];
      detect = detect;
      constructor(options: { formats: string[] }) {
        formats = options.formats;
      }
    },
  );
});
afterEach(() => vi.unstubAllGlobals());

test('looks until it sees a code, in the formats that both know, and then releases the camera', async () => {
  // The first look finds nothing and costs one real pause. In the second, the blank value is
  // skipped and " 690 " is trimmed and returned, so 691 is not considered.
  detect.mockResolvedValueOnce([]).mockResolvedValue([{ rawValue: ' ' }, { rawValue: ' 690 ' }, { rawValue: '691' }]);
  expect(await scan()).toBe('690');
  expect(formats).toEqual(['ean_13', 'qr_code']);
  expect(stop).toHaveBeenCalled();
});

test('a camera that is granted after the dialog was closed is stopped at once', async () => {
  const closing = new AbortController();
  getUserMedia.mockImplementation(async () => {
    closing.abort();
    return stream;
  });
  expect(await scan(closing.signal)).toBeNull();
  expect(stop).toHaveBeenCalled();
  expect(onLive).not.toHaveBeenCalled();
});

test.each([
  ['当前设备不支持摄像头扫码', () => vi.stubGlobal('navigator', {})],
  ['摄像头权限被拒绝', () => getUserMedia.mockRejectedValue(new DOMException('Permission dismissed'))],
  ['无法打开摄像头', () => getUserMedia.mockRejectedValue(new DOMException('Device in use'))],
  ['摄像头识码失败', () => detect.mockRejectedValue(new Error())],
])('says %s', async (message, cause) => {
  // Runs after `beforeEach` and so overrides its working camera. `toThrow` looks for a part of the
  // message, which is why each row gives only the beginning.
  cause();
  await expect(scan()).rejects.toThrow(message);
});
