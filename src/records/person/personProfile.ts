import { firstText, recordOf, textListOf } from '#core/serverValues.ts';

/** A person as the platform's profile answer holds it; a text is empty when it isn't known. */
export interface PersonProfile {
  id: string;
  name: string;
  avatar: string;
  background: string;
  location: string;
  geoFenceProvinceName: string;
  /** The city of the region fence, else that of the commerce region. */
  cityLabel: string;
  territoryCode: string;
  ethnicityLabel: string;
  ethnicCommunityLabel: string;
  signature: string;
  bio: string;
  followersLabel: string;
  likesLabel: string;
  /** In any case. */
  roles: string[];
  hasTravelChapter: boolean;
  hasGoodsChapter: boolean;
  /** These two are undefined when the server doesn't say. */
  isArtist?: boolean;
  isFollowing?: boolean;
}

const first = (...values: unknown[]) => (firstText(...values) ?? '').trim();
const flagOf = (value: unknown) => (typeof value === 'boolean' ? value : undefined);

/** Reads the signed-in user's record as well: it has the same members. */
export function readPersonProfile(value: unknown): PersonProfile {
  const sent = recordOf(value);
  const artist = recordOf(sent.artistProfile);
  return {
    id: first(sent.id),
    name: first(sent.nickname, sent.realName, sent.name),
    avatar: first(sent.avatar),
    background: first(sent.backgroundImage, sent.bg, sent.profileBackground),
    location: first(sent.locationLabel, sent.location),
    geoFenceProvinceName: first(sent.geoFenceProvinceName),
    cityLabel: first(sent.geoFenceCityLabel, sent.geoFenceCityName, sent.commerceRegionLabel),
    territoryCode: first(sent.territoryCode),
    ethnicityLabel: first(sent.ethnicityLabel, artist.ethnicityLabel),
    ethnicCommunityLabel: first(sent.ethnicCommunityLabel, artist.ethnicCommunityLabel),
    signature: first(sent.signature),
    bio: first(sent.bio),
    followersLabel: first(sent.followersLabel),
    likesLabel: first(sent.likesLabel),
    roles: textListOf(sent.roles),
    hasTravelChapter: sent.hasTravelChapter === true,
    hasGoodsChapter: sent.hasGoodsChapter === true,
    isArtist: flagOf(sent.isArtist),
    isFollowing: flagOf(sent.isFollowing),
  };
}
