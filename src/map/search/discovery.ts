import { codeOf, firstText, listOf, recordOf, requireList, requireRecord, textOf } from '#core/serverValues.ts';
import { dotted } from '#core/texts.ts';

/** The public identities, in the order in which they are named, with the ways the server spells each. */
export const DISCOVERY_IDENTITY_GROUPS = [
  {
    key: 'QUENLOZHE',
    label: 'Quenlo',
    roles: ['ARTIST', 'ARTIST_BASIC', 'QUENLO', 'QUENLOZHE'],
    roleLabels: ['Quenlo', 'Quenlo者'],
  },
  { key: 'HOST', label: 'Tavrin', roles: ['HOST', 'ARTIST_HOST'], roleLabels: ['Tavrin'] },
  { key: 'PRINCIPAL', label: '主理人', roles: ['PRINCIPAL', 'MANAGER'], roleLabels: ['主理人'] },
] as const;

/** What is searched for; each member is empty while it is left open. */
export interface SearchCriteria {
  identityGroup: string;
  provinceCode: string;
  cityCode: string;
}

export interface DiscoveryPerson {
  id: string;
  name: string;
  avatar: string;
  /** The labels of the person's identity groups; never empty. */
  roleLabels: string[];
  place: string;
  /** The chapter at which their page opens. */
  defaultTab: string;
}

const findGroup = (key: string) => DISCOVERY_IDENTITY_GROUPS.find((group) => group.key === key);

export function readCriteria(query: URLSearchParams): SearchCriteria {
  return {
    identityGroup: findGroup(codeOf(query.get('identityGroup')))?.key ?? '',
    provinceCode: textOf(query.get('provinceCode')).trim(),
    cityCode: textOf(query.get('cityCode')).trim(),
  };
}

export const hasCriterion = (criteria: SearchCriteria): boolean => Object.values(criteria).some(Boolean);

export function searchParameters({ identityGroup, provinceCode, cityCode }: SearchCriteria) {
  return {
    identityScope: DISCOVERY_IDENTITY_GROUPS.map(({ key }) => key).join(','),
    ...(identityGroup && { identityGroup }),
    ...(provinceCode && { provinceCode }),
    ...(cityCode && { cityCode }),
  };
}

/** Those of an answer who hold a public identity, and the chosen one if there is one, whatever the server found. */
export function readPeople(data: unknown, identityGroup: string): DiscoveryPerson[] {
  return requireList(requireRecord(data).profiles)
    .map(recordOf)
    .flatMap((sent) => {
      const roles = listOf(sent.roles).map(codeOf);
      const labels = listOf(sent.roleLabels).map((label) => textOf(label).trim());
      const groups = DISCOVERY_IDENTITY_GROUPS.filter(
        (group) =>
          group.roles.some((role) => roles.includes(role)) || group.roleLabels.some((label) => labels.includes(label)),
      );
      if (!groups.some(({ key }) => !identityGroup || key === identityGroup)) return [];
      return {
        id: textOf(sent.id),
        name: textOf(sent.name),
        avatar: textOf(sent.avatar),
        roleLabels: groups.map(({ label }) => label),
        place: firstText(sent.locationLabel, sent.territoryName) ?? '',
        defaultTab: textOf(sent.defaultTab),
      };
    });
}

export const personSubtitle = ({ roleLabels, place }: DiscoveryPerson): string => dotted(...roleLabels, place);

export function criteriaSummary(criteria: SearchCriteria, provinceName: string, cityName: string): string {
  if (!hasCriterion(criteria)) return '选择地区或身份后显示结果';
  return dotted(provinceName, cityName, findGroup(criteria.identityGroup)?.label) || '全部身份';
}
