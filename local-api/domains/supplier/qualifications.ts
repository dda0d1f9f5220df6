/*
 * Lets suppliers and hosts file their licences and declarations and hand them in for review.
 * Filing and submitting are separate requests: the first checks the input and stores a
 * qualification, the second finds it again by id among the holder's own. There are two sorts of
 * material, and they are checked differently: a declaration rests on a confirmed scope, everything
 * else on uploaded documents.
 */
import type { Context, Hono } from 'hono';
import { QUALIFICATION_TYPES_BY_CATEGORY } from '#catalogue/published/governance/qualifications.ts';
import { isDay } from '#core/calendarDay.ts';
import { uniqueTextList } from '#core/texts.ts';
import { hasRole } from '../../records/people/roles.ts';
import { requireUser } from '../../records/people/sessions.ts';
import {
  addQualification,
  qualificationsFor,
  qualificationView,
  submitQualification,
} from '../../records/suppliers/qualifications.ts';
import { keepDataUrl } from '../../records/uploads.ts';
import { invalid, isFields, notFound, Refusal, readBody, reply, requireText, textOf } from '../../replies.ts';
import type { World } from '../../world.ts';

export function addQualificationRoutes(api: Hono, world: World) {
  /** A host of stays holds licences as any supplier does. */
  function requireHolder(c: Context) {
    const person = requireUser(c, world);
    if (hasRole(person, 'SUPPLIER') || hasRole(person, 'ARTIST_HOST')) return person;
    throw new Refusal(403, 'FORBIDDEN', '当前账号没有供应商身份');
  }

  api.get('/supplier/v2/qualifications', (c) =>
    reply(c, qualificationsFor(world, requireHolder(c).id).map(qualificationView)),
  );

  api.post('/supplier/v2/qualifications', async (c) => {
    // The role is checked before the body is read, so others learn nothing about valid input.
    const supplierId = requireHolder(c).id;
    const body = await readBody(c);
    const categoryCode = textOf(body, 'categoryCode');
    const qualificationType = textOf(body, 'qualificationType');
    const types = QUALIFICATION_TYPES_BY_CATEGORY[categoryCode];
    // Each entry holds the type code first. The array test also covers category names that are not
    // listed, where the lookup gives undefined.
    if (!Array.isArray(types) || !types.some(([type]) => type === qualificationType)) {
      throw invalid('qualificationType', '该类目没有这种资质材料');
    }
    const holderName = requireText(body, 'holderName', '请填写证照主体名称');
    const documents = uniqueTextList(body.documentUrls);
    const isDeclaration = qualificationType === 'CATEGORY_GOVERNANCE_DECLARATION';
    if (!isDeclaration && documents.length === 0) throw invalid('documentUrls', '请上传许可或合规材料');
    // A scope sent with any other type is dropped. For a declaration, informationConfirmed must be
    // a literal true, and a missing scope fails the same check.
    const scope = isDeclaration && isFields(body.scope) ? body.scope : null;
    if (isDeclaration && scope?.informationConfirmed !== true) throw invalid('scope', '请确认声明内容真实');

    const names = isFields(body.sensitive) ? body.sensitive.documentNames : [];
    // Documents are stored only here, after every check above, so refused input leaves no uploads
    // from this list. Dates are treated more gently: one that is not a valid day is kept as null
    // and raises no error.
    const qualification = addQualification(world, {
      supplierId,
      categoryCode,
      qualificationType,
      holderName,
      licenseNo: textOf(body, 'licenseNo'),
      issuedAt: isDay(body.issuedAt) ? body.issuedAt : null,
      expiresAt: isDay(body.expiresAt) ? body.expiresAt : null,
      documentUrls: documents.map((document) => keepDataUrl(world, document, 'documentUrls')),
      documentNames: Array.isArray(names) ? names.map(String) : [],
      scope,
    });
    return reply(c, qualificationView(qualification));
  });

  api.post('/supplier/v2/qualifications/:id/submit', (c) => {
    // Another holder's qualification is not found, even with the right id.
    const qualification = qualificationsFor(world, requireHolder(c).id).find(({ id }) => id === c.req.param('id'));
    if (!qualification) throw notFound('资质材料不存在');
    submitQualification(qualification);
    return reply(c, qualificationView(qualification));
  });
}
