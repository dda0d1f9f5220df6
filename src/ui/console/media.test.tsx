/*
 * Checks which handed-in addresses may be loaded as media, and how the gallery and its tiles
 * behave with them. The first test calls the address rule directly; the others render the
 * components and look only at what the page then shows.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test } from 'vitest';
import { MediaGallery, MediaTile } from './Media.tsx';
import { resolveMediaUrl } from './mediaAddress.ts';

// Blanks around an address are cut off, and a path gains the page's origin. The `data:` check
// ignores case but admits only pictures and videos, so `data:text/html` gives "" like a script
// address or a number.
test.each([
  [' /api/uploads/a.png ', `${window.location.origin}/api/uploads/a.png`],
  ['DATA:video/mp4;base64,AAAA', 'DATA:video/mp4;base64,AAAA'],
  ['data:text/html,<script>', ''],
  [' java\nscript:alert(1)', ''],
  [7, ''],
])('the handed-in address %j is loaded as %j', (sent, loaded) => {
  expect(resolveMediaUrl(sent)).toBe(loaded);
});

// Only the loadable address becomes a button, which is why `getByRole` can expect exactly one.
test('a gallery opens a picture large, and shows an address that it may not load as text', async () => {
  render(<MediaGallery items={['javascript:alert(1)', 'https://files.test/a.png']} />);
  expect(screen.getByText('javascript:alert(1)')).toBeVisible();
  await userEvent.click(screen.getByRole('button'));
  expect(screen.getByAltText('放大的材料')).toHaveAttribute('src', 'https://files.test/a.png');
  await userEvent.click(screen.getByText('关闭预览'));
  expect(screen.queryByRole('dialog')).toBeNull();
});

test('a picture that is signed anew isn’t loaded again, unless it has failed', () => {
  const { rerender } = render(<MediaTile url="https://files.test/a.png?sig=1" alt="证照" />);
  // Queries afresh at each call, because the picture may have been replaced or removed; undefined
  // means that none is drawn.
  const shown = () => screen.queryByAltText('证照')?.getAttribute('src');
  rerender(<MediaTile url="https://files.test/a.png?sig=2" alt="证照" />);
  expect(shown()).toBe('https://files.test/a.png?sig=1');
  fireEvent.error(screen.getByAltText('证照'));
  // The first error moves on to the newest signature, held back until now. The second leaves
  // nothing to try, so the picture goes.
  expect(shown()).toBe('https://files.test/a.png?sig=2');
  fireEvent.error(screen.getByAltText('证照'));
  expect(shown()).toBeUndefined();
  // A different path counts as a new picture, so the earlier failures no longer matter.
  rerender(<MediaTile url="https://files.test/b.png" alt="证照" />);
  expect(shown()).toBe('https://files.test/b.png');
});
