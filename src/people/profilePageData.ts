import { address } from '#core/address.ts';
import { apiClient } from '#core/api/apiClient.ts';
import { dataOf } from '#core/api/dataOf.ts';
import { isRecord, listOf, recordOf, requireList, type ServerRecord, textOf } from '#core/serverValues.ts';
import { type PersonProfile, readPersonProfile } from '#records/person/personProfile.ts';
import { type ProfileWorks, readOwnVideos, readProfileWorks } from './works/profileWork.ts';

/** All that the platform tells about a person at once. The offers stay as they came: their own areas read them. */
export interface ProfilePageData {
  profile: PersonProfile;
  works: ProfileWorks;
  travelPage: readonly ServerRecord[];
  performancePage: readonly ServerRecord[];
  /** Undefined when the answer has none, which is not an empty shop window. */
  showcase?: readonly ServerRecord[];
  /** Who heads the person's village. */
  chiefId: string;
  /** A reduced answer, which may lack the performances. */
  isLite: boolean;
}

/** Stands for the signed-in user's id. */
export const OWN_PROFILE = 'me';

export const loadProfilePage = (personId: string): Promise<ProfilePageData> =>
  dataOf(apiClient.get(address`/profiles/${personId}`), (data) => {
    const page = readProfilePageData(data);
    const { id } = page.profile;
    if (id && (personId === OWN_PROFILE || id === personId)) return page;
    throw new TypeError('Unreadable answer: it is not the profile that was asked for.');
  });

const records = (value: unknown) => listOf(value).filter(isRecord);

function readProfilePageData(value: unknown): ProfilePageData {
  const sent = recordOf(value);
  const videos = recordOf(sent.videos);
  return {
    profile: readPersonProfile(sent.profile),
    works: {
      blockbusters: readProfileWorks(videos.blockbusters),
      vlogs: readProfileWorks(videos.vlogs),
      stories: readProfileWorks(sent.stories),
    },
    travelPage: records(sent.travelPage),
    performancePage: records(sent.performancePage),
    showcase: Array.isArray(sent.showcase) ? records(sent.showcase) : undefined,
    chiefId: textOf(recordOf(sent.village).chiefId).trim(),
    isLite: sent.isLite === true,
  };
}

/** The signed-in user's uploads. */
export const loadOwnVideos = (userId: string) =>
  dataOf(apiClient.get(address`/content/user/${userId}`), (data) => readOwnVideos(requireList(data), userId));

export const loadSubscriptionStatus = (creatorId: string) =>
  dataOf(apiClient.get(address`/creators/${creatorId}/subscription-status`), (data) => ({
    hasActiveSubscription: isRecord(recordOf(data).activeSubscription),
  }));
