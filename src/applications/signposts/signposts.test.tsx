/*
 * Checks both signposts on the rendered page: which address the web link takes from the
 * configuration, and which card says that its role is held.
 */
import { screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { asApplicant } from '#testing/applicants.tsx';
import { buildWith } from '#testing/buildWith.ts';
import { renderScreen } from '#testing/renderScreen.tsx';
import { ApplyCoBuild } from './ApplyCoBuild.tsx';
import { ApplyWebRedirect } from './ApplyWebRedirect.tsx';

const SETTING = 'https://www.example.com/Apply';

// The first two rows are usable settings, of which the first also loses its outer spaces. The
// other three end at the build's setting: one of blanks, one with a scheme that is refused, and
// one that isn't an object.
it.each([
  [{ identityApplyUrl: ' https://a.example/Apply ', applyUrl: 'https://b.example/' }, 'https://a.example/Apply'],
  [{ applyUrl: 'http://b.example/' }, 'http://b.example/'],
  [{ identityApplyUrl: '  ', applyUrl: 'https://b.example/' }, SETTING],
  [{ identityApplyUrl: 'javascript:alert(1)' }, SETTING],
  ['nonsense', SETTING],
])("with the page's configuration %j the link opens %s, and the text stays", (config, target) => {
  buildWith({ WEB_APPLY_URL: SETTING });
  vi.stubGlobal('__BRISEL_RUNTIME_CONFIG__', config);
  renderScreen(<ApplyWebRedirect />);
  expect(screen.getByRole('link', { name: '打开网页版申请' })).toHaveAttribute('href', target);
  // The printed address ignores the page's configuration, so it is the same in every row.
  expect(screen.getByText(SETTING)).toBeVisible();
});

it('tells a supplier which way is open already', async () => {
  await asApplicant('supplier');
  renderScreen(<ApplyCoBuild />);
  expect(screen.getByRole('link', { name: /申请供应商/ })).toHaveTextContent('已开通供应商身份');
  expect(screen.getByRole('link', { name: /申请主理人/ })).not.toHaveTextContent('已开通');
});
