/*
 * Checks what an author and the principal who handed in their work can see and delete, and what
 * changes when their relation ends. Works and relations are put straight into the world, while
 * reading and deleting go through the API.
 */
import { expect, test } from 'vitest';
import { signedInTo } from '#testing/signedInTo.ts';
import { createLocalApi } from '../../app.ts';
import { openPlatformThread } from '../../records/messages/threads.ts';
import { addRelation } from '../../records/people/collaborations.ts';
import { addWork } from '../../records/works/works.ts';

test('a film that waits opens for its author, and for who has handed it in until the two part', async () => {
  const api = createLocalApi();
  const relation = addRelation(api.world, 'shen-zhiyuan', 'lan-caiyue');
  relation.status = 'EFFECTIVE';
  // Handed in by the principal but authored by somebody else, so both have a claim to it while the
  // relation is in effect.
  const { id } = addWork(api.world, {
    authorId: 'lan-caiyue',
    submission: { submittedBy: 'shen-zhiyuan', territoryCode: '' },
    content: { contentKind: 'VIDEO', title: '晚歌', caption: '', isVertical: true, poster: '', mediaUrl: '' },
  });
  const [author, principal, other] = [
    await signedInTo(api, 'fiveAgreements'),
    await signedInTo(api, 'principal'),
    await signedInTo(api, 'performer'),
  ];
  for (const ask of [author, principal]) expect((await ask(`/videos/${id}`)).data.video.title).toBe('晚歌');
  // A third account gets NOT_FOUND, so it can't tell that a waiting film exists.
  expect(await other(`/videos/${id}`)).toMatchObject({ code: 'NOT_FOUND' });
  const listed = async () => (await principal('/content/user/shen-zhiyuan')).data;
  expect(await listed()).toContainEqual(expect.objectContaining({ id, authorId: 'lan-caiyue', status: 'FROZEN' }));

  // Ending the relation must take both reading and deleting from the principal, whereas the author
  // keeps the film.
  relation.status = 'TERMINATED';
  expect(await listed()).not.toContainEqual(expect.objectContaining({ id }));
  expect(await principal(`/content/${id}`, undefined, 'DELETE')).toMatchObject({ code: 'NOT_FOUND' });
  expect((await author(`/videos/${id}`)).data.video.title).toBe('晚歌');
});

test('an author reads that their principal has deleted a work', async () => {
  const api = createLocalApi();
  const { id } = addWork(api.world, {
    authorId: 'wang-shoudeng',
    submission: { submittedBy: 'shen-zhiyuan', territoryCode: '' },
    content: { contentKind: 'VIDEO', title: '鱼灯', caption: '', isVertical: true, poster: '', mediaUrl: '' },
  });
  await (await signedInTo(api, 'principal'))(`/videos/${id}`, undefined, 'DELETE');
  // The notice is the last message in the author's platform thread and names the deleted title.
  expect(openPlatformThread(api.world, 'wang-shoudeng').messages.at(-1)?.content).toContain('删除了你的作品「鱼灯」');
});
