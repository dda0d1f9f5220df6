/*
 * Checks that the placeholder host is refused with or without scheme, port or subdomain, while
 * names that merely resemble it, and paths on the own host, pass.
 */
import { expect, it } from 'vitest';
import { buildWith } from '#testing/buildWith.ts';
import { isUsableImage } from './isUsableImage.ts';

it.each([
  [' HTTPS://Photos.example/1', false],
  ['//fast.photos.example:8080?1', false],
  ['https://photos.example.org/1', true],
  ['https://myphotos.example/1', true],
  ['/api/uploads/photos.example.jpg', true],
  [' ', false],
])('%j may be shown: %s', (address, expected) => {
  buildWith({ PLACEHOLDER_IMAGE_HOST: 'photos.example' });
  expect(isUsableImage(address)).toBe(expected);
});
