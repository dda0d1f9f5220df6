import { createReadStream, readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { basename } from 'node:path';
import type { Plugin } from 'vite';

const { resolve } = createRequire(import.meta.url);
const fromRecognizer = createRequire(resolve('tesseract.js')).resolve;

/** A browser loads one of the three engines: the fastest that it can run. */
const SOURCES = [
  resolve('tesseract.js/dist/worker.min.js'),
  resolve('tesseract.js/dist/worker.min.js.LICENSE.txt'),
  fromRecognizer('tesseract.js-core/LICENSE'),
  ...['lstm', 'simd-lstm', 'relaxedsimd-lstm'].map((engine) =>
    fromRecognizer(`tesseract.js-core/tesseract-core-${engine}.wasm.js`),
  ),
  resolve('@tesseract.js-data/chi_sim/4.0.0_best_int/chi_sim.traineddata.gz'),
];

const FILES = new Map(SOURCES.map((source) => [`ocr/${basename(source)}`, source]));

/** Serves the text recogniser from the site's own host, so that reading a licence tells nobody else. */
export function recognizerFiles(): Plugin {
  return {
    name: 'recognizer-files',
    configureServer(server) {
      server.middlewares.use((request, response, next) => {
        const source = FILES.get(request.url?.slice(1) ?? '');
        if (!source) return next();
        response.setHeader('Content-Type', source.endsWith('.js') ? 'text/javascript' : 'application/gzip');
        createReadStream(source).pipe(response);
      });
    },
    generateBundle() {
      for (const [fileName, source] of FILES) this.emitFile({ type: 'asset', fileName, source: readFileSync(source) });
    },
  };
}
