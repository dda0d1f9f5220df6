/*
 * Loads the dashboard statistics and reduces the answer to a fixed set of figures, each a finite
 * number or null.
 */
import { type ServerRecord, textOf } from '#core/serverValues.ts';
import { asRecordOrEmpty, readAdmin } from '#hq/kit/requests.ts';

/**
 * Both the type and the reader follow this list, so a new figure is added here only.
 */
const FIGURES = [
  'usersCount',
  'activeVideos',
  'pendingVideos',
  'pendingApplications',
  'bannedUsersCount',
  'terminatedCooperationsCount',
  'artistsCount',
  'sellersCount',
  'hostsCount',
  'principalsCount',
  'pendingMatchProposals',
  'activeTerritories',
] as const;

/** Null stands for a figure that the server has not given. */
export type AdminDashboardStats = Record<(typeof FIGURES)[number], number | null>;

/**
 * Parses the leading number of the text, so "12.5" gives 12.5. Empty text parses to NaN and
 * becomes null, while a real 0 stays 0.
 */
function figureOf(sent: unknown): number | null {
  const figure = Number.parseFloat(textOf(sent));
  return Number.isFinite(figure) ? figure : null;
}

const figuresOf = (sent: ServerRecord) =>
  Object.fromEntries(FIGURES.map((name) => [name, figureOf(sent[name])])) as AdminDashboardStats;

/**
 * Reading an empty record gives null under every name.
 */
export const UNREAD_STATS = figuresOf({});

export const loadDashboardStats = (signal: AbortSignal) =>
  readAdmin('/admin/dashboard', asRecordOrEmpty(figuresOf), { signal });
