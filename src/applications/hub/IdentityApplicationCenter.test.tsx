/*
 * Tests the cards that offer roles to apply for, first the rule that gives a card its status, then
 * the drawn screen against a local API. The screen tests set up the user, the records and the
 * faults before they render, because the screen starts reading once it is drawn.
 */
import { screen, within } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, it } from 'vitest';
import { readRoleApplication } from '#applications/record/roleApplication.ts';
import { DEMO_ACCOUNTS } from '#local-api/demoAccounts.ts';
import { approveApplication } from '#local-api/records/applications/applications.ts';
import { personOf } from '#local-api/records/people/people.ts';
import { endRole } from '#local-api/records/people/roles.ts';
import { asApplicant, button, press } from '#testing/applicants.tsx';
import { startLocalApi } from '#testing/localApi.ts';
import { renderScreen } from '#testing/renderScreen.tsx';
import { IdentityApplicationCenter } from './IdentityApplicationCenter.tsx';
import { ROLE_APPLICATION_CARDS, roleApplicationCardStatus } from './roleCards.ts';

/**
 * Taken by position, so the cases below rely on the order of the cards.
 */
const [PERFORMER, PRINCIPAL, SUPPLIER] = ROLE_APPLICATION_CARDS;

const application = (targetRole: string, status: string, applicationKind = '') =>
  readRoleApplication({ targetRole, status, materials: { applicationKind } });

// Expected status, card, applications, roles held. The same pending PRINCIPAL application closes
// its card without a kind, but leaves it open with the kind `tavrin`.
it.each([
  ['granted', SUPPLIER, [], ['artist_host']],
  ['pending', SUPPLIER, [application('ARTIST_HOST', 'PENDING')], []],
  ['open', PRINCIPAL, [application('PRINCIPAL', 'PENDING', 'tavrin')], []],
  ['pending', PRINCIPAL, [application('PRINCIPAL', 'PENDING')], []],
  ['returned', PERFORMER, [application('ARTIST_BASIC', 'REJECTED'), application('ARTIST_BASIC', 'APPROVED')], []],
  ['open', PERFORMER, [application('ARTIST_BASIC', 'WITHDRAWN')], []],
])('finds a card %s (case %#)', (status, card, applications, roles) => {
  expect(roleApplicationCardStatus(card, applications, roles)).toBe(status);
});

it('sends a visitor to the login by every way', () => {
  const { requests } = startLocalApi();
  renderScreen(<IdentityApplicationCenter />);
  const targets = screen.getAllByRole('link').map((link) => link.getAttribute('href'));
  // Each link carries the way back, with the slash of `/Apply` encoded as `%2F`.
  expect(targets).toEqual(Array(4).fill('/login?mode=login&next=%2FApply'));
  expect(requests).toEqual([]);
});

it('claims no status while the applications cannot be read', async () => {
  const { api } = await asApplicant('waitingApplicant');
  // Fails the first reading only, so that the retry below gets through.
  api.faults.add({ path: '/role-applications/mine', fail: { status: 500 }, once: true });
  renderScreen(<IdentityApplicationCenter />);
  expect(await screen.findByRole('alert')).toHaveTextContent('申请状态读取失败');
  // An unread status must not pass for having no application, which would invite a second one.
  expect(screen.queryByText('可申请')).toBeNull();
  await press('重新读取');
  await within(screen.getByRole('article', { name: '主理人' })).findByText('审核中');
});

it('lets whose role was ended apply again', async () => {
  const { api, onFile } = await asApplicant('waitingApplicant');
  // The approval comes first, as the next line ends the role: an approved application alone must
  // not keep the card closed.
  approveApplication(api.world, onFile('PRINCIPAL').id);
  endRole(personOf(api.world, DEMO_ACCOUNTS.waitingApplicant.id), 'PRINCIPAL');
  renderScreen(<IdentityApplicationCenter />);
  await within(screen.getByRole('article', { name: '主理人' })).findByText('可申请');
});

it('confirms a proposed territory, and takes a refusal for a failure', async () => {
  const { api } = await asApplicant('performer');
  // The refusal arrives with HTTP status 200, so only `success` tells it from a confirmation.
  const body = { success: false, message: '建议已撤回' };
  api.faults.add({ path: '/me/role-territories/*/confirm', fail: { status: 200, body }, once: true });
  // Makes the first reading of the territories fail, which brings up the button that reads them
  // again.
  api.faults.add({ path: '/me/operating-governance', fail: { status: 500 }, once: true });
  renderScreen(<IdentityApplicationCenter />);
  await userEvent.click(await screen.findByRole('button', { name: '重新读取地区' }));
  await userEvent.click(await screen.findByRole('button', { name: '本人确认' }));
  expect(await screen.findByRole('alert')).toHaveTextContent('建议已撤回');

  // Without `once` this fault stays, so the confirmed state has to show although the territories
  // can't be read again.
  api.faults.add({ path: '/me/operating-governance', fail: { status: 500 } });
  await userEvent.click(button('本人确认'));
  await screen.findByText('已确认，待平台审核');
  expect(screen.queryByRole('alert')).toBeNull();
  expect(screen.queryByRole('button', { name: '本人确认' })).toBeNull();
});
