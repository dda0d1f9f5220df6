// Paints a picture over in oils: broad strokes first, finer ones where the picture still differs from its model. Each
// stroke follows the shapes beneath it, as a painter's hand does.
import sharp from 'sharp';
import { randomFrom } from './paper.mjs';

/**
 * Strokes and blur shrink together, so each layer sees about as much detail as its brush can
 * paint. Tolerance is the mean difference summed over three channels; the first layer ignores it.
 */
const LAYERS = [
  { radius: 22, tolerance: 0, length: 10, blur: 14 },
  { radius: 11, tolerance: 20, length: 10, blur: 7 },
  { radius: 5.5, tolerance: 26, length: 9, blur: 3 },
  { radius: 2.8, tolerance: 30, length: 9, blur: 1.4 },
  { radius: 1.5, tolerance: 38, length: 8, blur: 0.6 },
];

/**
 * The model must already have this width and height, because its raw pixels are indexed with them
 * and nothing here resizes it.
 */
export async function paint(model, [width, height]) {
  // The fixed seed ties the picture to the order of the calls: one more call to random shifts the
  // strokes after it.
  const random = randomFrom(7);
  const canvas = new Float32Array(width * height * 3);
  const relief = new Float32Array(width * height);
  const isPainted = new Uint8Array(width * height);

  for (const [order, { radius, tolerance, length, blur }] of LAYERS.entries()) {
    const reference = await sharp(model).removeAlpha().blur(blur).raw().toBuffer();
    // Positions are cut to whole pixels and held within the picture, so the slopes can be measured
    // at the very edge.
    const at = (x, y) =>
      (Math.min(Math.max(y | 0, 0), height - 1) * width + Math.min(Math.max(x | 0, 0), width - 1)) * 3;
    const light = (x, y) => {
      const index = at(x, y);
      return reference[index] * 0.3 + reference[index + 1] * 0.59 + reference[index + 2] * 0.11;
    };
    const difference = (index) =>
      Math.abs(canvas[index] - reference[index]) +
      Math.abs(canvas[index + 1] - reference[index + 1]) +
      Math.abs(canvas[index + 2] - reference[index + 2]);

    // Cells are a little narrower than the stroke's radius: 20 for 22, 10 for 11, and at least 2
    // for the finest brush.
    const grid = Math.max(2, Math.round(radius * 0.9));
    const starts = [];
    for (let top = 0; top < height; top += grid) {
      for (let left = 0; left < width; left += grid) {
        let worst = [left, top, -1];
        let sum = 0;
        let count = 0;
        for (let y = top; y < Math.min(top + grid, height); y += 1) {
          for (let x = left; x < Math.min(left + grid, width); x += 1) {
            // The first layer has no paint to compare, so random values pick a starting point in
            // each cell; later layers start where the error is greatest.
            const error = order === 0 ? random() : difference((y * width + x) * 3);
            sum += error;
            count += 1;
            if (error > worst[2]) worst = [x, y, error];
          }
        }
        if (order === 0 || sum / count > tolerance) starts.push(worst);
      }
    }
    // Shuffling hides the grid, as otherwise strokes would overlap in reading order.
    for (let index = starts.length - 1; index > 0; index -= 1) {
      const other = Math.floor(random(0, index + 1));
      [starts[index], starts[other]] = [starts[other], starts[index]];
    }

    for (const [startX, startY] of starts) {
      const source = at(startX, startY);
      const tone = random(-5, 5);
      const color = [0, 1, 2].map((channel) => reference[source + channel] + tone + random(-4, 4));
      // The bristles leave their own traces side by side.
      const bristles = Array.from({ length: Math.ceil(radius * 2) + 2 }, () => random(-1, 1));
      let [x, y] = [startX, startY];
      let [directionX, directionY] = [0, 0];
      for (let step = 0; step < length; step += 1) {
        const gradientX = light(x + 2, y) - light(x - 2, y);
        const gradientY = light(x, y + 2) - light(x, y - 2);
        // The slope of the light turned by a right angle runs along an edge instead of across it.
        let [nextX, nextY] = [-gradientY, gradientX];
        const strength = Math.hypot(nextX, nextY);
        // Where the light is nearly even, the stroke keeps its course, or sets out almost level if
        // it has none yet.
        if (strength < 1.5) [nextX, nextY] = step ? [directionX, directionY] : [1, random(-0.25, 0.25)];
        const norm = Math.hypot(nextX, nextY) || 1;
        [nextX, nextY] = [nextX / norm, nextY / norm];
        // A line along an edge has two directions; this picks the one that does not turn the
        // stroke back.
        if (directionX * nextX + directionY * nextY < 0) [nextX, nextY] = [-nextX, -nextY];
        [nextX, nextY] = [directionX * 0.45 + nextX * 0.55, directionY * 0.45 + nextY * 0.55];
        const unit = Math.hypot(nextX, nextY) || 1;
        [directionX, directionY] = [nextX / unit, nextY / unit];

        const here = at(x, y);
        const toModel = [0, 1, 2].reduce(
          (sum, channel) => sum + Math.abs(reference[here + channel] - color[channel]),
          0,
        );
        // After three steps the stroke ends once its colour would fit the model worse, by more
        // than 6, than what is already there.
        if (step > 2 && toModel > difference(here) + 6) break;

        // Steps of 0.7 are less than a pixel, so slanting strokes leave no holes.
        for (let along = 0; along < radius; along += 0.7) {
          const [middleX, middleY] = [x + directionX * along, y + directionY * along];
          const taper = Math.min(1, 0.55 + step * 0.3) * radius;
          for (let across = -taper; across <= taper; across += 0.7) {
            const pixelX = Math.round(middleX - directionY * across);
            const pixelY = Math.round(middleY + directionX * across);
            if (pixelX < 0 || pixelY < 0 || pixelX >= width || pixelY >= height) continue;
            const bristle = bristles[Math.floor(across + radius)] ?? 0;
            const pixel = pixelY * width + pixelX;
            // Bare canvas takes the full colour, so the black it starts with does not show
            // through. Over paint, cover falls from 0.86 in the middle to about 0.3 at the rim.
            const cover = isPainted[pixel] ? 0.86 * Math.min(1, (taper - Math.abs(across)) / 1.2 + 0.35) : 1;
            for (let channel = 0; channel < 3; channel += 1) {
              const paintTone = color[channel] + bristle * 3.2;
              canvas[pixel * 3 + channel] += (paintTone - canvas[pixel * 3 + channel]) * cover;
            }
            relief[pixel] += ((1 - Math.abs(across) / (taper + 1)) * 0.6 + bristle * 0.5 - relief[pixel]) * cover;
            isPainted[pixel] = 1;
          }
        }
        x += directionX * radius;
        y += directionY * radius;
        if (x < 0 || y < 0 || x >= width || y >= height) break;
      }
    }
  }

  // Light from the upper left over the ridges of the paint.
  const pixels = Buffer.alloc(width * height * 3);
  for (let y = 0; y < height; y += 1) {
    for (let x = 0; x < width; x += 1) {
      const pixel = y * width + x;
      // In the last row and column the neighbour is held inside the picture; the corner compares
      // with itself and stays unchanged.
      const beside = Math.min(y + 1, height - 1) * width + Math.min(x + 1, width - 1);
      const shine = 1 + (relief[pixel] - relief[beside]) * 0.07;
      for (let channel = 0; channel < 3; channel += 1) {
        // Without these limits a value above 255 would wrap round to a dark one in the buffer.
        pixels[pixel * 3 + channel] = Math.min(255, Math.max(0, canvas[pixel * 3 + channel] * shine));
      }
    }
  }
  return sharp(pixels, { raw: { width, height, channels: 3 } });
}
