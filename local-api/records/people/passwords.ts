import { randomUUID, scryptSync, timingSafeEqual } from 'node:crypto';
import { DEMO_ACCOUNTS, DEMO_PASSWORD } from '../../demoAccounts.ts';
import { part, type World } from '../../world.ts';
import type { Person } from './people.ts';

/** Hashing is slow on purpose, and tests start many worlds. */
let demoHash: string | undefined;

/** By person, and apart from their record, so that no view can let one slip. */
const hashesOf = part(() => {
  demoHash ??= hashOf(DEMO_PASSWORD);
  const accounts = Object.values(DEMO_ACCOUNTS).filter((account) => account !== DEMO_ACCOUNTS.withoutPassword);
  return new Map(accounts.map(({ id }) => [id, demoHash]));
});

function hashOf(password: string, salt: string = randomUUID()): string {
  return `${salt}:${scryptSync(password, salt, 32).toString('hex')}`;
}

/** Accounts from the time of pure code logins have none. */
export const hasPassword = (world: World, { id }: Person) => hashesOf(world).has(id);

export function setPassword(world: World, { id }: Person, password: string): void {
  hashesOf(world).set(id, hashOf(password));
}

export function isPasswordOf(world: World, { id }: Person, password: string): boolean {
  const hash = hashesOf(world).get(id);
  return hash !== undefined && timingSafeEqual(Buffer.from(hash), Buffer.from(hashOf(password, hash.split(':')[0])));
}
