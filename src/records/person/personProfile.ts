import { firstText, recordOf, textOf } from '#core/serverValues.ts';

/** A person as the platform's profile answer holds it; a member is empty when it isn't known. */
export interface PersonProfile {
  id: string;
  name: string;
  avatar: string;
  background: string;
  location: string;
  ethnicityLabel: string;
  ethnicCommunityLabel: string;
  signature: string;
  bio: string;
}

export function readPersonProfile(value: unknown): PersonProfile {
  const sent = recordOf(value);
  const artist = recordOf(sent.artistProfile);
  const first = (...values: unknown[]) => (firstText(...values) ?? '').trim();
  return {
    id: textOf(sent.id),
    name: first(sent.nickname, sent.realName, sent.name),
    avatar: first(sent.avatar),
    background: first(sent.backgroundImage, sent.bg, sent.profileBackground),
    location: first(sent.locationLabel, sent.location),
    ethnicityLabel: first(sent.ethnicityLabel, artist.ethnicityLabel),
    ethnicCommunityLabel: first(sent.ethnicCommunityLabel, artist.ethnicCommunityLabel),
    signature: first(sent.signature),
    bio: first(sent.bio),
  };
}
