import { expect, test } from 'vitest';
import { signedInTo } from '#testing/signedInTo.ts';
import { createLocalApi } from '../../app.ts';
import { addWork } from '../../records/works/works.ts';

test('a film that waits opens for its author and for who has handed it in, who finds it among their own', async () => {
  const api = createLocalApi();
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
  expect(await other(`/videos/${id}`)).toMatchObject({ code: 'NOT_FOUND' });
  expect((await principal('/content/user/shen-zhiyuan')).data).toContainEqual(
    expect.objectContaining({ id, authorId: 'lan-caiyue', status: 'FROZEN' }),
  );
});
