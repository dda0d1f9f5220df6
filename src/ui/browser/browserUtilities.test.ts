/*
 * Checks what the browser helpers hand back at their edges: a prompt that throws, dates without a
 * value, files that can't be read and downloads that are refused. The download cases share one
 * helper, which stubs the request and the link's click, runs `downloadFile` and reports the
 * address, the token header and the saved name. Expected failures are matched by part of their
 * wording.
 */
import { describe, expect, it, vi } from 'vitest';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { type DateValue, formatDateTime } from '#ui/dateTime.ts';
import { browserFeedback } from './browserFeedback.ts';
import { downloadFile } from './downloadFile.ts';
import { readFileAsDataUrl, readFilesAsDataUrls } from './fileReaders.ts';

it('prompt answers with its preset where the browser refuses to ask', () => {
  // Throwing leads into the `catch` of `prompt`, which gives the preset, or null when that is
  // empty.
  vi.stubGlobal('prompt', () => {
    throw new Error('prompt() is not supported');
  });
  expect(browserFeedback.prompt('原因', '资料不全')).toBe('资料不全');
  expect(browserFeedback.prompt('原因')).toBeNull();
});

// `Date` counts months from 0, so 4 is May. A numeric 0 means no date here, not the start of 1970,
// and the hour after midnight is written 00.
it.each<[DateValue, string]>([
  ['', '--'],
  [null, '--'],
  [0, '--'],
  ['明天', '--'],
  [new Date(2024, 4, 3, 14, 5, 9), '2024/5/3 14:05:09'],
  [new Date(2024, 4, 3, 0, 5, 9), '2024/5/3 00:05:09'],
])('shows the date %s as %s', (value, text) => {
  expect(formatDateTime(value)).toBe(text);
});

it('reads files in their order and refuses a missing one', async () => {
  // Texts of different length make a mixed-up order or content show.
  const files = ['甲', '乙乙乙', '丙'].map((text) => new File([text], 'a.txt', { type: 'text/plain' }));
  const addresses = await readFilesAsDataUrls(files);
  // What follows the comma of a data address is the base64 content.
  expect(addresses.map((url) => Buffer.from(url.split(',')[1] ?? '', 'base64').toString())).toEqual([
    '甲',
    '乙乙乙',
    '丙',
  ]);
  await expect(readFileAsDataUrl(null)).rejects.toThrow('未选择文件');
});

// The empty JPEG fails at the drawing step, before its size is looked at, hence the picture's
// wording. The SVG is refused by its type alone, the PDF by its size of 0.
it.each([
  ['image/jpeg', '', '无法读取图片'],
  ['image/svg+xml', '<svg/>', '无法读取图片'],
  ['application/pdf', '', '文件读取失败'],
])('refuses the %s "%s" as soon as it is picked', (type, content, message) =>
  expect(readFileAsDataUrl(new File([content], 'a', { type }))).rejects.toThrow(message),
);

describe('downloadFile', () => {
  /** The name under which the browser is asked to save the answer. */
  async function download(path: string, reply: Response) {
    const saved: string[] = [];
    const request = vi.fn(async (_address: string, _init: RequestInit) => reply);
    vi.stubGlobal('fetch', request);
    URL.createObjectURL = () => 'blob:export';
    URL.revokeObjectURL = () => {};
    // A `function`, not an arrow, so that `this` is the clicked link, whose `download` holds the
    // name.
    vi.spyOn(HTMLAnchorElement.prototype, 'click').mockImplementation(function (this: HTMLAnchorElement) {
      saved.push(this.download);
    });
    useAuthStore.setState({ token: 'secret' });
    await downloadFile(path, '默认.csv');
    const [address, init] = request.mock.calls[0] ?? [];
    return { name: saved[0], address, authorization: new Headers(init?.headers).get('Authorization') };
  }

  it('sends the token to the API and to nobody else', async () => {
    expect(await download('admin/export', new Response(''))).toEqual({
      name: '默认.csv',
      address: 'http://localhost/api/admin/export',
      authorization: 'Bearer secret',
    });
    expect(await download('https://files.example/a.csv', new Response(''))).toMatchObject({
      address: 'https://files.example/a.csv',
      authorization: null,
    });
  });

  // The second name is percent-decoded. In "100%.csv" the "%" starts no valid escape, decoding
  // throws and the name stays as sent.
  it.each([
    [`attachment; filename="a.csv"; filename*=UTF-8''%E5%AF%B9%E8%B4%A6.csv`, 'a.csv'],
    [`attachment; filename*=UTF-8''%E5%AF%B9%E8%B4%A6.csv`, '对账.csv'],
    ['attachment; filename=100%.csv', '100%.csv'],
    ['attachment', '默认.csv'],
  ])('reads the name of %s', async (disposition, name) => {
    const reply = new Response('', { headers: { 'Content-Disposition': disposition } });
    expect(await download('/x', reply)).toMatchObject({ name });
  });

  // `error` comes before `message`, and an empty one counts as absent. A body that isn't JSON is
  // shown itself, unless it is empty.
  it.each([
    ['{"error":"没有权限","message":"忽略"}', '没有权限'],
    ['{"error":"","message":"稍后再试"}', '稍后再试'],
    ['{}', '导出失败'],
    ['服务器正忙', '服务器正忙'],
    ['', '导出失败'],
  ])('fails with the words of %s', async (body, message) => {
    await expect(download('/x', new Response(body, { status: 403 }))).rejects.toThrow(message);
  });
});
