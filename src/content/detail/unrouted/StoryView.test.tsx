/*
 * Renders the dark reader with small stories and checks its substitute texts, the turning and
 * shape of the head picture, and the tap that scrolls back to the top.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { StoryView } from './StoryView.tsx';

/**
 * Found by its tag, since the empty alt text takes the picture out of the image role.
 */
function hero(): HTMLImageElement {
  const picture = document.querySelector('img');
  if (!picture) throw new Error('No picture is shown.');
  return picture;
}

// The cover is the story's only picture, so the buttons for turning must be absent, while notes,
// people and sources appear even without a text.
it('shows what surrounds a story whose text is still missing', () => {
  const onOpenReference = vi.fn();
  const story = {
    coverUrl: '/a',
    relatedPeople: ['甲', '乙'],
    annotations: [{ title: '', body: '田野所见' }],
    contentReferences: [{ targetType: 'VIDEO', displayText: '晚歌', href: '/guest/content/film' }],
  };
  render(<StoryView activeStory={story} onOpenReference={onOpenReference} />);
  for (const text of ['这篇影像故事正在补齐正文。', '影像故事 · 在地', '相关人物：甲 / 乙', '田野所见']) {
    expect(screen.getByText(text)).toBeVisible();
  }
  expect(screen.queryByLabelText('Next image')).toBeNull();
  fireEvent.click(screen.getByRole('button', { name: '晚歌' }));
  expect(onOpenReference).toHaveBeenCalledWith(expect.objectContaining({ href: '/guest/content/film' }));
});

it('steps back from the first picture to the last', () => {
  render(<StoryView activeStory={{ images: ['/a', '/b', '/c'] }} />);
  fireEvent.click(screen.getByLabelText('Previous image'));
  expect(hero()).toHaveAttribute('src', '/c');
});

// The last row stands for a picture without a size: the initial shape must remain.
it.each([
  [1000, 2400, '1 / 2'],
  [1920, 1080, '16 / 9'],
  [1200, 900, '1200 / 900'],
  [0, 0, '4 / 3'],
])('gives a picture of %d × %d the shape %s', (width, height, aspect) => {
  render(<StoryView activeStory={{ images: ['/a'] }} />);
  // The natural sizes are set by hand, as no picture is really loaded here. defineProperties
  // returns the element itself, so the event goes straight to it.
  fireEvent.load(Object.defineProperties(hero(), { naturalWidth: { value: width }, naturalHeight: { value: height } }));
  expect(hero().parentElement?.style.aspectRatio).toBe(aspect);
});

it('returns to its top only at a tap on the free upper edge', () => {
  render(<StoryView activeStory={{}} />);
  // A spy takes the place of scrollTo on the reader itself, the element that scrolls.
  const reader = Object.assign(screen.getByRole('dialog'), { scrollTo: vi.fn() });
  // 45 lies just below the edge and 44 is the last height that counts. The tap at 20 is high
  // enough, but it hits a button.
  fireEvent.pointerUp(reader, { clientY: 45 });
  fireEvent.pointerUp(screen.getByLabelText('Close story detail'), { clientY: 20 });
  expect(reader.scrollTo).not.toHaveBeenCalled();
  fireEvent.pointerUp(reader, { clientY: 44 });
  expect(reader.scrollTo).toHaveBeenCalledOnce();
});
