import { File as NodeFile } from 'node:buffer';
import { onTestFinished, vi } from 'vitest';

/** What the simulated browser says of every film; null: nothing at all. */
type FilmFacts = { duration: number; videoWidth: number; videoHeight: number } | null;

/**
 * The simulated browser reads no film, and the local API can't read its files. Returns what makes a film that both can,
 * and the object addresses that have not been released.
 */
export function simulateFilms(facts: FilmFacts = { duration: 12.345, videoWidth: 720, videoHeight: 720 }) {
  const addresses = new Set<string>();
  vi.stubGlobal('File', NodeFile);
  vi.stubGlobal('Blob', Object.getPrototypeOf(NodeFile));
  onTestFinished(() => void vi.unstubAllGlobals());
  vi.spyOn(URL, 'createObjectURL').mockImplementation(() => {
    const address = `blob:${crypto.randomUUID()}`;
    addresses.add(address);
    return address;
  });
  vi.spyOn(URL, 'revokeObjectURL').mockImplementation((address) => void addresses.delete(address));
  for (const method of ['pause', 'load'] as const) vi.spyOn(HTMLMediaElement.prototype, method).mockReturnValue();
  vi.spyOn(HTMLCanvasElement.prototype, 'getContext').mockReturnValue(null);
  vi.spyOn(HTMLMediaElement.prototype, 'src', 'set').mockImplementation(function (this: HTMLMediaElement) {
    if (!facts) return;
    for (const [name, value] of Object.entries(facts)) Object.defineProperty(this, name, { value });
    queueMicrotask(() => {
      for (const name of ['loadedmetadata', 'seeked']) this.dispatchEvent(new Event(name));
    });
  });
  const filmOf = (content: BlobPart = 'film', type = 'video/mp4') => new File([content], '晚歌.mp4', { type });
  return { filmOf, addresses };
}
