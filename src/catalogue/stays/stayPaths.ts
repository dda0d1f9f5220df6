/*
 * Builds the in-app addresses of a stay's detail, gallery, schedule and booking pages from its id;
 * only the detail page has a second address, for official web mode.
 */
import { address } from '#core/address.ts';

export const habitatPath = (id: string, officialWebMode = false) =>
  officialWebMode ? address`/habitats/${id}` : address`/guest/habitat/${id}`;

export const habitatGalleryPath = (id: string) => address`/guest/habitat/${id}/gallery`;

export const habitatSchedulePath = (id: string) => address`/guest/habitat/${id}/schedule`;

export const stayBookingPath = (id: string) => address`/guest/booking/${id}`;
