import { randomUUID } from 'node:crypto';
import { AUDIT_ENTRIES } from '../../seed/audit.ts';
import { part, type World } from '../../world.ts';
import { peopleOf } from '../people/people.ts';

/** One thing that headquarters did. */
export interface AuditEntry {
  id: string;
  createdAt: string;
  operatorId: string;
  summary: string;
  /** The kind of record that was changed, and its id. */
  domainType: string;
  domainRefId: string;
  /** The operator's reason or note. */
  detail: string;
}

/** The newest first. */
export const auditOf = part<AuditEntry[]>(() => AUDIT_ENTRIES);

export function addAuditEntry(world: World, entry: Omit<AuditEntry, 'id' | 'createdAt'>): void {
  auditOf(world).unshift({ id: randomUUID(), createdAt: new Date().toISOString(), ...entry });
}

/** How headquarters' records name a person. */
export function personLine(world: World, personId: string) {
  const person = peopleOf(world).get(personId);
  if (!person) return null;
  const { id, phone, profile, identity, isRealNameVerified } = person;
  return { id, phone, nickname: profile.nickname, realName: isRealNameVerified ? identity?.realName : undefined };
}
