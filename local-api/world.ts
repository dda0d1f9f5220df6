/** One running copy of the platform: everything a server would keep in its database. */
export interface World {
  /** Tells worlds apart in logs; the default one is "default". */
  name: string;
  /** Hands a code to the phone; nothing leaves this machine. */
  sendSms: (phone: string, code: string) => void;
}

/**
 * A domain's part of a world, made from its seed data when it is first read:
 * `const worksOf = part(() => new Map(…))`, then `worksOf(world)`.
 */
export function part<T>(create: (world: World) => T): (world: World) => T {
  const parts = new WeakMap<World, { value: T }>();
  return (world) => {
    let held = parts.get(world);
    if (!held) {
      held = { value: create(world) };
      parts.set(world, held);
    }
    return held.value;
  };
}
