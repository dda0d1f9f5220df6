import type { Fields } from '../../replies.ts';
import { AGREEMENT_REQUIREMENTS, type RequirementSeed } from '../../seed/agreements/requirements.ts';
import { part, type World } from '../../world.ts';
import type { Person } from '../people/people.ts';
import { previewOf } from './templates.ts';

interface Requirement extends Omit<RequirementSeed, 'secondarySignedAt'> {
  id: string;
  status: string;
  subjectSignedAt: string | null;
  secondarySignedAt: string | null;
}

const requirementsOf = part(() =>
  AGREEMENT_REQUIREMENTS.map(
    (seed, index): Requirement => ({
      ...seed,
      id: `requirement-${index + 1}`,
      status: seed.isSigned ? 'SIGNED' : seed.secondarySignedAt ? 'SECONDARY_SIGNED' : 'REQUIRED',
      subjectSignedAt: seed.isSigned ? '2026-01-05T03:00:00.000Z' : null,
      secondarySignedAt: seed.secondarySignedAt ?? null,
    }),
  ),
);

/** Those that a person signs, on either side. */
export const requirementsFor = (world: World, { id }: Person) =>
  requirementsOf(world).filter(({ subjectId, secondarySubjectId }) => subjectId === id || secondarySubjectId === id);

export function statusOf({ secondarySubjectId, subjectSignedAt, secondarySignedAt }: Requirement): string {
  if (!secondarySubjectId) return 'SIGNED';
  if (subjectSignedAt && secondarySignedAt) return 'BOTH_SIGNED';
  return subjectSignedAt ? 'SUBJECT_SIGNED' : 'SECONDARY_SIGNED';
}

export function requirementView({ isSigned, hasTextWithIt, agreementCode, ...requirement }: Requirement): Fields {
  const agreement = previewOf(agreementCode);
  return {
    ...requirement,
    agreementCode,
    agreementVersion: agreement.templateVersion,
    label: agreement.displayTitle,
    subjectType: 'USER',
    ...(requirement.secondarySubjectId && { secondarySubjectType: 'USER' }),
    isCurrentVersion: true,
    ...(hasTextWithIt && { agreement }),
  };
}
