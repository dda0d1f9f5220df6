/*
 * Serves the review of suppliers' qualification papers: a queue, a decision on one paper, and the
 * refiling of a paper that was handed in under the wrong type. Both writing routes find their
 * paper through the same helper, which also writes the audit entry, and drafts stay out of reach
 * throughout. A decision changes the paper itself, while refiling adds a new one beside it. A last
 * route turns an uploaded original's address into the one to view it by.
 */
import type { Context, Hono } from 'hono';
import { DECLARATION } from '#applications/supplier/qualifications/qualificationEntry.ts';
import { qualificationRows } from '#catalogue/published/governance/qualificationSets.ts';
import { qualificationLabel } from '#catalogue/published/governance/qualifications.ts';
import { isDay } from '#core/calendarDay.ts';
import { uniqueTextList } from '#core/texts.ts';
import { returnWithPapers } from '../../records/applications/decisions.ts';
import { postNotice } from '../../records/messages/threads.ts';
import { personOf } from '../../records/people/people.ts';
import { hasRole } from '../../records/people/roles.ts';
import { supplierProfileView } from '../../records/published/operators.ts';
import {
  addQualification,
  decideQualification,
  type Qualification,
  qualificationsOf,
  qualificationView,
  submitQualification,
} from '../../records/suppliers/qualifications.ts';
import { storedFormOf } from '../../records/uploads.ts';
import { invalid, notFound, readBody, reply, requireText, textOf } from '../../replies.ts';
import type { World } from '../../world.ts';
import { audit, operatorOf } from './guard.ts';

/**
 * The keys are the decisions a reviewer may send; the labels go into both the audit line and the
 * supplier's notice.
 */
const DECISIONS = { APPROVED: '通过', CHANGES_REQUIRED: '要求补充', REJECTED: '驳回' };

/**
 * Looks at own keys only, so inherited names such as "toString" do not pass as decisions, as they
 * would with the in operator.
 */
const isDecision = (code: string): code is keyof typeof DECISIONS => Object.hasOwn(DECISIONS, code);

export function addQualificationReviewRoutes(api: Hono, world: World) {
  /** A host of stays has no supplier profile; the documents name the business. */
  function reviewView(qualification: Qualification) {
    const { supplierId: id, holderName } = qualification;
    const profile = supplierProfileView(world, id) ?? { id, companyName: holderName };
    const contactPhone = profile.contactPhone ?? personOf(world, id).phone;
    return { ...qualificationView(qualification), supplierProfile: { ...profile, contactPhone } };
  }

  // Finds the paper and audits the action in one go, so calling it leaves an entry and it should
  // not be used for mere reading. A draft is answered like an unknown id, since it has not been
  // handed in.
  function handedIn(c: Context, verb: string) {
    const qualification = qualificationsOf(world).get(c.req.param('id') ?? '');
    if (!qualification || qualification.status === 'DRAFT') throw notFound('资质材料不存在');
    const { id, holderName, categoryCode, qualificationType } = qualification;
    const summary = `${verb}资质：${holderName} · ${qualificationLabel(categoryCode, qualificationType)}`;
    audit(c, { summary, domainType: 'SUPPLIER_QUALIFICATION', domainRefId: id });
    return qualification;
  }

  api.get('/admin/v2/qualifications/review-queue', (c) => {
    // Without a status the queue shows what is waiting for review. ALL lifts the status filter but
    // still leaves out drafts, and asking for DRAFT gives an empty list.
    const asked = c.req.query('status') ?? 'PENDING_REVIEW';
    const listed = [...qualificationsOf(world).values()].filter(
      ({ status }) => status !== 'DRAFT' && (asked === 'ALL' || status === asked),
    );
    // Reverses the filtered copy, so the latest added come first and the records keep their order.
    return reply(c, listed.reverse().map(reviewView));
  });

  api.post('/admin/v2/qualifications/:id/review', async (c) => {
    const body = await readBody(c);
    const decision = textOf(body, 'decision');
    if (!isDecision(decision)) throw invalid('decision', '审核结论无效');
    const qualification = handedIn(c, DECISIONS[decision]);
    const note = requireText(body, 'note', '请填写审核说明');
    decideQualification(world, qualification.id, decision, note);
    // An applicant hears of all papers at once, with their application.
    const { supplierId, categoryCode, qualificationType } = qualification;
    if (hasRole(personOf(world, supplierId), 'SUPPLIER')) {
      const paper = qualificationLabel(categoryCode, qualificationType);
      postNotice(world, supplierId, `资质「${paper}」审核结果：${DECISIONS[decision]}。${note}`);
    }
    // Runs for all three decisions and for applicants too, who got no notice of their own above.
    returnWithPapers(world, qualification);
    return reply(c, reviewView(qualification));
  });

  api.post('/admin/v2/qualifications/:id/material-classification', async (c) => {
    const body = await readBody(c);
    const source = handedIn(c, '重新归类');
    const { supplierId, categoryCode } = source;
    const qualificationType = textOf(body, 'qualificationType');
    const isKnown = qualificationRows(categoryCode).some((row) => row.qualificationType === qualificationType);
    // The new type must belong to the paper's own category, differ from its present type and not
    // be the declaration.
    if (!isKnown || [source.qualificationType, DECLARATION].includes(qualificationType)) {
      throw invalid('qualificationType', '请选择该类目下的另一项资质');
    }
    const documentUrls = uniqueTextList(body.documentUrls).map(storedFormOf);
    // Finds where each chosen document stands in the source, with both sides in stored form so
    // that they compare alike. With a, b, c in the source, choosing c and a gives 2 and 0. A -1
    // means the document is not from this record, and an empty choice is refused as well.
    const places = documentUrls.map((url) => source.documentUrls.map(storedFormOf).indexOf(url));
    if (places.length === 0 || places.includes(-1)) throw invalid('documentUrls', '请从原记录中选择原件');
    requireText(body, 'reason', '请填写纠正原因');

    // The category and supplier are carried over, while holder, licence number and dates come from
    // the request. A date that is missing or malformed becomes null instead of an error. The
    // places found above pick the matching document names, so names and addresses stay in step; a
    // missing name becomes empty text.
    const qualification = addQualification(world, {
      supplierId,
      categoryCode,
      qualificationType,
      holderName: requireText(body, 'holderName', '请填写证照主体'),
      licenseNo: textOf(body, 'licenseNo'),
      issuedAt: isDay(body.issuedAt) ? body.issuedAt : null,
      expiresAt: isDay(body.expiresAt) ? body.expiresAt : null,
      documentUrls,
      documentNames: places.map((place) => source.documentNames?.[place] ?? ''),
    });
    submitQualification(qualification);
    return reply(c, reviewView(qualification), '已生成新的待审核资质，原记录保持不变');
  });

  // Uploads are open to all here, so the address to view one by is its own.
  api.post('/protected-artifacts/access', async (c) => {
    operatorOf(c, world);
    const url = storedFormOf(textOf(await readBody(c), 'url'));
    // Tested on the stored form, which is also what is sent back. An address outside the uploads
    // is answered as not found.
    if (!url.startsWith('/api/uploads/')) throw notFound('原件不存在');
    return reply(c, { url });
  });
}
