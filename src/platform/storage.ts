/** A browser may refuse its storage at any moment, even to hand it out; that never stops a screen. */
function guarded(storage: () => Storage) {
  const attempt = <T>(access: (storage: Storage) => T, otherwise: T): T => {
    try {
      return access(storage());
    } catch {
      return otherwise;
    }
  };

  /** Null removes the entry. False when it could not be kept. */
  const write = (key: string, text: string | null): boolean =>
    attempt((entries) => {
      if (text === null) entries.removeItem(key);
      else entries.setItem(key, text);
      return true;
    }, false);

  return {
    /** Collected at once: walking the storage while removing from it skips entries. */
    keys: (): string[] => attempt((entries) => Object.keys(entries), []),
    read: (key: string): string | null => attempt((entries) => entries.getItem(key), null),
    /** Null also for an entry that is no JSON. */
    readJson: (key: string): unknown => attempt((entries) => JSON.parse(entries.getItem(key) ?? 'null'), null),
    write,
    writeJson: (key: string, value: unknown): boolean => write(key, JSON.stringify(value)),
  };
}

/** Kept on this device. */
export const deviceStorage = guarded(() => window.localStorage);
/** Kept while this tab is open. */
export const tabStorage = guarded(() => window.sessionStorage);
