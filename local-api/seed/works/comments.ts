/*
 * Expands short comment threads, keyed by work, into flat comment records. Ids, parents and times
 * are derived from positions, so moving or inserting a thread changes the ids and times of those
 * after it.
 */
import type { Comment } from '../../records/works/comments.ts';

type Remark = [authorId: string, content: string];
/**
 * The first two places open the thread; each further one is a reply.
 */
type Thread = [...Remark, ...replies: Remark[]];

const THREADS: Record<string, Thread[]> = {
  'film-gulou-wange': [
    [
      'user-shanli-laixin',
      '低音起来的那一下，我把手机放下了，听完才拿起来。',
      ['yang-wanqiu', '那是阿公们在唱，他们听到会高兴的。'],
    ],
    ['user-xiaoman', '去年冬天在从江听过一次，回来以后觉得城里太吵。'],
    [
      'user-zhoumo-kanhai',
      '请问外地人可以去看排练吗？',
      ['yang-wanqiu', '可以，晚上七点以后，自己带小板凳。'],
      ['user-xiaoman', '小板凳真的要带。'],
    ],
  ],
  'film-cangshan-lan': [
    ['user-mianbu-puzi', '拆线的那一刻太好看了。'],
    ['user-one-agreement', '从绿变蓝要等多久？', ['duan-ruoxi', '大约四分钟，天晴快一点。']],
  ],
  'film-xunlu': [
    ['user-beiwei-wushi', '最后那头叫“迟到”，笑了。'],
    ['user-traveller', '铃铛声一个接一个出来的时候，像做梦。', ['nuomin', '冬天来，声音更清楚。']],
  ],
  'image-story-geshi': [
    ['user-banben-shu', '“歌的房子盖在他们身上”，这句我抄下来了。'],
    ['user-mumian', '账簿的前半本也想看。', ['yang-wanqiu', '前半本是盐和桐油，下次拍给你。']],
  ],
  'image-story-wan': [['user-wan', '我把名字改了。', ['yu-ciqing', '欢迎入职。']]],
};

export const COMMENTS: Comment[] = Object.entries(THREADS).flatMap(([workId, threads]) =>
  threads.flatMap(([authorId, content, ...replies], index) => {
    const id = `${workId}-comment-${index + 1}`;
    // Threads start twelve minutes apart and replies follow by the minute: the second reply in a
    // work's third thread is at 2 * 12 + 2 = 26, so 08:26. Twelve or more replies would run into
    // the next thread's times, and a sixth thread would reach minute 60, which is no valid time.
    const minute = (place: number) => `2025-12-10T08:${String(index * 12 + place).padStart(2, '0')}:00.000Z`;
    // Replies are one level deep. Each has the opening comment as its parent, even where it
    // answers another reply, and its id extends the opener's, as in
    // 'film-gulou-wange-comment-3-2'.
    return [
      { id, workId, authorId, content, createdAt: minute(0) },
      ...replies.map(([authorId, content], place) => ({
        id: `${id}-${place + 1}`,
        workId,
        authorId,
        parentId: id,
        content,
        createdAt: minute(place + 1),
      })),
    ];
  }),
);
