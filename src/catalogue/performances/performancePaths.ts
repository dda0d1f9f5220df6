/*
 * Builds the in-app addresses of a show's pages. The booking and gallery addresses extend the
 * guest one, so a change to that prefix moves all three.
 */
import { address } from '#core/address.ts';

export const guestPerformancePath = (id: string) => address`/guest/performance/${id}`;

export const publicPerformancePath = (id: string) => address`/performances/${id}`;

export const performanceBookingPath = (id: string) => `${guestPerformancePath(id)}/booking`;

export const performanceGalleryPath = (id: string) => `${guestPerformancePath(id)}/gallery`;

/** With this a creator's page opens at its shows. */
export const PERFORMANCES_CHAPTER = { activeTab: 'performances', scrollAnchor: 'chapterNav' };
