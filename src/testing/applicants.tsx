/*
 * Prepares tests of application forms, from a signed-in demo account to a form that is ready for
 * input. Signing in comes first, because it starts the local API and fills the session that the
 * form's requests rely on. The button helpers then search the whole rendered screen.
 */
import { screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import type { ReactNode } from 'react';
import { expect, vi } from 'vitest';
import { apiClient } from '#core/api/apiClient.ts';
import { DEMO_ACCOUNTS, DEMO_PASSWORD } from '#local-api/demoAccounts.ts';
import { applicationsOf } from '#local-api/records/applications/applications.ts';
import { applicationDraftKey, applicationDraftStore } from '#records/drafts/draftStores.ts';
import { startLocalApi } from './localApi.ts';
import { renderScreen } from './renderScreen.tsx';

/** A fresh platform with somebody signed in who is about to open an application form. */
export async function asApplicant(account: keyof typeof DEMO_ACCOUNTS) {
  const platform = startLocalApi();
  const { id, phone } = DEMO_ACCOUNTS[account];
  await platform.signIn(phone, DEMO_PASSWORD);
  // The spy has no implementation of its own, so posts still reach the local API and are merely
  // recorded.
  const posts = vi.spyOn(apiClient, 'post');
  return {
    ...platform,
    alert: vi.spyOn(window, 'alert').mockImplementation(() => {}),
    /** The bodies that were posted. */
    sent: () => posts.mock.calls.map(([, body]) => body),
    keepDraft: (type: string, draft: object) => applicationDraftStore.write(applicationDraftKey(id, type), draft),
    storedDraft: (type: string) => applicationDraftStore.read(applicationDraftKey(id, type)),
    /** The platform's own record, to look at or to change. */
    onFile(role: string) {
      // A map keeps insertion order, so among several applications for the same role the one added
      // last is found.
      const application = [...applicationsOf(platform.api.world).values()].findLast(
        ({ applicantId, targetRole }) => applicantId === id && targetRole === role,
      );
      if (!application) throw new Error(`${id} has not applied as ${role}.`);
      return application;
    },
  };
}

/** Resolves when the form has read all that it starts from. */
export async function openForm(form: ReactNode) {
  const view = renderScreen(form, { at: '/form', route: '/form' });
  // Both checks must pass in the same attempt. A form whose application is being processed is
  // ready without an enabled draft button; otherwise that button has to be there and enabled.
  await waitFor(() => {
    expect(screen.queryAllByText(/^正在读取/)).toEqual([]);
    if (!screen.queryByRole('button', { name: '当前申请处理中' })) expect(button('保存草稿')).toBeEnabled();
  });
  return view;
}

/**
 * Throws unless exactly one button matches. A string has to equal the whole name, while a pattern
 * may match part of it.
 */
export const button = (name: string | RegExp) => screen.getByRole('button', { name });

export const press = (name: string | RegExp) => userEvent.click(button(name));

/**
 * The text serves as both content and file name: 'front' gives front.png with five bytes, and ''
 * gives an empty file.
 */
export const pictures = (...contents: string[]) =>
  contents.map((content) => new File([content], `${content}.png`, { type: 'image/png' }));
