/**
 * Keeps short comment threads as tuples, keyed by work, and expands them into comment records with
 * ids, times and nested replies when commentsOf is called. Replies go one level deep.
 */
export interface Comment {
  id: string;
  author: string;
  content: string;
  createdAt: string;
  replies: Comment[];
}

/**
 * Everything after the first two places is a reply, so a thread without replies is simply a pair.
 */
type Thread = [author: string, content: string, ...replies: [author: string, content: string][]];

/**
 * The keys are work ids; a work that isn't listed gets an empty list.
 */
const THREADS: Record<string, Thread[]> = {
  'film-gulou-wange': [
    ['山里来信', '低音起来的那一下，我把手机放下了，听完才拿起来。', ['杨晚秋', '那是阿公们在唱，他们听到会高兴的。']],
    ['小满', '去年冬天在从江听过一次，回来以后觉得城里太吵。'],
    [
      '周末去看海',
      '请问外地人可以去看排练吗？',
      ['杨晚秋', '可以，晚上七点以后，自己带小板凳。'],
      ['小满', '小板凳真的要带。'],
    ],
  ],
  'film-cangshan-lan': [
    ['棉布铺子', '拆线的那一刻太好看了。'],
    ['阿禾', '从绿变蓝要等多久？', ['段若溪', '大约四分钟，天晴快一点。']],
  ],
  'film-xunlu': [
    ['北纬五十度', '最后那头叫“迟到”，笑了。'],
    ['远山', '铃铛声一个接一个出来的时候，像做梦。', ['诺敏', '冬天来，声音更清楚。']],
  ],
  'image-story-geshi': [
    ['半本书', '“歌的房子盖在他们身上”，这句我抄下来了。'],
    ['木棉', '账簿的前半本也想看。', ['杨晚秋', '前半本是盐和桐油，下次拍给你。']],
  ],
  'image-story-wan': [['没有上班的碗', '我把名字改了。', ['余慈青', '欢迎入职。']]],
};

export const commentsOf = (workId: string): Comment[] =>
  (THREADS[workId] ?? []).map(([author, content, ...replies], index) => {
    // Threads start twelve minutes apart and replies follow a minute apart: the second reply in
    // the second thread is 1 * 12 + 2, or 08:14. The sum must stay below 60, which allows five
    // threads with up to eleven replies each.
    const minute = (place: number) => `2025-12-10T08:${String(index * 12 + place).padStart(2, '0')}:00.000Z`;
    const comment = (id: string, name: string, text: string, place: number): Comment => ({
      id,
      author: name,
      content: text,
      createdAt: minute(place),
      replies: [],
    });
    // Numbered by position from 1, so inserting a thread earlier in the list renumbers the later
    // ones and their replies.
    const id = `${workId}-comment-${index + 1}`;
    return {
      ...comment(id, author, content, 0),
      replies: replies.map(([name, text], place) => comment(`${id}-${place + 1}`, name, text, place + 1)),
    };
  });
