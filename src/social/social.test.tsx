/*
 * Tests the favourite mark, the ways of sharing, and the stored likes and comments. The favourite
 * tests run the real hook and component against a local API whose answers can be delayed, refused
 * or lost. The sharing tests replace browser functions and look at the alerts that follow. The
 * last test fills localStorage by hand and calls the store directly.
 */
import { fireEvent, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test, vi } from 'vitest';
import { DEMO_ACCOUNTS, DEMO_PASSWORD } from '#local-api/demoAccounts.ts';
import { startLocalApi } from '#testing/localApi.ts';
import { renderScreen } from '#testing/renderScreen.tsx';
import { DetailSocialSection } from './DetailSocialSection.tsx';
import { addDetailComment, getDetailSocial, toggleDetailLike } from './detailSocialStore.ts';
import { getFavoriteState } from './favoriteApi.ts';
import { useFavorite } from './useFavorite.ts';

function Page() {
  // 'stay' is an alias that favoriteApi sends as HABITAT, the kind the first test later asks for.
  const { favorite, toggle, isPending } = useFavorite({ targetType: 'stay', targetId: 'unkept' });
  // Shows the pending state as aria-busy, which gives the tests something to wait for.
  return (
    <main aria-busy={isPending}>
      <DetailSocialSection collectionActive={favorite} onToggleCollection={toggle} />
    </main>
  );
}

async function openPage() {
  const platform = startLocalApi();
  // Signing in comes first, because a visitor's press would lead to the login page instead of
  // sending a toggle.
  await platform.signIn(DEMO_ACCOUNTS.traveller.phone, DEMO_PASSWORD);
  renderScreen(<Page />);
  return { ...platform, keep: screen.getByRole('button', { name: '收藏' }) };
}

/**
 * Matches at once when nothing is pending, so it only means something after a press.
 */
const settled = () => screen.findByRole('main', { busy: false });

test('after quick presses the mark and the server agree, also when the first answer is slow', async () => {
  const { api, keep } = await openPage();
  // Only the first toggle is slow, so the second press falls while the first is unanswered and has
  // to queue behind it.
  api.faults.add({ path: '/social/favorites/toggle', delay: 200, once: true });
  await userEvent.dblClick(keep);
  await settled();
  // Two toggles cancel out: from false to true and back to false.
  expect(keep).toHaveAttribute('aria-pressed', 'false');
  await userEvent.click(keep);
  await settled();
  expect(keep).toHaveAttribute('aria-pressed', 'true');
  // Asks the server itself, since the mark alone could be right while the stored state differs.
  expect(await getFavoriteState('HABITAT', 'unkept')).toMatchObject({ isCollected: true });
});

test('a refused favourite is taken back and told', async () => {
  const alert = vi.spyOn(window, 'alert').mockReturnValue();
  const { api, keep } = await openPage();
  // The refusal arrives with status 200, so it must be recognised by `success` in the body.
  api.faults.add({
    path: '/social/favorites/toggle',
    fail: { status: 200, body: { success: false, message: '已满' } },
  });
  await userEvent.click(keep);
  await settled();
  expect(keep).toHaveAttribute('aria-pressed', 'false');
  expect(alert).toHaveBeenCalledWith('已满');
});

test('a favourite whose answer got lost counts, instead of being undone by another press', async () => {
  const alert = vi.spyOn(window, 'alert').mockReturnValue();
  const { api, keep } = await openPage();
  await settled();
  // With the answer lost, useFavorite asks for the state. It was false before the press and is
  // true now, so the toggle counts as done and isn't sent again.
  api.faults.add({ path: '/social/favorites/toggle', answer: 'lost' });
  await waitFor(() => expect(keep).toHaveAttribute('aria-pressed', 'false'));
  await userEvent.click(keep);
  await settled();
  expect(keep).toHaveAttribute('aria-pressed', 'true');
  expect(alert).not.toHaveBeenCalled();
});

// AbortError means that the user closed the sheet, which calls for silence. Any other error falls
// back to copying the link.
test.each([
  ['AbortError', []],
  ['NotAllowedError', [['链接已复制']]],
])('a share sheet that ends in %s', async (name, alerts) => {
  const alert = vi.spyOn(window, 'alert').mockReturnValue();
  // Setup also installs a clipboard stub, which the copying case writes to.
  const user = userEvent.setup();
  navigator.share = () => Promise.reject(new DOMException('', name));
  renderScreen(<DetailSocialSection />);
  await user.click(screen.getByRole('button', { name: '分享' }));
  await expect.poll(() => alert.mock.calls).toEqual(alerts);
});

test.each([
  [true, '链接已复制'],
  [false, '分享此页失败，请稍后再试'],
])('without share sheet and clipboard, a copy command that answers %s ends in %s', async (isCopied, told) => {
  const alert = vi.spyOn(window, 'alert').mockReturnValue();
  // An empty navigator has neither `share` nor `clipboard`, which leaves only the copy command.
  vi.stubGlobal('navigator', {});
  let copied: string | undefined;
  document.execCommand = () => {
    // Read during the command, because copyByCommand removes the textarea right afterwards.
    copied = document.querySelector('textarea')?.value;
    return isCopied;
  };
  renderScreen(<DetailSocialSection shareUrl="https://example.com/a" />);
  fireEvent.click(screen.getByRole('button', { name: '分享' }));
  // No waiting is needed: on this path sharePage reaches the copy command before its first await.
  expect([copied, alert.mock.calls]).toEqual(['https://example.com/a', [[told]]]);
});

test('likes and comments are kept by viewer, over whatever the device held', () => {
  // A number in place of a list, a blank comment and a null must all read as nothing.
  localStorage.setItem('BRISEL_DETAIL_SOCIAL_V1', '{"habitat:h":{"likedBy":7,"comments":[{"content":" "},null]}}');
  toggleDetailLike('Habitat', 'h', { id: 'a' });
  // Without a user the comment gets the fallback name, and its text is trimmed.
  addDetailComment('habitat', 'h', null, ' 很安静 ');
  expect(getDetailSocial('habitat', 'h', { id: 'b' })).toMatchObject({
    isLiked: false,
    likeCount: 1,
    comments: [{ author: '旅人', content: '很安静' }],
  });
  // The second toggle by the same viewer takes the like away again.
  expect(toggleDetailLike('habitat', 'h', { id: 'a' }).likeCount).toBe(0);
});
