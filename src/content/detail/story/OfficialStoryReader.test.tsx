/*
 * Renders the reader with whole stories and checks what a visitor can see or press: links for
 * mentions, the turning of pictures, and the words that stand in for missing parts.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { OfficialStoryReader } from './OfficialStoryReader.tsx';

it('links the people of this site wherever the text names them, and nothing outside it', () => {
  const onOpenReference = vi.fn();
  const story = {
    deck: '@更登',
    body: '“@更登”\n\n@更登和@外人',
    annotations: [
      { title: '', body: '@更登' },
      { title: '空注', body: ' ' },
    ],
    contentReferences: [
      { targetType: 'ARTIST', displayText: '更登', href: '/profile/gengdeng' },
      { targetType: 'ARTIST', displayText: '外人', href: 'https://elsewhere.example' },
    ],
  };
  render(<OfficialStoryReader activeStory={story} onOpenReference={onOpenReference} />);
  for (const link of screen.getAllByRole('button', { name: '更登' })) fireEvent.click(link);
  // One link each comes from the deck, the opening quotation, the body, the first note and the
  // list of sources, which makes five.
  expect(onOpenReference.mock.calls.map(([{ href }]) => href)).toEqual(Array(5).fill('/profile/gengdeng'));
  expect(screen.queryByRole('button', { name: '外人' })).toBeNull();
  expect(screen.queryByText('空注')).toBeNull();
});

it('turns the pictures in a circle, and starts the next story at its first', () => {
  // The same address stands twice, so only its place can tell the first picture from the third.
  const story = { id: 'one', title: '纸', images: ['/a', '/b', '/a'], imageCaptions: ['甲', '乙', '丙'] };
  const { rerender } = render(<OfficialStoryReader activeStory={story} />);
  // One step back from place 0 of 3 gives (0 - 1 + 3) % 3 = 2, the third picture.
  fireEvent.click(screen.getByLabelText('上一张图片'));
  expect(screen.getByRole('img')).toHaveAccessibleName('纸，第3张图片');
  expect(screen.getByText('丙')).toBeVisible();
  // Only the id differs here: it is the gallery's key, so a new gallery mounts and its choice
  // starts at 0 again.
  rerender(<OfficialStoryReader activeStory={{ ...story, id: 'two' }} />);
  expect(screen.getByText('1 / 3')).toBeVisible();
});

it('says what an empty story lacks', () => {
  render(<OfficialStoryReader activeStory={{}} />);
  for (const text of ['图文故事', '暂无图片', '暂无正文']) expect(screen.getByText(text)).toBeVisible();
});
