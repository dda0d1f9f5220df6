import { screen, waitFor, within } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, vi } from 'vitest';
import { DEMO_ACCOUNTS, DEMO_PASSWORD } from '#local-api/demoAccounts.ts';
import { LegacySupplierConsole } from '#supplier/console/LegacySupplierConsole.tsx';
import { startLocalApi } from './localApi.ts';
import { renderScreen } from './renderScreen.tsx';

/** Among them the first group of the pool while the others have not followed it. */
const UNSETTLED = '.console-loading, .form-waiting, .supplier-desk [aria-busy="true"], .pool-group:only-child';

const settled = () => waitFor(() => expect(document.querySelector(UNSETTLED)).toBeNull());

/** A fresh platform with a supplier signed in, who takes what the browser's dialogs propose unless told otherwise. */
export async function atSupplierDesk(account: keyof typeof DEMO_ACCOUNTS = 'supplier') {
  const platform = startLocalApi();
  await platform.signIn(DEMO_ACCOUNTS[account].phone, DEMO_PASSWORD);
  const alerts: string[] = [];
  let answers: Record<string, string | null> = {};
  const answerTo = (question = '') => Object.entries(answers).find(([word]) => question.includes(word));
  vi.spyOn(window, 'alert').mockImplementation((text) => void alerts.push(text));
  vi.spyOn(window, 'confirm').mockImplementation((question) => answerTo(question)?.[1] !== null);
  vi.spyOn(window, 'prompt').mockImplementation((question, preset = '') => (answerTo(question) ?? ['', preset])[1]);

  return {
    ...platform,
    alerts,
    settled,
    async open(search = '') {
      const view = renderScreen(<LegacySupplierConsole />, { at: `/web/supplier/legacy${search}` });
      await settled();
      return view;
    },
    /** `given` answers the questions that hold its words; null cancels. */
    async press(label: string, place: HTMLElement = document.body, given: typeof answers = {}) {
      answers = given;
      await userEvent.click(within(place).getByText(label, { selector: 'button' }));
      await settled();
    },
  };
}

export const sectionOf = (title: string) =>
  screen.getByText(title, { selector: 'h2' }).closest('section') as HTMLElement;

/** The card of a section that holds this text. */
export function cardOf(section: string, text: string): HTMLElement {
  const card = [...sectionOf(section).querySelectorAll('article')].find(({ textContent }) =>
    textContent.includes(text),
  );
  if (!card) throw new Error(`No card in ${section} says ${text}.`);
  return card;
}
