/*
 * Puts together what headquarters sees of a person, in a short form and a detailed one. The
 * detailed view wraps the short one and adds works, governance history, profile completeness,
 * applications and the village. It fetches the person's log once, newest first, and both the date
 * of the last change and the decision shown for each role depend on that order.
 */
import type { Fields } from '../../replies.ts';
import type { World } from '../../world.ts';
import { bindingsOfPrincipal } from '../agreements/bindingInvitations.ts';
import { previewOf } from '../agreements/templates.ts';
import { applicationsFor, applicationView } from '../applications/applications.ts';
import { operatorsOf, supplierProfileView } from '../published/operators.ts';
import { stayOfHost } from '../stays/stays.ts';
import { type Work, worksOf } from '../works/works.ts';
import { cooperationsOf, governedRegionOf } from './governance.ts';
import { type GovernanceEntry, governanceLogFor } from './governanceLog.ts';
import { archivesOf } from './identityArchives.ts';
import { type Person, personOf } from './people.ts';
import { hasRole, type Role } from './roles.ts';

/** A person as headquarters sees them. */

const BASE_AGREEMENTS = ['A01_USER_SERVICE', 'A02_PRIVACY_POLICY'];

export function governedUserView(world: World, person: Person) {
  const { id, phone, createdAt, accountStatus, isRealNameVerified, identity, profile } = person;
  const granted = cooperationsOf(person);
  // Granted roles split into those in force and those ended. With ARTIST_BASIC in force and
  // PRINCIPAL ended, roles holds TOURIST and ARTIST_BASIC, rawRoles all three, and the status is
  // ACTIVE although hasTerminatedCooperation is true. TERMINATED needs at least one granted role
  // and none in force.
  const active = granted.filter((role) => hasRole(person, role));
  const terminatedRoles = granted.filter((role) => !hasRole(person, role));
  const business = operatorsOf(world).get(id);
  const region = governedRegionOf(world, person);
  return {
    id,
    phone,
    createdAt,
    accountStatus,
    nickname: profile.nickname,
    avatar: profile.avatar,
    isRealNameVerified,
    realName: isRealNameVerified ? identity?.realName : undefined,
    roles: ['TOURIST', ...active],
    rawRoles: ['TOURIST', ...granted],
    terminatedRoles,
    hasTerminatedCooperation: terminatedRoles.length > 0,
    cooperationStatus: active.length > 0 ? 'ACTIVE' : granted.length > 0 ? 'TERMINATED' : 'NONE',
    identityStars: person.identityStars ?? {},
    provinceCode: region?.provinceCode,
    territoryCode: region?.cityCode,
    geoFenceProvinceName: region?.provinceName,
    geoFenceCityName: region?.cityName,
    locationLabel: profile.locationLabel,
    ethnicityLabel: person.ethnicityLabel,
    ethnicCommunityLabel: person.ethnicCommunityLabel,
    supplierProfile: business && {
      ...supplierProfileView(world, id),
      supplierType: business.supplierType ?? 'GENERAL',
      entityType: business.entityType,
      complianceDocs: business.complianceDocs ?? [],
    },
  };
}

function operatorView(world: World, operatorId?: string) {
  // An entry without an operator was the platform's own doing, so there is nobody to look up.
  if (!operatorId) return undefined;
  const { profile, identity, phone } = personOf(world, operatorId);
  return { nickname: profile.nickname, realName: identity?.realName, phone };
}

/**
 * The person's id is left out, and the operator's id gives way to a name and phone number.
 */
export const governanceEntryView = (world: World, { personId, operatorId, ...entry }: GovernanceEntry): Fields => ({
  ...entry,
  operator: operatorView(world, operatorId),
});

function movesRole({ actionType, targetRole, metadata }: GovernanceEntry, role: Role): boolean {
  // A decision on all roles names them in its metadata and not in targetRole. Wrapping and
  // flattening copes with missing metadata: the list is then [undefined], which contains no role.
  if (actionType === 'TERMINATE_ALL_PRO_ROLES') return [metadata?.roles].flat().includes(role);
  // The action has to be checked as well, because a star entry can carry PRINCIPAL as its target
  // without moving the role.
  return targetRole === role && ['GRANT_ROLE', 'TERMINATE_ROLE', 'RESTORE_ROLE'].includes(actionType);
}

