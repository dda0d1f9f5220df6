import { address, addressOrNull } from '#core/address.ts';

/** A person in the app. */
export const profilePath = (id: string | number): string => address`/profile/${id}`;

/** A person on the web site; one without a page of their own leads to the people of the home page. */
export function publicCreatorPath(authorId: string | undefined): string {
  return addressOrNull(() => address`/creators/${authorId ?? ''}`) ?? '/shop#creators';
}

/** Part of the state that leads back to a person's page: by it the page finds where its visitor stood. */
export const placeLeft = (location: { key: string }) => ({ leftEntry: location.key });
