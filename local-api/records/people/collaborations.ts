import { part, type World } from '../../world.ts';
import { isPublicPerson, type Person, personOf } from './people.ts';

/** A performer who lets a principal hand in works for them. */
interface Collaboration {
  principalId: string;
  performerId: string;
}

export const collaborationsOf = part((): Collaboration[] => [
  { principalId: 'shen-zhiyuan', performerId: 'wang-shoudeng' },
  { principalId: 'shen-zhiyuan', performerId: 'gu-tingmei' },
  { principalId: 'chen-chaosheng', performerId: 'fu-jinmei' },
]);

export const collaboratorsOf = (world: World, principal: Person): Person[] =>
  collaborationsOf(world)
    .filter(({ principalId }) => principalId === principal.id)
    .map(({ performerId }) => personOf(world, performerId))
    .filter(isPublicPerson);
