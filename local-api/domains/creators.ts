/*
 * Looks up seeded creators, giving undefined for an unknown id, and turns one into profile fields,
 * with both picture addresses derived from the id and the other values copied under new names.
 */
import { avatarOf, backgroundOf } from '../pictures/addresses.ts';
import type { Fields } from '../replies.ts';
import { CREATORS, type Creator } from '../seed/creators.ts';

export const findCreator = (id: string) => CREATORS.find((creator) => creator.id === id);

/** What people say about themselves, and may change. */
export const selfPortrait = ({ id, name, place, cityCode, signature, bio }: Creator): Fields => ({
  nickname: name,
  avatar: avatarOf(id),
  backgroundImage: backgroundOf(id),
  locationLabel: place,
  territoryCode: cityCode,
  signature,
  bio,
});
