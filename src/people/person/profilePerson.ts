/*
 * Merges what is known about a person into the one shape their page shows. The target picks one of
 * three sources: the signed-in user, a built-in record for the official account, or a loaded
 * profile filled up from the navigation preview. All three pass through personOf, which shortens
 * the location, narrows the roles and defaults the counts. Stock pictures are added last, and only
 * outside the official design.
 */
import type { ServerRecord } from '#core/serverValues.ts';
import type { UserRecord } from '#core/session/userRecord.ts';
import { setting } from '#platform/buildSettings.ts';
import { formatEthnicLabel } from '#records/person/ethnicLabels.ts';
import { type PersonProfile, readPersonProfile } from '#records/person/personProfile.ts';
import { buildLocationLabel } from './placeLabels.ts';
import { OFFICIAL_PROFILE_ID, type ProfileTarget } from './profileTarget.ts';

/** A person as every part of their page shows them; a text is empty when it isn't known. */
export interface ProfilePerson {
  name: string;
  location: string;
  signature: string;
  bio: string;
  avatar: string;
  bg: string;
  followers: string;
  likes: string;
  isArtist: boolean;
  roles: string[];
  territoryCode: string;
  cityLabel: string;
  ethnicityLabel: string;
  ethnicCommunityLabel: string;
  ethnicIdentityLabel: string;
}

export interface PersonSources {
  target: ProfileTarget;
  user: UserRecord | null;
  profile?: PersonProfile;
  /** The navigation state, in which the screen before may have put a preview. */
  state: ServerRecord;
  /** The official design has its ornaments, and takes no stock pictures. */
  officialWebMode: boolean;
}

export function buildProfilePerson({ target, user, profile, state, officialWebMode }: PersonSources): ProfilePerson {
  // The built-in record serves only while there is no loaded profile, and not when the official
  // account is one's own.
  const isBuiltIn = !target.isSelf && target.id === OFFICIAL_PROFILE_ID && !profile;
  const person = target.isSelf ? ownPerson(user) : isBuiltIn ? officialPerson() : otherPerson(profile, state);
  if (officialWebMode) return person;
  const avatar = person.avatar || setting(isBuiltIn ? 'OFFICIAL_AVATAR_URL' : 'DEFAULT_AVATAR_URL');
  return { ...person, avatar, bg: person.bg || setting('DEFAULT_BACKGROUND_URL') };
}

const VISITOR_ROLES = ['user', 'tourist', 'USER', 'TOURIST'];

/** Everybody is a visitor: it is said only of those who are nothing else. */
function shownRoles(roles: string[]): string[] {
  // ['USER', 'ARTIST_HOST'] gives ['ARTIST_HOST'], ['USER'] stays as it is and an empty list
  // becomes ['user'], so the result has at least one role.
  const others = roles.filter((role) => !VISITOR_ROLES.includes(role));
  return [others, roles].find((list) => list.length > 0) ?? ['user'];
}

function personOf(profile: PersonProfile): ProfilePerson {
  const { name, signature, bio, avatar, territoryCode, cityLabel, ethnicityLabel, ethnicCommunityLabel } = profile;
  return {
    name,
    location: buildLocationLabel(profile.location, profile),
    signature,
    bio,
    avatar,
    bg: profile.background,
    followers: profile.followersLabel || '0',
    likes: profile.likesLabel || '0',
    isArtist: profile.isArtist === true,
    roles: shownRoles(profile.roles),
    territoryCode,
    cityLabel,
    ethnicityLabel,
    ethnicCommunityLabel,
    ethnicIdentityLabel: formatEthnicLabel(profile) ?? '',
  };
}

function ownPerson(user: UserRecord | null): ProfilePerson {
  const person = personOf(readPersonProfile(user));
  // The isHqOperator flag replaces the shown roles by admin alone, but isArtist is still worked
  // out from the roles before that.
  return {
    ...person,
    name: person.name || '我',
    location: person.location || '未知旷野',
    bio: person.bio || '记录平凡的生活，分享旷野的每一次感动。',
    isArtist: person.roles.some((role) => role !== 'user'),
    roles: user?.isHqOperator ? ['admin'] : person.roles,
  };
}

function otherPerson(loaded: PersonProfile | undefined, state: ServerRecord): ProfilePerson {
  // While nothing is loaded, an empty profile lets the preview and the fallback texts fill the
  // gaps below.
  const profile = loaded ?? readPersonProfile({});
  // The preview carries the name as author, so it is handed to the reader as the nickname.
  const preview = readPersonProfile({ ...state, nickname: state.author });
  // This needs ?? and not ||: a loaded false must win over a preview's true, and only a profile
  // that doesn't say leaves the answer to the preview. The text for an unwritten bio follows the
  // merged answer.
  const isArtist = profile.isArtist ?? preview.isArtist === true;
  const unwrittenBio = isArtist
    ? '此人的地方表达正在路上，先从作品里感受其眼前之地。'
    : '此人的日常与所见正在继续补齐。';
  const person = personOf({
    ...profile,
    name: profile.name || preview.name || '旷野作者',
    bio: profile.bio || preview.bio || unwrittenBio,
    avatar: profile.avatar || preview.avatar,
    background: profile.background || preview.background,
    isArtist,
    roles: [profile.roles, preview.roles].find((list) => list.length > 0) ?? (preview.isArtist ? ['artist_basic'] : []),
    ethnicityLabel: profile.ethnicityLabel || preview.ethnicityLabel,
    ethnicCommunityLabel: profile.ethnicCommunityLabel || preview.ethnicCommunityLabel,
  });
  // The preview's place comes last: had it been merged above, it would have competed with the
  // region that personOf can derive from the loaded profile's province and city.
  return { ...person, location: person.location || buildLocationLabel(preview.location) || '在地风土待展开' };
}

const officialPerson = () =>
  personOf(
    readPersonProfile({
      nickname: 'BRISEL 官方',
      location: '呼伦贝尔∙特尼河',
      bio: '用歌声记录旷野的风。作为传统文化的传承者，我致力于将草原的纯净旋律带给每一个向往自由的灵魂。在这里，你不仅能听到歌声，还能体验最真实的游牧生活。',
      followersLabel: '1.2w',
      likesLabel: '8.5w',
      isArtist: true,
      roles: ['ARTIST_BASIC', 'ARTIST_HOST', 'PRINCIPAL'],
      territoryCode: '150700',
      geoFenceCityLabel: '呼伦贝尔',
    }),
  );
