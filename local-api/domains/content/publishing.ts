/*
 * Submitters publish films and picture stories through these routes, and look up which authors and
 * references they may name. The publishing handlers first settle who is submitting, then read the
 * body and pass it through helpers such as originOf and storyOf, which refuse bad input before a
 * work is added or revised. The links of a story come from the same referenceTargets list that the
 * resolve route searches. A film has to be uploaded in its own session beforehand, since
 * publishing only names that session.
 */
import type { Context, Hono } from 'hono';
import type { Person } from '../../records/people/people.ts';
import { keepDataUrl } from '../../records/uploads.ts';
import { referenceTargets } from '../../records/works/references.ts';
import { possibleAuthors, requireSubmitter } from '../../records/works/submitters.ts';
import { takeUploadedFilm } from '../../records/works/uploadSessions.ts';
import { workView } from '../../records/works/views.ts';
import { addWork, findOwnWork, reviseWork, type StoryContent, type Work } from '../../records/works/works.ts';
import {
  type Fields,
  invalid,
  isFields,
  notFound,
  Refusal,
  readBody,
  reply,
  requireText,
  textOf,
} from '../../replies.ts';
import type { World } from '../../world.ts';

const MOST_PICTURES = 5;
const MOST_REFERENCES_FOUND = 8;
const VIDEO_OPTIONS = ['contentFormat', 'contentCategory', 'packagingMode', 'lyricSummary', 'renderIntent'];

const entriesOf = (value: unknown): unknown[] => (Array.isArray(value) ? value : []);
/**
 * Entries that are not text become empty strings instead of being dropped, so the others keep
 * their positions: ['a', 3, ' b '] gives 'a', '' and 'b'.
 */
const textsOf = (value: unknown) => entriesOf(value).map((entry) => (typeof entry === 'string' ? entry.trim() : ''));
/**
 * Cuts free text at Chinese or Latin commas, semicolons and line breaks and drops empty pieces, so
 * 'a、b;;c' gives a, b and c, and empty text gives an empty list.
 */
const wordsOf = (text: string) => text.split(/\s*[、，,；;\n]\s*/).filter(Boolean);

