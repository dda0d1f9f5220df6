/*
 * Builds a small PNG tile of noise by hand and exports it as a data address, made once at module
 * load from a fixed seed.
 */
import { crc32, deflateSync } from 'node:zlib';

const SIZE = 96;

function chunk(type: string, data: Buffer): Buffer {
  // The checksum covers type and data but not the length, so these two are joined first.
  const body = Buffer.concat([Buffer.from(type), data]);
  const frame = Buffer.alloc(8);
  frame.writeUInt32BE(data.length, 0);
  frame.writeUInt32BE(crc32(body), 4);
  return Buffer.concat([frame.subarray(0, 4), body, frame.subarray(4)]);
}

/** Paper grain as a small tiled picture: a noise filter over a whole cover would cost every scrolled frame. */
function grainTile(): string {
  let seed = 1;
  // Four pixels share a byte, so a row takes one filter byte plus 24 of pixels: 25 bytes, 2400 in
  // all.
  const rows = Buffer.alloc(SIZE * (1 + SIZE / 4));
  for (let index = 0; index < rows.length; index++) {
    seed = (Math.imul(seed, 1664525) + 1013904223) >>> 0;
    rows[index] = index % (1 + SIZE / 4) === 0 ? 0 : seed >>> 24;
  }
  const header = Buffer.alloc(13);
  header.writeUInt32BE(SIZE, 0);
  header.writeUInt32BE(SIZE, 4);
  header.set([2, 3], 8);
  return Buffer.concat([
    Buffer.from('89504e470d0a1a0a', 'hex'),
    chunk('IHDR', header),
    chunk('PLTE', Buffer.from([0, 0, 0, 0, 0, 0, 255, 255, 255, 255, 255, 255])),
    chunk('tRNS', Buffer.from([0, 14, 0, 20])),
    chunk('IDAT', deflateSync(rows)),
    chunk('IEND', Buffer.alloc(0)),
  ]).toString('base64');
}

export const GRAIN = `data:image/png;base64,${grainTile()}`;
