/*
 * Loads the two pools of people, hosts to be matched and principals who are recruiting, and reads
 * both into one shape of entry. Both readers start from the same name and contact and then fill in
 * status, capability and standing from their own profile record. Missing values become fixed
 * texts, so an entry has something to show in each place.
 */
import { firstText, recordOf, type ServerRecord, textOf } from '#core/serverValues.ts';
import { dotted } from '#core/texts.ts';
import { asList, readAdmin } from '#hq/kit/requests.ts';
import { personNameOf } from '#records/person/personName.ts';

/**
 * The caller supplies the text for a person without a name, as it differs between the pools.
 */
function personOf(sent: unknown, unnamed: string) {
  const { phone, territoryCode } = recordOf(sent);
  return {
    name: personNameOf(sent) || unnamed,
    contact: `${textOf(phone) || '无手机号'} · ${textOf(territoryCode) || '未绑定地域'}`,
  };
}

export function readHost({ user, hostProfile }: ServerRecord) {
  const { status, hostingCapability, diningCapability, activityCapability, storyCapability, coordinateProof } =
    recordOf(hostProfile);
  // Capabilities that were not given stay falsy here; when none is left to join, the standing
  // falls back to its fixed text.
  const services = [
    diningCapability && '含在地饮食',
    activityCapability && '含活动组织',
    storyCapability && '含风土讲述',
  ];
  return {
    ...personOf(user, '未命名Tavrin'),
    status: textOf(status) || 'WAITING_MATCH',
    capability:
      firstText(hostingCapability, diningCapability, activityCapability, storyCapability, coordinateProof) ??
      '等待平台或主理人绑定',
    /** Of a principal, how far their village has come. */
    standing: dotted(...services) || '待补充履约标签',
  };
}

/** Someone in a pool, as their entry reads. */
export type PoolMember = ReturnType<typeof readHost>;

/**
 * The declared return type ties this reader to the shape of readHost, so a field added there must
 * be added here too.
 */
export function readPrincipal({ user, principalProfile, village }: ServerRecord): PoolMember {
  const { status, routeDesignCapability } = recordOf(principalProfile);
  const { name, boundHostsCount, requiredHostCount } = recordOf(village);
  // Bound hosts over required hosts: with neither figure sent it reads 0/5, with 3 and 8 it reads
  // 3/8.
  const hosts = `${textOf(boundHostsCount) || 0}/${textOf(requiredHostCount) || 5}`;
  return {
    ...personOf(user, '未命名主理人'),
    status: textOf(status) || 'RECRUITING_HOSTS',
    capability: textOf(routeDesignCapability) || '待补路线设计能力',
    standing: `村落：${textOf(name) || '未建村'} · Tavrin ${hosts}`,
  };
}

export const loadHostMatchPool = (signal: AbortSignal) =>
  readAdmin('/admin/host-match-pool', asList(readHost), { signal });

export const loadPrincipalRecruitingPool = (signal: AbortSignal) =>
  readAdmin('/admin/principal-recruiting-pool', asList(readPrincipal), { signal });
