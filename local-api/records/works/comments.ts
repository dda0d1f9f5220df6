/*
 * Builds the threads under a work from one flat list. commentViews calls itself with each
 * comment's id to collect the replies, and countComments walks the finished tree, so what is
 * hidden there isn't counted either.
 */
import { COMMENTS } from '../../seed/works/comments.ts';
import { part, type World } from '../../world.ts';
import { isPublicPerson, personOf } from '../people/people.ts';

export interface Comment {
  id: string;
  workId: string;
  authorId: string;
  /** The comment that this one answers. */
  parentId?: string;
  content: string;
  createdAt: string;
}

interface CommentView extends Pick<Comment, 'id' | 'content' | 'createdAt'> {
  author: string;
  replies: CommentView[];
}

const commentsOf = part(() => COMMENTS);

/** The threads under a work; a hidden comment takes its replies along. */
export function commentViews(world: World, workId: string, parentId?: string): CommentView[] {
  // On the first call parentId is undefined, which picks the comments that answer no other.
  return commentsOf(world)
    .filter((comment) => comment.workId === workId && comment.parentId === parentId)
    .flatMap(({ id, authorId, content, createdAt }) => {
      const author = personOf(world, authorId);
      if (!isPublicPerson(author)) return [];
      return { id, author: author.profile.nickname, content, createdAt, replies: commentViews(world, workId, id) };
    });
}

/**
 * One comment with two replies gives 1 + 2 = 3; no threads give 0.
 */
export const countComments = (threads: CommentView[]): number =>
  threads.reduce((count, { replies }) => count + 1 + countComments(replies), 0);
