import { spawnSync } from 'node:child_process';
import { accessSync, constants } from 'node:fs';
import { delimiter, join } from 'node:path';
import { packagedBrowser } from './browser/packagedBrowser.ts';

const NAMES = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'chrome'];
const MAC_CHROME = '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome';

function isExecutable(path: string): boolean {
  try {
    accessSync(path, constants.X_OK);
    return true;
  } catch {
    return false;
  }
}

/** Without one, people's texts are measured and read wrongly. Only Linux comes without. */
function hasChineseFont(): boolean {
  return process.platform !== 'linux' || Boolean(spawnSync('fc-list', [':lang=zh'], { encoding: 'utf8' }).stdout);
}

function machinesOwn(): string | undefined {
  const folders = (process.env.PATH ?? '').split(delimiter);
  const places = NAMES.flatMap((name) => folders.map((folder) => join(folder, name)));
  const found = [...places, MAC_CHROME].find(isExecutable);
  return found && hasChineseFont() ? found : undefined;
}

/** The machine's own Chromium or Chrome, else a packaged one where there is one; CHROME_PATH names another. */
export function findBrowser(): string {
  const named = process.env.CHROME_PATH;
  const found = named && isExecutable(named) ? named : (machinesOwn() ?? packagedBrowser());
  if (!found) {
    console.error(
      'The browser tests need Chromium or Chrome, and a Chinese font: apt-get install chromium fonts-noto-cjk, or set CHROME_PATH.',
    );
    process.exit(1);
  }
  // Chosen once: what this process starts inherits it.
  process.env.CHROME_PATH = found;
  // A machine without a locale would give downloads no Chinese names.
  process.env.LANG ||= 'C.UTF-8';
  return found;
}

if (import.meta.main) findBrowser();
