/*
 * Checks whom a profile address stands for and what is shown of that person from the sources at
 * hand. The first table covers the choice between route id, state and own names; the second runs
 * that choice and then builds the person from a record, a preview, the built-in account or the
 * signed-in user.
 */
import { expect, it } from 'vitest';
import { normalizeUser } from '#core/session/userRecord.ts';
import { readPersonProfile } from '#records/person/personProfile.ts';
import { buildWith } from '#testing/buildWith.ts';
import { buildProfilePerson } from './profilePerson.ts';
import { OFFICIAL_PROFILE_ID, profileTarget } from './profileTarget.ts';

const USER = { id: 'u1', nickname: '远山', realName: '李远山' };

// An id in the route beats both the authorId and the isSelf of the state. With no id at all, a
// missing author or one of the user's own names means oneself.
it.each([
  ['u1', { author: '别人' }, { id: 'u1', isSelf: true }],
  ['u2', { authorId: 'u1', isSelf: true }, { id: 'u2', isSelf: false }],
  [undefined, { authorId: 'u2' }, { id: 'u2', isSelf: false }],
  [undefined, {}, { id: '', isSelf: true }],
  [undefined, { author: '李远山' }, { id: '', isSelf: true }],
  [undefined, { author: '别人' }, { id: '', isSelf: false }],
])('the address of %j with the state %j means %j', (routeId, state, target) => {
  expect(profileTarget(routeId, state, USER)).toEqual(target);
});

const PREVIEW = { author: '晚秋', avatar: '/a.jpg', location: '贵州省 从江县', isArtist: true, ethnicityLabel: '侗族' };

// Without an id of its own a case is about u2, somebody other than the signed-in u1. The record's
// isArtist of false must hold against the preview's true, while its missing avatar is filled from
// the preview.
it.each([
  {
    case: 'a preview',
    state: PREVIEW,
    shown: { name: '晚秋', location: '贵州·从江', roles: ['artist_basic'], bio: expect.stringContaining('地方表达') },
  },
  {
    case: 'a record over its preview',
    state: PREVIEW,
    sent: {
      id: 'u2',
      realName: '杨晚秋',
      isArtist: false,
      roles: ['USER', 'ARTIST_HOST'],
      ethnicCommunityLabel: '六洞',
    },
    shown: {
      name: '杨晚秋',
      avatar: '/a.jpg',
      isArtist: false,
      roles: ['ARTIST_HOST'],
      ethnicIdentityLabel: '六洞·侗族',
    },
  },
  { case: 'nothing', shown: { name: '旷野作者', location: '在地风土待展开', avatar: '', roles: ['user'] } },
  { case: 'nothing, in the plain design', officialWebMode: false, shown: { avatar: '/stock.jpg' } },
  { case: 'the official account', id: OFFICIAL_PROFILE_ID, shown: { name: 'BRISEL 官方', territoryCode: '150700' } },
  {
    case: 'oneself, whatever came with the page',
    id: 'u1',
    state: PREVIEW,
    shown: { name: '远山', location: '未知旷野', isArtist: false, roles: ['user'] },
  },
])('shows a person known by $case', ({ id = 'u2', state = {}, sent, officialWebMode = true, shown }) => {
  buildWith({ DEFAULT_AVATAR_URL: '/stock.jpg' });
  const user = normalizeUser(USER);
  // Stays undefined without a sent record, which is what lets the official account fall back on
  // its built-in texts.
  const profile = sent && readPersonProfile(sent);
  const target = profileTarget(id, state, user);
  expect(buildProfilePerson({ target, user, profile, state, officialWebMode })).toMatchObject(shown);
});
