/*
 * Draws documents as HTML, photographs them with the test's browser and hands them out as JPEG
 * files in memory. The constants hold only the content; `drawPaper` adds the style and the font.
 * `photographPaper` starts from its result, lays the picture on its side and adds the note that
 * tells a reader how to turn it upright.
 */
import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import type { Browser } from '@playwright/test';

/** Invented papers, laid out like real ones, as pictures to pick. */

const FONT = createRequire(import.meta.url).resolve(
  '@fontsource/noto-sans-sc/files/noto-sans-sc-chinese-simplified-400-normal.woff2',
);

/**
 * Cells go in as raw HTML, which is how the address on the card gets its line break.
 */
const row = (...cells: string[]) => `<tr>${cells.map((cell) => `<td>${cell}</td>`).join('')}</tr>`;

export const LICENCE = `<h1>营业执照</h1><table>
${row('统一社会信用代码', '91532923MA6P4T7K2E')}
${row('名　　称', '大理云上陶器有限公司', '注册资本', '壹佰万元整')}
${row('法定代表人', '李远明', '成立日期', '2019年03月05日')}
${row('营业期限', '2019年03月05日至长期')}
${row('住　　所', '云南省大理白族自治州祥云县文化路18号', '类　　型', '有限责任公司')}</table>`;

export const CARD_FRONT = `<table>${row('姓名', '李远明')}${row('住址', '云南省祥云县祥城镇<br>人民路26号')}
${row('公民身份号码', '11010519491231002X')}</table>`;

export const CARD_BACK = `<h1>居民身份证</h1><table>${row('有效期限', '2016.09.02-2036.09.02')}</table>`;

/**
 * The result has the shape that Playwright's `setInputFiles` takes for a file without a path.
 */
export async function drawPaper(browser: Browser, content: string) {
  const sheet = await browser.newPage({ viewport: { width: 1680, height: 1180 } });
  await sheet.setContent(`<style>
@font-face { font-family: Print; src: url(data:font/woff2;base64,${readFileSync(FONT, 'base64')}); }
body { margin: 90px; background: #f7f2e2; color: #222; font: 32px Print; }
h1 { font: 84px Print; text-align: center; }
td { padding: 26px 64px 26px 0; white-space: pre; vertical-align: top; }
</style>${content}`);
  // A screenshot taken before the font is ready could show the text in another one or not at all.
  await sheet.evaluate(() => document.fonts.ready);
  const buffer = await sheet.screenshot({ type: 'jpeg' });
  await sheet.close();
  return { name: 'paper.jpg', mimeType: 'image/jpeg', buffer };
}

/** "Turn me to the right", in the byte order of many Android phones. */
const TURN_NOTE = Buffer.from(
  'ffe10022457869660000' + '49492a0008000000' + '0100' + '120103000100000006000000' + '00000000',
  'hex',
);

/** A paper as a phone that is held upright photographs it: lying on its side, with a note of how to turn it. */
export async function photographPaper(browser: Browser, content: string) {
  const paper = await drawPaper(browser, content);
  const table = await browser.newPage();
  const lying = await table.evaluate(
    async (upright) => {
      const image = Object.assign(new Image(), { src: upright });
      await image.decode();
      // Width and height change places: a sheet of 1680 by 1180 becomes a picture of 1180 by 1680.
      const canvas = Object.assign(document.createElement('canvas'), { width: image.height, height: image.width });
      const surface = canvas.getContext('2d');
      // A quarter turn to the left alone would put the picture above the canvas, so the origin
      // first moves down by its width. The paper's top left corner ends at (0, 1680), its top
      // right one at (0, 0).
      surface?.translate(0, image.width);
      surface?.rotate(-Math.PI / 2);
      surface?.drawImage(image, 0, 0);
      return canvas.toDataURL('image/jpeg').split(',')[1] ?? '';
    },
    `data:image/jpeg;base64,${paper.buffer.toString('base64')}`,
  );
  await table.close();
  const picture = Buffer.from(lying, 'base64');
  // The first two bytes mark the start of a JPEG and must stay in front; the note follows directly
  // after them.
  return { ...paper, buffer: Buffer.concat([picture.subarray(0, 2), TURN_NOTE, picture.subarray(2)]) };
}