export function addPublishingRoutes(api: Hono, world: World) {
  // The status is written after the spread, so it wins over a status that the view may carry.
  const answerWith = (c: Context, work: Work) =>
    reply(c, { ...workView(world, work), status: work.status }, '作品已进入审核队列');

  function originOf(submitter: Person, body: Fields) {
    // Without a targetAuthorId the submitter is the author. Either way the id must be among
    // possibleAuthors, and submittedBy records the submitter separately from the author.
    const authorId = textOf(body, 'targetAuthorId') || submitter.id;
    if (!possibleAuthors(world, submitter).some(({ id }) => id === authorId)) {
      throw new Refusal(403, 'FORBIDDEN', '只能为本人或已绑定的人物提交作品');
    }
    const territoryCode = requireText(body, 'narrativeTerritoryCode', '缺少所属地区');
    return {
      authorId,
      locationLabel: textOf(body, 'locationLabel') || undefined,
      submission: { submittedBy: submitter.id, territoryCode },
    };
  }

  /** Where a reference leads is the platform's to say. */
  function referencesOf(body: Fields): Fields[] {
    const targets = referenceTargets(world);
    return entriesOf(body.contentReferences)
      .filter(isFields)
      .flatMap((sent, sortOrder) => {
        const target = targets.find((one) => one.targetType === sent.targetType && one.targetId === sent.targetId);
        // A reference that matches no target is dropped, not refused, and its number stays unused:
        // if the second of three is unknown, the others get sortOrder 0 and 2.
        if (!target) return [];
        const displayText = textOf(sent, 'displayText') || target.displayText;
        return { ...target, displayText, referenceMode: 'CONTENT', sortOrder };
      });
  }

  function storyOf(body: Fields): StoryContent {
    // Blank pictures go before the count, so six entries with one blank pass as five. The limit in
    // the message is plain text and has to change together with MOST_PICTURES.
    const pictures = textsOf(body.imageUrls).filter(Boolean);
    if (pictures.length === 0 || pictures.length > MOST_PICTURES) throw invalid('imageUrls', '图文需要 1 至 5 张图片');
    return {
      contentKind: 'IMAGE_STORY',
      title: requireText(body, 'title', '请填写图文标题'),
      deck: textOf(body, 'deck'),
      body: requireText(body, 'body', '请填写图文正文'),
      images: pictures.map((picture) => keepDataUrl(world, picture, 'imageUrls')),
      imageCaptions: textsOf(body.imageCaptions),
      annotations: entriesOf(body.annotations)
        .filter(isFields)
        .map((note) => ({ title: textOf(note, 'title'), body: textOf(note, 'body') })),
      culturalTags: wordsOf(textOf(body, 'culturalTags')),
      relatedPeople: wordsOf(textOf(body, 'relatedPeople')),
      contentReferences: referencesOf(body),
    };
  }

  api.get('/content/pgc-submission-targets', (c) => {
    const submitter = requireSubmitter(c, world);
    const targets = possibleAuthors(world, submitter).map(({ id, profile }) => ({
      id,
      name: profile.nickname,
      relationType: id === submitter.id ? 'SELF' : 'COLLABORATOR',
      territoryCode: profile.territoryCode,
    }));
    return reply(c, { targets });
  });

  api.get('/content/references/resolve', (c) => {
    requireSubmitter(c, world);
    const { q = '', types = '' } = c.req.query();
    // Without types the split yields a single empty string, which equals no named type. An empty
    // q, however, is contained in every displayText.
    const found = referenceTargets(world).filter(
      ({ targetType, displayText }) => types.split(',').includes(targetType) && displayText.includes(q),
    );
    return reply(c, { references: found.slice(0, MOST_REFERENCES_FOUND) });
  });

  api.on('POST', ['/videos', '/content/publish'], async (c) => {
    const submitter = requireSubmitter(c, world);
    const body = await readBody(c);
    const origin = originOf(submitter, body);
    const title = requireText(body, 'title', '请写下标题');
    const poster = keepDataUrl(world, textOf(body, 'coverData'), 'coverData');
    // The film is taken last, so a request that fails on its author, territory, title or cover
    // never reaches the upload session.
    const { mediaUrl, source } = takeUploadedFilm(world, submitter, textOf(body, 'uploadSessionId'));
    const options = Object.fromEntries(VIDEO_OPTIONS.map((name) => [name, body[name]]));
    const isVertical = body.isVertical === true;
    // The inner spread of origin.submission is needed because the new submission object replaces
    // the one from origin, and submittedBy and territoryCode would be lost.
    const work = addWork(world, {
      ...origin,
      submission: { ...origin.submission, options, source },
      content: { contentKind: 'VIDEO', title, caption: textOf(body, 'caption'), isVertical, poster, mediaUrl },
    });
    return answerWith(c, work);
  });

  api.post('/image-stories', async (c) => {
    const submitter = requireSubmitter(c, world);
    const body = await readBody(c);
    return answerWith(c, addWork(world, { ...originOf(submitter, body), content: storyOf(body) }));
  });

  api.patch('/image-stories/:id', async (c) => {
    const work = findOwnWork(world, requireSubmitter(c, world), c.req.param('id'));
    // One test covers both a work that was not found and one of another kind, so a film cannot be
    // revised as a story.
    if (work?.content.contentKind !== 'IMAGE_STORY') throw notFound('图文不存在，或不属于当前账号');
    const body = await readBody(c);
    const locationLabel = textOf(body, 'locationLabel') || undefined;
    return answerWith(c, reviseWork(work, { content: storyOf(body), locationLabel }));
  });
}
