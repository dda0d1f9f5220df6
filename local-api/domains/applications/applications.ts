/*
 * Takes applications for the performer and principal roles and lists a person's own. Both
 * submissions run through apply, steered by a ContentRoleForm that names the role, agreement,
 * texts and files. Its checks come first; then files are kept, the operating entity is settled,
 * the application is filed, and the accepted agreements are signed. The listing leaves out
 * applications that a client would misread.
 */
import type { Context, Hono } from 'hono';
import { hasSigned, requireSignature, signRequirement } from '../../records/agreements/requirements.ts';
import { isAccepted } from '../../records/agreements/templates.ts';
import {
  applicationsFor,
  applicationView,
  fileApplication,
  isCollaborationBatch,
  isRetirement,
  type RoleApplication,
  requireApplicant,
} from '../../records/applications/applications.ts';
import { settleEntity } from '../../records/applications/entities.ts';
import { hasRole, type Role } from '../../records/people/roles.ts';
import { requireUser } from '../../records/people/sessions.ts';
import { findRegion } from '../../records/regions.ts';
import { keepDataUrl } from '../../records/uploads.ts';
import { type Fields, invalid, Refusal, readBody, reply, requireText, textOf } from '../../replies.ts';
import type { World } from '../../world.ts';

interface ContentRoleForm {
  role: Role;
  applicationKind: string;
  agreementCode: string;
  /** Each with the name that a refusal calls it by. */
  requiredTexts: Record<string, string>;
  /**
   * Keys are body fields that need at least one file, and values name them in the refusal.
   */
  requiredFiles: Record<string, string>;
}

const PERFORMER: ContentRoleForm = {
  role: 'ARTIST_BASIC',
  applicationKind: 'ARTIST',
  agreementCode: 'A04_QUENLO_CONTENT_COOP',
  requiredTexts: { ethnicityLabel: '民族', reason: '入驻依据' },
  requiredFiles: { videoMediaUrls: '样片', certMediaUrls: '证明材料' },
};

const PRINCIPAL: ContentRoleForm = {
  role: 'PRINCIPAL',
  applicationKind: 'PRINCIPAL_CONTENT',
  agreementCode: 'A05_PRINCIPAL_CONTENT_MGMT',
  requiredTexts: {
    contentExperience: '内容工作经历',
    artistCollaborationDescription: '人物协作说明',
    contentPlanningCapability: '内容策划与提交能力',
    localCoordinationCapability: '协作协调能力',
  },
  requiredFiles: { contentEvidenceUrls: '审核证据' },
};

/**
 * Optional in an application: it is signed if accepted, but its absence doesn't stop the filing.
 */
const PAYOUT_AGREEMENT = 'A10_1_NATURAL_PAYOUT_AUTH';

export function addApplicationRoutes(api: Hono, world: World) {
  // To a client every approved application means that its role is open, and the last one fills the form:
  // neither holds for a retirement or for a principal's further collaborators, nor for any from before a role's end.
  api.get('/role-applications/mine', (c) => {
    const person = requireUser(c, world);
    // Reads the list as newest first, so the slice holds this application and those after it in
    // time. Once a role is lost, a list of PENDING, APPROVED, REJECTED for it keeps only PENDING:
    // the other two have an approval at or after them.
    const isPast = ({ targetRole }: RoleApplication, place: number, all: RoleApplication[]) =>
      !hasRole(person, targetRole) &&
      all.slice(0, place + 1).some((later) => later.targetRole === targetRole && later.status === 'APPROVED');
    // Past ones are removed first, while retirements and collaboration batches are still in the
    // list, so that an approval among those counts as well.
    const applications = applicationsFor(world, person)
      .filter((...application) => !isPast(...application))
      .filter((application) => !isRetirement(application) && !isCollaborationBatch(application));
    // A host has handed in a supplier's papers, and the client looks for them under that role.
    const roleOf = ({ targetRole, materials }: RoleApplication) =>
      materials.applicationKind === 'SUPPLIER' ? 'SUPPLIER' : targetRole;
    return reply(
      c,
      applications.map((own) => ({ ...applicationView(own), targetRole: roleOf(own) })),
    );
  });

  api.post('/auth/submit-artist-application', (c) => apply(c, PERFORMER));
  api.post('/auth/submit-principal-application', (c) => apply(c, PRINCIPAL));

  async function apply(c: Context, form: ContentRoleForm) {
    const person = requireUser(c, world);
    // The two named fields are split off so that they don't end up in the stored materials.
    const { operatingEntitySettlement, workflowType, ...body } = await readBody(c);
    requireApplicant(world, person, form.role);
    if (hasRole(person, form.role)) throw new Refusal(409, 'ROLE_HELD', '该身份已经开通，无需再次申请');
    // Must equal the verified name exactly.
    if (textOf(body, 'realName') !== person.identity?.realName) throw invalid('realName', '姓名与实名认证不一致');
    if (!findRegion(textOf(body, 'territoryCode'))) throw invalid('territoryCode', '请从地区目录中选择城市');
    for (const [field, name] of Object.entries(form.requiredTexts)) requireText(body, field, `请填写${name}`);
    const required = [form.agreementCode, 'A10_REVENUE_SETTLEMENT_TAX'];
    // Each required code needs its own acceptance; one missing refuses the whole application
    // before anything is stored.
    if (!required.every((code) => isAccepted(body.agreementReadAcks, code))) {
      throw new Refusal(400, 'AGREEMENT_REQUIRED', '请先阅读并同意当前版本的协议');
    }

    // Done ahead of the entity and the filing, so a missing file refuses the application before
    // either.
    const files = Object.entries(form.requiredFiles).map(([field, name]) => [field, keepFiles(body, field, name)]);
    const entity = settleEntity(world, person, operatingEntitySettlement);
    // Later spreads win: kept files replace the uploads sent in the body, and a body can't set its
    // own applicationKind.
    const materials = { ...body, ...Object.fromEntries(files), applicationKind: form.applicationKind };
    const application = fileApplication(world, person, form.role, materials, entity);
    // The applicant's signatures stand by themselves, whatever headquarters decides.
    for (const code of [...required, PAYOUT_AGREEMENT]) {
      // Skips what wasn't accepted, which here can only be the payout agreement, and what was
      // signed before, so a repeated application doesn't sign twice.
      if (!isAccepted(body.agreementReadAcks, code) || hasSigned(world, person.id, code)) continue;
      signRequirement(requireSignature(world, person.id, code, 'ROLE_APPLICATION'), person.id);
    }
    return reply(c, { application: applicationView(application) }, '申请已提交');
  }

  function keepFiles(body: Fields, field: string, name: string): string[] {
    // Accepts a single string as well as a list: "a" and ["a"] both give one file, while a missing
    // field gives none and is refused.
    const files = [body[field]].flat().filter((file) => typeof file === 'string');
    if (files.length === 0) throw invalid(field, `请上传${name}`);
    return files.map((file) => keepDataUrl(world, file, field));
  }
}
