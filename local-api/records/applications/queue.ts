/*
 * Builds the list of applications that are still waiting, as headquarters reads them.
 * queuedApplicationsView takes them oldest first and passes each to applicationReviewView, which
 * joins the stored record with its applicant, the entity to be paid, and the invitation and
 * signature summaries. Entity bindings and supplier applications get further blocks. The list is
 * put together anew on each call, so a licence check finished after sending shows up without the
 * application being touched.
 */
import { maskCreditCode } from '#applications/entity/operatingEntitySettlement.ts';
import { isHqSeedChannel } from '#applications/record/applicationFlow.ts';
import type { Fields } from '../../replies.ts';
import type { World } from '../../world.ts';
import { invitationSummaryOf, signatureSummaryOf } from '../agreements/bindingInvitations.ts';
import { currentRequirement, hasSigned } from '../agreements/requirements.ts';
import { previewOf } from '../agreements/templates.ts';
import { withRecipient } from '../merchants/merchantProfiles.ts';
import { type Person, personOf } from '../people/people.ts';
import { qualificationSummaryOf } from '../suppliers/applications.ts';
import {
  applicationsOf,
  isCollaborationBatch,
  isEntityBinding,
  isWaiting,
  type RoleApplication,
} from './applications.ts';
import { entitiesOf, isLicenceVerified, type OperatingEntity } from './entities.ts';

/** Applications as headquarters sees them. */

/** The one that has waited longest first. */
export const waitingApplications = (world: World) =>
  [...applicationsOf(world).values()]
    .filter(isWaiting)
    .sort((one, other) => one.createdAt.localeCompare(other.createdAt));

/**
 * Leaves out the fields that a person without an entity record can't fill, so that entityBehind
 * can return either a stored entity or one made up on the spot.
 */
type Entity = Omit<OperatingEntity, 'id' | 'holderId' | 'roles'>;

/** A seed invitation and a principal's further collaborators name no entity: there the person stands for themselves. */
function entityBehind(world: World, application: RoleApplication, person: Person): Entity | undefined {
  const named = entitiesOf(world).get(application.operatingEntityId ?? '');
  // A named entity is used whatever the channel. An application that names none, and is neither of
  // the two exceptions, gets undefined, which entityGovernanceOf turns into null.
  if (named || !(isHqSeedChannel(application.materials.submissionSource) || isCollaborationBatch(application))) {
    return named && withRecipient(world, named);
  }
  // There is no recipientReference here, so such an application shows no account and is never
  // ready for settlement. The PENDING isn't read either: for PERSONAL the person's own
  // verification decides.
  return {
    entityType: 'PERSONAL',
    relationshipType: 'SELF',
    legalName: person.identity?.realName ?? '',
    registrationNo: '',
    verificationStatus: 'PENDING',
  };
}

/** A natural person is vouched for by their verified name, a business by the check of its licence. */
export function entityGovernanceOf(world: World, application: RoleApplication) {
  const person = personOf(world, application.applicantId);
  const entity = entityBehind(world, application, person);
  if (!entity) return null;
  const { legalName, entityType, relationshipType, registrationNo, recipientReference } = entity;
  const isPersonal = entityType === 'PERSONAL';
  // The stored verificationStatus of a PERSONAL entity is ignored. For a business,
  // isLicenceVerified also accepts a finished provider page, so an entity still stored as PENDING
  // can read as VERIFIED here.
  const isVerified = isPersonal ? person.isRealNameVerified : isLicenceVerified(world, person, entity);
  const status = isVerified ? 'VERIFIED' : 'PENDING';
  const check = isPersonal
    ? { method: 'REAL_NAME', provider: '实名认证服务' }
    : { method: 'ELECTRONIC_BUSINESS_LICENSE', provider: '电子营业执照核验服务' };
  // Approval needs the verification alone, settlement needs a recipientReference as well. A
  // verified business without one is ready for role approval but not for settlement, and its
  // account is null. With a reference ending in 5678, the account reads ****5678.
  return {
    legalName,
    entityType,
    registrationNoMasked: isPersonal ? null : maskCreditCode(registrationNo),
    relationshipType,
    relationshipStatus: status,
    verificationStatus: status,
    controlVerificationStatus: status,
    businessStatus: isVerified ? 'ACTIVE' : 'UNKNOWN',
    latestVerification: isVerified ? { ...check, status } : null,
    readyForRoleApproval: isVerified,
    readyForSettlement: isVerified && Boolean(recipientReference),
    account: recipientReference
      ? { accountNoMasked: `****${recipientReference.slice(-4)}`, status: 'ACTIVE', verificationStatus: 'VERIFIED' }
      : null,
  };
}

const identityStatusOf = ({ isRealNameVerified }: Person) => (isRealNameVerified ? 'VERIFIED' : 'UNVERIFIED');

function prerequisitesOf(person: Person): Fields {
  // Label and version come from the template's preview, so they show the template as it reads now,
  // not a version stored with the person.
  const acceptance = (code: string, accepted: boolean) => {
    const { displayTitle: label, templateVersion } = previewOf(code);
    return { label, accepted, templateVersion };
  };
  return {
    registrationSource: 'PHONE',
    registrationSourceLabel: '手机号注册',
    baseAgreements: [acceptance('A01_USER_SERVICE', true), acceptance('A02_PRIVACY_POLICY', true)],
    identityAuthorization: acceptance('A03_IDENTITY_DATA_AUTH', person.isRealNameVerified),
    identityVerification: { status: identityStatusOf(person) },
  };
}

/** A binding brings no form, and the console has no layout for it: it would read as an application left blank. */
function bindingMaterialsOf(world: World, { id, ethnicityLabel, ethnicCommunityLabel }: Person): Fields {
  const purpose = '身份此前已开通，本次申请绑定收款主体。';
  // It came with the role, unless it has been asked for since.
  const agreement = 'A04_QUENLO_CONTENT_COOP';
  // False only when a requirement exists and the person hasn't signed it; with no requirement the
  // role itself counts as acceptance.
  const legalAgreementAccepted = !currentRequirement(world, id, agreement) || hasSigned(world, id, agreement);
  return {
    ethnicityLabel,
    ethnicCommunityLabel,
    legalAgreementAccepted,
    reason: purpose,
    localResourceDescription: purpose,
  };
}

function applicationReviewView(world: World, application: RoleApplication): Fields {
  // The applicant's id is taken out of the spread because the user block carries it.
  const { applicantId, ...own } = application;
  const person = personOf(world, applicantId);
  const { nickname, locationLabel, territoryCode } = person.profile;
  // The application's own materials are spread last, so the filled-in binding texts only show
  // where it has no such key.
  return {
    ...own,
    ...(isEntityBinding(application) && { materials: { ...bindingMaterialsOf(world, person), ...own.materials } }),
    user: {
      id: applicantId,
      nickname,
      realName: person.identity?.realName,
      phone: person.phone,
      locationLabel,
      territoryCode,
      identityVerificationStatus: identityStatusOf(person),
    },
    operatingEntityGovernance: entityGovernanceOf(world, application),
    invitationSummary: invitationSummaryOf(world, own.id),
    formalSignatureSummary: signatureSummaryOf(world, own.id),
    ...(own.targetRole === 'SUPPLIER' && {
      supplierQualificationSummary: qualificationSummaryOf(world, application),
      applicantPrerequisites: prerequisitesOf(person),
    }),
  };
}

export const queuedApplicationsView = (world: World): Fields[] =>
  waitingApplications(world).map((application) => applicationReviewView(world, application));
