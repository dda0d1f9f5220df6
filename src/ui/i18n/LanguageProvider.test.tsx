/*
 * Checks how `LanguageProvider` picks, switches and hands out the language. Hooks and small
 * readers are rendered inside the real provider, and the tests look at the copy they receive, at
 * storage and at the document's attributes.
 */
import { act, render, renderHook, screen } from '@testing-library/react';
import type { ReactNode } from 'react';
import { describe, expect, it, vi } from 'vitest';
import { loadCatalogue } from './catalogues.ts';
import { LanguageProvider, useI18n } from './LanguageProvider.tsx';
import { BRISEL_APP_LOCALE } from './locale.ts';

const inProvider = {
  wrapper: ({ children }: { children: ReactNode }) => <LanguageProvider>{children}</LanguageProvider>,
};

describe('LanguageProvider', () => {
  it('starts in the stored language and writes its normal form everywhere', async () => {
    localStorage.setItem(BRISEL_APP_LOCALE, 'EN-gb');
    // Loading the catalogue beforehand lets the first render be in English, so the checks below
    // need no waiting.
    await loadCatalogue('en');
    const { result } = renderHook(useI18n, inProvider);

    expect(result.current.copy.messages.title).toBe('Inbox');
    expect(localStorage.getItem(BRISEL_APP_LOCALE)).toBe('en');
    expect(document.documentElement).toHaveAttribute('lang', 'en');
    expect(document.documentElement).toHaveAttribute('data-locale', 'en');
  });

  it('keeps the last choice when an earlier one takes longer to arrive', async () => {
    const { result } = renderHook(useI18n, inProvider);
    await act(async () => {
      const { setLocale } = result.current;
      // Both calls start before either is awaited, so the order of choosing is fixed whichever
      // finishes first.
      await Promise.all([setLocale('ja'), setLocale('')]);
    });
    expect(result.current.locale).toBe('zh-CN');
  });

  it('changes every reader in the same pass', async () => {
    const seen: string[] = [];
    function Reader({ name }: { name: string }) {
      const { copy, localeLabel, setLocale } = useI18n();
      // Logs each render. The exact list below therefore also rules out extra renders while the
      // catalogue loads, and a pass in which the two readers differ.
      seen.push(`${name} ${localeLabel}`);
      return (
        <button type="button" onClick={() => setLocale('JA')}>
          {copy.messages.title}
        </button>
      );
    }
    render(
      <LanguageProvider>
        <Reader name="one" />
        <Reader name="two" />
      </LanguageProvider>,
    );
    act(() => screen.getAllByRole('button')[0]?.click());
    expect(await screen.findAllByRole('button', { name: '回音箱' })).toHaveLength(2);
    expect(seen).toEqual(['one 简体中文', 'two 简体中文', 'one 日本語', 'two 日本語']);
  });

  it('is asked for by name when a reader stands outside it', () => {
    // React reports an error thrown while rendering to the console as well; this keeps the
    // expected one out of the test output.
    vi.spyOn(console, 'error').mockReturnValue();
    expect(() => renderHook(useI18n)).toThrow('useI18n must be used within LanguageProvider');
  });
});
