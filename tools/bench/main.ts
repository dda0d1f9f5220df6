import { chromium } from '@playwright/test';
import { buildSite } from '../builtSite.ts';
import { findBrowser } from '../findBrowser.ts';
import { benchAnswers } from './answers.ts';
import { benchFirstPicture } from './firstPicture.ts';
import { benchScrolling } from './scrolling.ts';

/** Measures the production builds on a slowed machine; fails over a budget. `npm run bench -- start` runs one. */

const BENCHES = { start: benchFirstPicture, scrolling: benchScrolling, answers: benchAnswers };

const wanted = process.argv.slice(2);
const build = await buildSite();
// A page that is inspected would otherwise compile React DOM twice more, for the places of the errors that it makes.
const args = ['--js-flags=--no-enable-lazy-source-positions'];
const browser = await chromium.launch({ executablePath: findBrowser(), args });
for (const [name, bench] of Object.entries(BENCHES)) {
  if (wanted.length > 0 && !wanted.includes(name)) continue;
  if (!(await bench(browser, build))) process.exitCode = 1;
  console.log();
}
await browser.close();
