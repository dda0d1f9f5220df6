/*
 * Uploads a refused picture, then an accepted one, and compares what the page's announcer says
 * after each.
 */
import { render, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test } from 'vitest';
import { addAnnouncer } from '#core/announce.ts';
import { FileChoice } from './FileChoice.tsx';

test('only files that were taken are said to be chosen', async () => {
  addAnnouncer(document.body);
  const takePng = async ([file]: [File, ...File[]]) => file.type === 'image/png';
  render(<FileChoice label="图片" onChoose={takePng} />);
  const said = async (name: string, type: string) => {
    await userEvent.upload(screen.getByLabelText('图片'), new File(['…'], name, { type }));
    // The announcement comes after the awaited answer of `onChoose`, so the text is read after a
    // pause.
    await new Promise((resolve) => setTimeout(resolve, 400));
    return document.querySelector('body > .announcer')?.textContent;
  };
  // The refusal goes first, while no earlier announcement could fill the text.
  expect(await said('碗.heic', 'image/heic')).toBe('');
  expect(await said('碗.png', 'image/png')).toBe('已选择 碗.png');
});
