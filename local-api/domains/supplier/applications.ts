/*
 * Takes in a supplier's application in either of two forms, told apart by whether the body names a
 * qualification schema version. The order is fixed: check the applicant and the form, keep the
 * uploaded materials, settle the business entity, file the application, then hand in its
 * qualifications. Last, the business may be entered among the operators. A form with issues is
 * refused before any of the storing steps begins.
 */
import type { Hono } from 'hono';
import { validateOnboardingQualifications } from '#applications/supplier/qualifications/qualificationChecks.ts';
import { normalizeQualificationEntry } from '#applications/supplier/qualifications/qualificationEntry.ts';
import { listOf } from '#core/serverValues.ts';
import { requiredAgreementsForScopes } from '#core/suppliers/businessScopes.ts';
import { uniqueTextList } from '#core/texts.ts';
import { isAccepted } from '../../records/agreements/templates.ts';
import { applicationView, fileApplication, requireApplicant } from '../../records/applications/applications.ts';
import { settleEntity } from '../../records/applications/entities.ts';
import { handInMerchantSupplement } from '../../records/merchants/merchantProfiles.ts';
import { requireUser } from '../../records/people/sessions.ts';
import { operatorsOf } from '../../records/published/operators.ts';
import { findRegion } from '../../records/regions.ts';
import { handInQualifications, keepMaterials } from '../../records/suppliers/applications.ts';
import { type Fields, isFields, Refusal, readBody, reply, requireText, textOf } from '../../replies.ts';
import type { World } from '../../world.ts';

/**
 * Used on the raw body for checking, and again on the kept materials for handing in.
 */
const entriesOf = (materials: Fields) => listOf(materials.onboardingQualifications).map(normalizeQualificationEntry);

/** The earlier form names no schema, and brings loose proofs in place of qualifications and an entity. */
const isEarlierForm = (body: Fields) => body.onboardingQualificationSchemaVersion === undefined;

/**
 * Gathers the issues instead of stopping at the first, so the applicant can mend them together.
 * Region comes first, then documents, then agreements, and that order decides which one becomes
 * the main message.
 */
function issuesOf(body: Fields): string[] {
  const scopes = uniqueTextList(body.requestedBusinessScopes);
  // The earlier form is held to one fixed agreement; otherwise the requested scopes decide which
  // ones must be accepted.
  const agreements = isEarlierForm(body) ? ['A08_SUPPLIER_COOP'] : requiredAgreementsForScopes(scopes);
  const documentIssues = isEarlierForm(body)
    ? [uniqueTextList(body.complianceDocs).length === 0 && '请上传合规证明']
    : validateOnboardingQualifications(scopes, entriesOf(body)).map(({ message }) => message);
  // Documents that are in order leave a `false` in the earlier form's list, which the filter
  // removes. Equal messages are merged, so three entries with the same fault read as one line.
  return uniqueTextList([
    ...(findRegion(textOf(body, 'territoryCode')) ? [] : ['请从地区目录中选择城市']),
    ...documentIssues.filter(Boolean),
    ...(agreements.every((code) => isAccepted(body.agreementReadAcks, code)) ? [] : ['请先阅读并同意当前版本的协议']),
  ]);
}

export function addSupplierApplicationRoutes(api: Hono, world: World) {
  api.post('/supplier/applications', async (c) => {
    const person = requireUser(c, world);
    // The settlement is taken out of the body here, so it goes only to `settleEntity` and not into
    // the kept materials.
    const { operatingEntitySettlement, ...body } = await readBody(c);
    requireApplicant(world, person, 'SUPPLIER');
    const companyName = requireText(body, 'companyName', '请填写经营主体法定名称');
    const contactPhone = requireText(body, 'contactPhone', '请填写联系电话');
    const issues = issuesOf(body);
    // The first issue is the message, and the full list goes along with it.
    if (issues[0]) throw new Refusal(400, 'SUPPLIER_APPLICATION_INCOMPLETE', issues[0], issues);

    const materials = keepMaterials(world, body);
    // The earlier form brings no entity, so its application and operator entry have no
    // registration number.
    const entity = isEarlierForm(body) ? undefined : settleEntity(world, person, operatingEntitySettlement);
    const reference = body.yeepaySupplementReference;
    if (isFields(reference)) handInMerchantSupplement(world, person, reference.paymentMerchantProfileId);
    const registrationNo = entity?.registrationNo;
    const application = fileApplication(world, person, 'SUPPLIER', { ...materials, registrationNo }, entity);
    // Reads from `materials`, not `body`, so the qualifications refer to the uploads as they were
    // kept. It needs the filed application, hence its place after it.
    handInQualifications(world, application, entriesOf(materials));

    // What buyers see of a business that is trading doesn't change by asking.
    if (textOf(body, 'workflowType') === '' || !operatorsOf(world).has(person.id)) {
      // Reached when no `workflowType` is given, or when this person has no entry yet. A trading
      // business that names a workflow keeps its entry; one that names none has it replaced whole.
      operatorsOf(world).set(person.id, {
        id: person.id,
        companyName,
        displayName: textOf(body, 'displayName') || companyName,
        registrationNo,
        territoryCode: textOf(body, 'territoryCode'),
        contactPhone,
        businessCode: textOf(body, 'businessCode'),
      });
    }
    return reply(c, { application: applicationView(application) }, '申请已提交');
  });
}
