/*
 * Uploads a film, posts it together with its texts, and shapes the answer into an entry for the
 * list of works. Values from the server come first, and what was sent or is known locally fills
 * the gaps. normalizeMyWork then supplies the remaining defaults.
 */
import { type MyWorkItem, normalizeMyWork, type WorkTexts } from '#account/me/works/myWork.ts';
import { workOrigin } from '#account/publish/submitter.ts';
import { uploadFilm } from '#account/publish/video/uploadFilm.ts';
import type { VideoProbe } from '#account/publish/video/videoFile.ts';
import { apiClient } from '#core/api/apiClient.ts';
import { dataOf } from '#core/api/dataOf.ts';
import { firstText, recordOf } from '#core/serverValues.ts';
import type { UserRecord } from '#core/session/userRecord.ts';
import { cleanText } from '#core/texts.ts';
import type { CopyCatalogue } from '#ui/i18n/copyCatalogue.ts';

/** Uploads the film and hands it in as a V-log; resolves with the new entry of the user's list. */
export async function publishCapturedWork(
  probe: VideoProbe,
  texts: WorkTexts,
  user: UserRecord,
  copy: CopyCatalogue,
): Promise<MyWorkItem> {
  // Has to finish first, because its result is part of the post; if it fails, nothing is posted.
  const film = await uploadFilm(probe);
  const territoryCode = cleanText(user.territoryCode);
  // Kept in a variable because it is sent and also serves as the description if the answer carries
  // no caption.
  const caption = texts.desc || '内容已同步云端';
  const request = apiClient.post('/content/publish', {
    title: texts.title || `${copy.publish.defaultTitle}。记录在此。`,
    caption,
    contentFormat: 'VLOG',
    contentCategory: 'LIFE_TRAVEL',
    packagingMode: 'DIRECT_MASTER',
    territoryCode,
    ...workOrigin(texts.location, territoryCode),
    ...film,
  });
  const { id, title, status, reviewNote, ...stored } = await dataOf(request, recordOf);
  // Uses the names normalizeMyWork reads. The real name goes before the nickname here, the reverse
  // of the default there. No creation time is passed, so the entry gets today's date.
  const work = {
    id,
    title,
    status,
    reviewNote,
    authorName: user.realName || user.nickname,
    // The draft's own address ends with the draft.
    url: firstText(stored.streamUrl, stored.mediaUrl) ?? URL.createObjectURL(probe.file),
    coverUrl: firstText(stored.coverUrl, film.coverData),
    isVideo: true,
    isVertical: probe.isVertical,
    desc: firstText(stored.caption, caption),
    location: texts.location,
  };
  return normalizeMyWork(work, user, copy);
}