/** Each role with the last decision about it. One that nobody ever decided on has no entry. */
const roleGovernancesView = (world: World, person: Person, log: GovernanceEntry[]) =>
  cooperationsOf(person).flatMap((role) => {
    // The log runs from the newest entry, so the first match is the latest decision. The status
    // below comes from the person, while reason, time and operator come from this entry.
    const last = log.find((entry) => movesRole(entry, role));
    if (!last) return [];
    const { reason, createdAt: actedAt, operatorId: actedById } = last;
    const actedBy = operatorView(world, actedById);
    return { id: `${person.id}:${role}`, role, status: person.roles[role], reason, actedAt, actedById, actedBy };
  });

function completenessOf({ profile, phone, isRealNameVerified }: Person) {
  const fields = [
    { key: 'phone', label: '手机号', value: phone },
    { key: 'realName', label: '实名认证', value: isRealNameVerified },
    { key: 'avatar', label: '头像', value: profile.avatar },
    { key: 'bio', label: '个人简介', value: profile.bio },
    { key: 'location', label: '常驻地区', value: profile.locationLabel ?? profile.territoryCode },
  ];
  // An empty string or an unverified name counts as missing, like an absent value. Two gaps in
  // five fields give 100 * (1 - 2/5), so 60 percent.
  const missingFields = fields.filter(({ value }) => !value).map(({ key, label }) => ({ key, label }));
  return {
    percent: Math.round(100 * (1 - missingFields.length / fields.length)),
    statusLabel: missingFields.length > 0 ? '待补充' : '完整',
    missingFields,
  };
}

function villageOf(world: World, principal: Person): Fields | undefined {
  const bindings = bindingsOfPrincipal(world, principal.id);
  // A principal without bindings has no village. Otherwise the first binding supplies the name,
  // and its host the location, for the whole village.
  if (!bindings[0]) return undefined;
  return {
    name: bindings[0].villageName,
    location: personOf(world, bindings[0].hostId).profile.locationLabel,
    status: principal.isVillageFrozen ? 'FROZEN' : 'ACTIVE',
    hostsCount: bindings.length,
    propertiesCount: bindings.filter(({ hostId }) => stayOfHost(world, hostId)).length,
  };
}

function videoView({ id, status, locationLabel, createdAt, content }: Work): Fields[] {
  // A list of one or none lets flatMap drop other kinds of work and convert videos in one pass.
  if (content.contentKind !== 'VIDEO') return [];
  const { title, poster: coverUrl, mediaUrl, isVertical } = content;
  return [{ id, title, coverUrl, mediaUrl, isVertical, status, locationLabel, createdAt }];
}

export function governedUserDetailView(world: World, person: Person): Fields {
  const { createdAt } = person;
  const log = governanceLogFor(world, person);
  // Spreading the values makes a new array, so sorting doesn't touch the stored works. The newest
  // come first, and the videos below keep that order.
  const works = [...worksOf(world).values()]
    .filter(({ authorId }) => authorId === person.id)
    .sort((one, other) => other.createdAt.localeCompare(one.createdAt));
  const count = (status: Work['status']) => works.filter((work) => work.status === status).length;
  // Only the first artist archive is used; without one, artistProfile is undefined.
  const [archive] = archivesOf(world, person, 'ARTIST');
  // With no decision logged, the registration time stands as the last update of the record.
  return {
    user: { ...governedUserView(world, person), artistProfile: archive && { portfolio: archive.materials.portfolio } },
    contentSummary: { totalWorks: works.length, activeWorks: count('ACTIVE'), pendingWorks: count('FROZEN') },
    governanceLogCount: log.length,
    accountFacts: {
      registeredAt: createdAt,
      registrationSourceLabel: person.registrationSource,
      lastLoginAt: person.lastLoginAt,
      accountRecordUpdatedAt: log[0]?.createdAt ?? createdAt,
      profileCompleteness: completenessOf(person),
      baseAgreements: BASE_AGREEMENTS.map((agreementCode) => {
        // Title and version come from the template. Acceptance isn't looked up: both base
        // agreements are shown as accepted at registration.
        const { displayTitle: label, templateVersion } = previewOf(agreementCode);
        return { agreementCode, label, accepted: true, templateVersion, acceptedAt: createdAt };
      }),
    },
    roleGovernances: roleGovernancesView(world, person, log),
    recentApplications: applicationsFor(world, person).map(applicationView),
    villageChief: villageOf(world, person),
    videos: works.flatMap(videoView),
  };
}
