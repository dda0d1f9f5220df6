/*
 * Loads a profile page and turns the raw answer into a person and three lists of works. The reader
 * fills the gaps first; the loader then checks that the answer belongs to the person asked for,
 * and throws if it doesn't.
 */
import { address } from '#core/address.ts';
import { apiClient } from '#core/api/apiClient.ts';
import { dataOf } from '#core/api/dataOf.ts';
import { recordOf } from '#core/serverValues.ts';
import { formatEthnicLabel } from '#records/person/ethnicLabels.ts';
import { readPersonProfile } from '#records/person/personProfile.ts';
import { type FeedLists, readContentItems } from '#records/work/contentItem.ts';

/** A person as their page shows them; a member is empty when it isn't known. */
export interface ProfilePerson {
  name: string;
  location: string;
  ethnicIdentityLabel: string;
  signature: string;
  bio: string;
  avatar: string;
  bg: string;
}

export interface ProfilePageData extends FeedLists {
  id: string;
  person: ProfilePerson;
}

export const OWN_PROFILE = 'me';

export const loadProfilePage = (personId: string): Promise<ProfilePageData> =>
  dataOf(apiClient.get(address`/profiles/${personId}`), (data) => {
    const page = readProfilePageData(data);
    // OWN_PROFILE is asked for without knowing the real id, so any non-empty id is accepted for
    // it. Otherwise the ids must be equal: an answer for u2 is refused when u1 was asked for.
    if (page.id && (personId === OWN_PROFILE || page.id === personId)) return page;
    throw new TypeError('Unreadable answer: it is not the profile that was asked for.');
  });

function readProfilePageData(value: unknown): ProfilePageData {
  const { profile, videos, stories } = recordOf(value);
  const sent = readPersonProfile(profile);
  // Of the person's texts the name alone gets a fallback wording, so it is never empty; the others
  // may be.
  return {
    id: sent.id,
    person: {
      name: sent.name || '旷野作者',
      location: sent.location,
      ethnicIdentityLabel: formatEthnicLabel(sent) ?? '',
      signature: sent.signature,
      // Some stored bios spell their line breaks out.
      bio: sent.bio.replaceAll('\\n', '\n').trim(),
      avatar: sent.avatar,
      bg: sent.background,
    },
    blockbusters: readContentItems(recordOf(videos).blockbusters),
    vlogs: readContentItems(recordOf(videos).vlogs),
    stories: readContentItems(stories),
  };
}
