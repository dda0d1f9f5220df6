/*
 * Fixes the hash that picks an ornament, then takes one mounted image through a blank address, a
 * failure, the same address again and a new one.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import { mediaPatternHash } from './mediaPatterns.ts';
import { PlatformMediaImage } from './PlatformMediaImage.tsx';

test.each([
  ['abc', 3776792701],
  ['QuenloTavrin', 2260823907],
  ['𠮷', mediaPatternHash('\ud842')],
])('the ornament of %s comes from its hash', (seed, hash) => {
  expect(mediaPatternHash(seed)).toBe(hash);
});

test('an ornament stands in until another address brings a picture', () => {
  const { rerender } = render(<PlatformMediaImage src="  " seed="abc" />);
  expect(screen.getByRole('img')).toHaveAccessibleName('QuenloTavrin窗棂纹样兜底图');

  rerender(<PlatformMediaImage src="/gone.jpg" alt="鼓楼" seed="abc" />);
  fireEvent.error(screen.getByRole('img', { name: '鼓楼' }));
  const ornament = screen.getByRole('img', { name: '鼓楼' });
  expect(ornament).toHaveAttribute('data-platform-media-fallback', '窗棂');

  rerender(<PlatformMediaImage src=" /gone.jpg " alt="鼓楼" seed="abc" />);
  // Spaces don't make a new address, so the failure stands and the very same element remains.
  expect(screen.getByRole('img')).toBe(ornament);

  rerender(<PlatformMediaImage src="/here.jpg" alt="鼓楼" seed="abc" />);
  expect(screen.getByRole('img')).toHaveAttribute('src', '/here.jpg');
});
