// Draws every picture that ships with the client. Run `npm install && npm run render` in this folder, with Node 24.
import { mkdir, writeFile } from 'node:fs/promises';
import sharp from 'sharp';
import { COURTYARD_SIZE, courtyard } from './courtyard.mjs';
import { guide } from './guide.mjs';
import { icon } from './icon.mjs';
import { crafts, show } from './offers.mjs';
import { opening } from './opening.mjs';
import { paint } from './painting.mjs';

/**
 * The closing slash matters: names resolve inside this folder, whereas without it they would
 * replace `assets` itself.
 */
const assets = new URL('../../public/assets/', import.meta.url);
const drawn = (svg) => sharp(Buffer.from(svg));
/**
 * With `palette` the PNG holds indexed colours, and `quality` governs how far they are reduced.
 */
const asPng = (picture) => picture.png({ palette: true, quality: 90, effort: 10, compressionLevel: 9 });

async function save(name, content) {
  const file = new URL(name, assets);
  // `.` resolves to the folder that holds the file, so names may contain subfolders that don't
  // exist yet.
  await mkdir(new URL('.', file), { recursive: true });
  await writeFile(file, content);
  console.log(`${name}: ${Math.ceil(content.length / 1024)} KB`);
}

await save('brand/doruz31-opening-papercut.png', await asPng(drawn(opening())).toBuffer());

const painting = await paint(await drawn(courtyard()).png().toBuffer(), COURTYARD_SIZE);
/**
 * Kept in a variable because the strip is cut from these encoded bytes. The cut needs a picture at
 * least 1200 wide and 1194 (560 + 634) high, and comes out 840 by 444.
 */
const courtyardFile = await painting.webp({ quality: 76, effort: 6 }).toBuffer();
await save('brand/account-courtyard.webp', courtyardFile);
// What the phone's account page shows of it.
const strip = sharp(courtyardFile).extract({ left: 0, top: 560, width: 1200, height: 634 }).resize(840);
await save('brand/account-courtyard-strip.webp', await strip.webp({ quality: 72, effort: 6 }).toBuffer());

const mark = await drawn(icon()).png().toBuffer();
for (const size of [120, 180, 192, 512, 1024]) {
  await save(`icons/brisel-app-icon-${size}.png`, await asPng(sharp(mark).resize(size)).toBuffer());
}
await save('quenlo-logo.png', await asPng(sharp(mark).resize(512)).toBuffer());

// As a buffer, so that the length `save` reports counts bytes, not characters.
for (const [name, svg] of guide()) await save(`onboarding/${name}.svg`, Buffer.from(svg));

for (const [name, svg] of show()) {
  await save(`images/performances/vorane-buryat-echoes/${name}.png`, await asPng(drawn(svg)).toBuffer());
}
for (const [name, svg] of crafts()) {
  // The `..` climbs out of `assets`, so these land in `public/ui-craft-demo`.
  await save(`../ui-craft-demo/${name}.jpg`, await drawn(svg).jpeg({ quality: 82, mozjpeg: true }).toBuffer());
}
