import { spawn } from 'node:child_process';
import { existsSync } from 'node:fs';
import { copyFile, mkdtemp, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { type Browser, chromium } from '@playwright/test';
import { filmPicture } from '#local-api/pictures/gallery.ts';
import { Sheet } from '#local-api/pictures/Sheet.ts';
import { FILMS, type Film } from '#local-api/seed/works/films.ts';
import { findBrowser } from '../findBrowser.ts';
import { WEB_SETTINGS } from '../webSettings.ts';
import { tune } from './sound.ts';

/**
 * Films the demo's clips: each is its own cover, set in motion for one loop.
 * `node tools/clips/generate.ts` makes the missing ones, `… film-xyz` makes these anew. Needs ffmpeg.
 */

const FOLDER = join(import.meta.dirname, '../../local-api/media');
const SECONDS = 8;
const FRAMES_PER_SECOND = 20;
const CAMERAS = 4;
const FRAMES_IN = `-loglevel error -f image2pipe -framerate ${FRAMES_PER_SECOND} -c:v mjpeg -i -`;
const CLIP_OUT = '-c:a libopus -b:a 16k -c:v libvpx-vp9 -b:v 0 -crf 48 -g 160 -cpu-used 2 -row-mt 1 -pix_fmt yuv420p';

/** These open the web site's home and fill a whole desktop there. */
const STAGE_FILMS = [
  WEB_SETTINGS.PUBLIC_FEATURED_CONTENT_ID,
  ...WEB_SETTINGS.PUBLIC_RECOMMENDED_CONTENT_IDS.split(','),
];

const named = process.argv.slice(2);
const waiting = FILMS.filter(({ id }) => (named.length ? named.includes(id) : !existsSync(join(FOLDER, `${id}.webm`))));

const browser = await chromium.launch({ executablePath: findBrowser() });
await Promise.all(
  Array.from({ length: CAMERAS }, async () => {
    for (let film = waiting.shift(); film; film = waiting.shift()) {
      await shoot(browser, film);
      console.log(film.id);
    }
  }),
);
await browser.close();

async function shoot(browser: Browser, { id, shape, picture: [, hour] }: Film): Promise<void> {
  const [width, height] = shape === 'portrait' ? [600, 800] : [800, 600];
  const folder = await mkdtemp(join(tmpdir(), 'clip-'));
  const sound = join(folder, 'sound.wav');
  await writeFile(sound, tune(SECONDS, new Sheet({ id, hour, width, height }).random));

  // A run that is cut short must not leave half a clip that counts as made.
  const clip = join(folder, 'clip.webm');
  const encoder = spawn('ffmpeg', [...FRAMES_IN.split(' '), '-i', sound, ...CLIP_OUT.split(' '), clip], {
    stdio: ['pipe', 'inherit', 'inherit'],
  });
  const finished = new Promise<void>((resolve, reject) => {
    encoder.on('error', reject);
    encoder.on('close', (code) => (code === 0 ? resolve() : reject(new Error(`ffmpeg ended with ${code}`))));
  });

  const page = await browser.newPage({
    viewport: { width, height },
    deviceScaleFactor: shape !== 'portrait' && STAGE_FILMS.includes(id) ? 2 : 1,
  });
  // The paper's grain, the last thing drawn, costs more bytes than all that moves.
  await page.setContent(
    '<style>body{margin:0}svg{width:100vw;height:100vh;display:block}svg>path:last-child{display:none}</style><div></div>',
  );
  const stage = page.locator('div');
  const frames = SECONDS * FRAMES_PER_SECOND;
  for (let frame = 0; frame < frames; frame++) {
    await stage.evaluate(
      (element, drawing) => {
        element.innerHTML = drawing;
      },
      filmPicture(id, frame / frames) ?? '',
    );
    encoder.stdin.write(await page.screenshot({ type: 'jpeg', quality: 95 }));
  }
  encoder.stdin.end();
  await finished;
  await page.close();
  await copyFile(clip, join(FOLDER, `${id}.webm`));
  await rm(folder, { recursive: true });
}
