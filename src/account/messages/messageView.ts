/*
 * Holds the inbox path, the root class that follows the surface, and the way to a counterpart's
 * profile.
 */
import { addressOrNull } from '#core/address.ts';
import { isWebSiteMode } from '#platform/surface.ts';
import { profilePath } from '#records/person/personPaths.ts';
import type { MessageThread } from './thread.ts';
import './messages.css';

/** What the inbox and a conversation share. */

export const INBOX_PATH = '/guest/messages';

export const messageViewClass = () =>
  `paper-page message-page ${isWebSiteMode() ? 'account-message-view' : 'm31-service-notices'}`;

/**
 * A thread without a counterpart asks for the path of an empty id, inside addressOrNull's
 * callback.
 */
export const counterpartPath = ({ counterpart }: MessageThread) =>
  addressOrNull(() => profilePath(counterpart?.id ?? ''));
