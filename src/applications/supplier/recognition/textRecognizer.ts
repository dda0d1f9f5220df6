import type { Worker, WorkerOptions } from 'tesseract.js';
import { openPicture } from '#ui/browser/fileReaders.ts';

/** Where the build puts the recogniser's files (tools/vite/recognizerFiles.ts). A path left out would mean a CDN. */
const FOLDER = '/ocr';

/** The neural network alone. */
const ENGINE_MODE = 1;

/** Who wants to know how far each picture is, by the id of its job. */
const watchers = new Map<string, (share: number) => void>();

const OPTIONS: Partial<WorkerOptions> = {
  workerPath: `${FOLDER}/worker.min.js`,
  corePath: FOLDER,
  langPath: FOLDER,
  workerBlobURL: false,
  cacheMethod: 'none',
  logger: ({ userJobId, status, progress }) => status === 'recognizing text' && watchers.get(userJobId)?.(progress),
};

let jobs = 0;
let started: Promise<Worker> | undefined;

async function start(): Promise<Worker> {
  const { createWorker } = await import('tesseract.js');
  // Without an error handler, a start that lacks its language data never ends.
  const worker = await new Promise<Worker>((resolve, reject) => {
    createWorker('chi_sim', ENGINE_MODE, { ...OPTIONS, errorHandler: reject }).then(resolve, reject);
  });
  // Else a blank stands between any two Chinese words, and the columns of a licence can't be told apart.
  await worker.setParameters({ preserve_interword_spaces: '1' });
  return worker;
}

/** One for the whole run, started when it is first needed. A start that failed stays failed. */
function getTextRecognizer(): Promise<Worker> {
  started ??= start();
  return started;
}

/** A canvas with more pixels stays empty on some phones. */
const MAX_PIXELS = 16_000_000;

/** As the browser shows it, which turns a photograph upright: the recogniser understands only some cameras' notes. */
async function drawPicture(picture: File): Promise<HTMLCanvasElement> {
  const image = await openPicture(picture);
  const scale = Math.min(1, Math.sqrt(MAX_PIXELS / (image.naturalWidth * image.naturalHeight)));
  const width = Math.floor(image.naturalWidth * scale);
  const height = Math.floor(image.naturalHeight * scale);
  const canvas = Object.assign(document.createElement('canvas'), { width, height });
  const surface = canvas.getContext('2d');
  if (!surface) throw new Error('This device offers no drawing surface.');
  surface.fillStyle = '#fff';
  surface.fillRect(0, 0, width, height);
  surface.drawImage(image, 0, 0, width, height);
  return canvas;
}

/** The text in a picture, read on this device. `onProgress` hears shares from 0 to 1 once the reading has begun. */
export async function recognizeText(picture: File, onProgress: (share: number) => void): Promise<string> {
  const [recognizer, drawn] = await Promise.all([getTextRecognizer(), drawPicture(picture)]);
  jobs += 1;
  const jobId = `picture-${jobs}`;
  watchers.set(jobId, onProgress);
  try {
    return (await recognizer.recognize(drawn, {}, { text: true }, jobId)).data.text ?? '';
  } finally {
    watchers.delete(jobId);
  }
}
