/** One running copy of the platform: everything a server would keep in its database. */
export interface World {
  /** Tells worlds apart in logs; the default one is "default". */
  name: string;
  /** Hands a code to the phone; nothing leaves this machine. */
  sendSms: (phone: string, code: string) => void;
}

/**
 * One kind of record in a world, made from its seed data when it is first read:
 * `const worksOf = part(() => byId(WORKS))`, then `worksOf(world)`.
 * Each world gets a deep copy, so records are plain data and name one another by id.
 */
export function part<T>(create: (world: World) => T): (world: World) => T {
  const parts = new WeakMap<World, { value: T }>();
  return (world) => {
    let held = parts.get(world);
    if (!held) {
      held = { value: structuredClone(create(world)) };
      parts.set(world, held);
    }
    return held.value;
  };
}

export const byId = <T extends { id: string }>(records: T[]) => new Map(records.map((record) => [record.id, record]));
