/*
 * Renders the site's frame and picture and reads the resulting DOM: the mood attributes of the
 * shell, the login link of its header, and the placeholder of a failed image. DetailFrame is
 * tested through the shell that it renders.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { expect, it } from 'vitest';
import { DetailFrame } from '#site/detail/DetailFrame.tsx';
import { OfficialMediaImage } from '#site/PublicMedia.tsx';
import { renderScreen } from '#testing/renderScreen.tsx';
import { HOME_MOOD_BACKGROUND } from '#ui/theme/pageMoods.ts';
import { OfficialShell } from './OfficialShell.tsx';

// An unlisted section falls back to "account", and an atmosphere goes before the content's mood.
// "FOG" has no mood of its own: its key is still written out, but the class is missing and the
// home field fills in.
it.each([
  ['goods', true, () => <OfficialShell active="cart">页面</OfficialShell>],
  ['account', true, () => <OfficialShell active="elsewhere">页面</OfficialShell>],
  ['story', true, () => <DetailFrame mood="WORK">页面</DetailFrame>],
  [
    'habitat',
    true,
    () => (
      <DetailFrame mood="WORK" atmosphere="HABITAT">
        页面
      </DetailFrame>
    ),
  ],
  ['fog', false, () => <DetailFrame atmosphere="FOG">页面</DetailFrame>],
])('a page of the mood "%s" stands on the home field', (key, isKnown, Page) => {
  const shell = renderScreen(<Page />).container.querySelector<HTMLElement>('.commerce-shell');
  expect(shell?.dataset.webAtmosphere).toBe(key);
  expect(shell?.classList.contains('has-web-atmosphere')).toBe(isKnown);
  expect(shell?.style.getPropertyValue('--official-page-mood')).toBe(HOME_MOOD_BACKGROUND);
});

// Path, search and hash all have to survive, so they are encoded into one value: "?" becomes %3F,
// "=" %3D and "#" %23.
it('the header leads a visitor through the login and back to the very place', () => {
  renderScreen(<DetailFrame>页面</DetailFrame>, { at: '/shop?content=a#creators' });
  expect(screen.getByRole('link', { name: '登录' })).toHaveAttribute(
    'href',
    '/login?mode=login&next=%2Fshop%3Fcontent%3Da%23creators',
  );
});

// Both the image and its placeholder have the role "img"; text content tells the placeholder
// apart, and a src the image.
it('a picture that fails leaves a placeholder until it gets another address', () => {
  const { rerender } = render(<OfficialMediaImage src="/gone.jpg" alt="杨晚秋" />);
  fireEvent.error(screen.getByRole('img'));
  expect(screen.getByRole('img')).toHaveTextContent('杨晚秋');
  rerender(<OfficialMediaImage src="/new.jpg" alt="杨晚秋" />);
  expect(screen.getByRole('img')).toHaveAttribute('src', '/new.jpg');
});
