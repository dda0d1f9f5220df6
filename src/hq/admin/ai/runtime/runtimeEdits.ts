import { askAboutClashes, clashLine } from '#core/data/overStored.ts';
import { textOf } from '#core/serverValues.ts';
import { browserFeedback } from '#ui/browser/browserFeedback.ts';
import { valueAt, withValueAt } from '#ui/form/paths.ts';
import { CONFIG_SECTIONS } from './configFields.ts';
import { type AiRuntimeConfig, loadAiOverview } from './overview.ts';

/** By path, "research.model": what was typed, and what it was typed over. Typed keys live here and nowhere else. */
export type RuntimeEdits = Readonly<Record<string, { text: string; over: string }>>;

/** Of a key only its masked text is known. */
const storedText = (config: AiRuntimeConfig, path: string) =>
  textOf(valueAt(config, `${path}Masked`) || valueAt(config, path) || '');

export const withEdit = (edits: RuntimeEdits, stored: AiRuntimeConfig, path: string, text: string): RuntimeEdits => ({
  ...edits,
  [path]: { text, over: edits[path]?.over ?? storedText(stored, path) },
});

export const withEdits = (stored: AiRuntimeConfig, edits: RuntimeEdits): AiRuntimeConfig =>
  Object.entries(edits).reduce((config, [path, { text }]) => withValueAt(config, path, text), stored);

/** For a lost answer. Whether a key was taken can't be seen. */
export async function findSavedConfig(edits: RuntimeEdits) {
  const overview = await loadAiOverview(new AbortController().signal);
  const { runtimeConfig: stored } = overview;
  const isStored = ([path, { text }]: [string, { text: string }]) => stored && storedText(stored, path) === text.trim();
  return Object.entries(edits).every(isStored) ? overview : undefined;
}

/** The configuration goes back whole, so it is read again: a colleague may have saved meanwhile. */
export async function configOverStored(edits: RuntimeEdits): Promise<AiRuntimeConfig> {
  const { runtimeConfig: stored } = await loadAiOverview(new AbortController().signal);
  if (!stored) throw new Error('The overview came without a configuration.');
  const clashes = CONFIG_SECTIONS.flatMap(({ section, title, fields }) =>
    fields.flatMap(([field, label, , kind]) => {
      const path = `${section}.${field}`;
      const { text, over } = edits[path] ?? {};
      const now = storedText(stored, path);
      if (text === undefined || now === over || now === text) return [];
      return clashLine(`${title} · ${label}`, now, kind === 'key' ? '新的 Key' : text);
    }),
  );
  await askAboutClashes(clashes, browserFeedback.confirm);
  return withEdits(stored, edits);
}
