const RATE = 48_000;
const PENTATONIC = [0, 2, 4, 7, 9, 12, 14, 16];

/** A few plucked notes over a quiet wind, as a mono WAV file; the same chance gives the same tune. */
export function tune(seconds: number, random: () => number): Buffer {
  const samples = new Float32Array(seconds * RATE);
  const root = 146.83 * 2 ** (Math.floor(random() * 5) / 12);
  let time = 0.2;
  while (time < seconds - 1.6) {
    const step = PENTATONIC[Math.floor(random() * PENTATONIC.length)] ?? 0;
    pluck(samples, time, root * 2 ** (step / 12), 0.1 + random() * 0.08, random);
    time += [0.35, 0.7, 0.7, 1.05, 1.4][Math.floor(random() * 5)] ?? 0.7;
  }
  wind(samples, random);
  return wav(samples);
}

/** A string: noise that circles in a loop as long as its wave and softens with each round. */
function pluck(samples: Float32Array, start: number, frequency: number, volume: number, random: () => number): void {
  const loop = Float32Array.from({ length: Math.round(RATE / frequency) }, () => random() * 2 - 1);
  for (let round = 0; round < 6; round++) soften(loop);
  const from = Math.round(start * RATE);
  for (let index = from; index < samples.length; index++) {
    const place = (index - from) % loop.length;
    const value = loop[place] ?? 0;
    loop[place] = 0.4985 * (value + (loop[(place + 1) % loop.length] ?? 0));
    const fade = Math.min(1, (samples.length - index) / (RATE * 0.4));
    samples[index] = (samples[index] ?? 0) + value * volume * fade * 2;
  }
}

function soften(loop: Float32Array): void {
  for (let index = 0; index < loop.length; index++) {
    loop[index] = ((loop[index] ?? 0) + (loop[(index + 1) % loop.length] ?? 0)) / 2;
  }
}

/** Low noise that swells once and comes back to where it began. */
function wind(samples: Float32Array, random: () => number): void {
  let low = 0;
  for (let index = 0; index < samples.length; index++) {
    low += (random() * 2 - 1 - low) * 0.02;
    const swell = 0.6 - 0.4 * Math.cos((2 * Math.PI * index) / samples.length);
    samples[index] = (samples[index] ?? 0) + low * 0.16 * swell;
  }
}

function wav(samples: Float32Array): Buffer {
  const file = Buffer.alloc(44 + samples.length * 2);
  file.write('RIFF');
  file.writeUInt32LE(36 + samples.length * 2, 4);
  file.write('WAVEfmt ', 8);
  file.writeUInt32LE(16, 16);
  file.writeUInt16LE(1, 20);
  file.writeUInt16LE(1, 22);
  file.writeUInt32LE(RATE, 24);
  file.writeUInt32LE(RATE * 2, 28);
  file.writeUInt16LE(2, 32);
  file.writeUInt16LE(16, 34);
  file.write('data', 36);
  file.writeUInt32LE(samples.length * 2, 40);
  for (const [index, sample] of samples.entries()) {
    file.writeInt16LE(Math.round(Math.max(-1, Math.min(1, sample)) * 32_767), 44 + index * 2);
  }
  return file;
}
