/*
 * Loads the merchant profiles and the eligible entities in one request and turns the loose answer
 * into fixed shapes. readOnboarding takes the answer apart and hands each record to its reader,
 * where texts, flags and nested provider data are read one by one. The types are derived from
 * these readers, so a change to what a reader returns reaches the panel and the actions through
 * the compiler.
 */
import { outsideAddress } from '#core/address.ts';
import { isRecord, recordOf, recordsOf, type ServerRecord, textListOf, textOf } from '#core/serverValues.ts';
import { asRecord, readAdmin } from '#hq/kit/requests.ts';
import { isAwaitingVerificationLink, yeepaySubMerchantStatusLabel } from '#ui/console/subMerchantStatus.ts';

export const MERCHANT_PROFILES = '/admin/payment-merchant-profiles';

export type Channel = 'ALIPAY' | 'WECHAT';

/** Codes stay as they were sent: they are compared exactly. */
export type MerchantOnboardingProfile = ReturnType<typeof readMerchantOnboardingProfile>;

/**
 * Combines two provider records for one channel: the application says whether and how far it was
 * applied for, the snapshot whether it is authorised. With an applymentId but no snapshot,
 * isAppliedFor is true and authorizationReady false. Either a requestNo or an applymentId is
 * enough.
 */
function readChannel(provider: ServerRecord, channel: Channel) {
  const application = recordOf(recordOf(provider.merchantChannelAuthorizations)[channel]);
  const snapshot = recordOf(recordOf(recordOf(provider.merchantChannelAuthorizationSnapshot).channels)[channel]);
  return {
    authorizationReady: snapshot.authorizationReady === true,
    queryStatus: textOf(snapshot.queryStatus),
    isAppliedFor: Boolean(application.requestNo || application.applymentId),
    applymentState: textOf(application.applymentState),
  };
}

/**
 * Readiness flags must be exactly true, so a text "true" or a 1 doesn't count as ready. The status
 * label and isAwaitingVerificationLink are worked out from the raw record, not from the fields
 * read here. A requiredAction that isn't a record becomes null, which the panel relies on when it
 * looks for a link.
 */
export function readMerchantOnboardingProfile(sent: ServerRecord) {
  const provider = recordOf(sent.providerPayload);
  const webProducts = recordOf(provider.merchantProductChange);
  const action = sent.requiredAction;
  return {
    id: textOf(sent.id),
    operatingEntityId: textOf(sent.operatingEntityId),
    legalName: textOf(recordOf(sent.operatingEntity).legalName),
    purpose: textOf(sent.purpose),
    applicationStatus: textOf(sent.applicationStatus),
    statusLabel: yeepaySubMerchantStatusLabel(sent),
    ready: sent.ready === true,
    merchantActive: sent.merchantActive === true,
    kycStatus: textOf(sent.kycStatus),
    settlementAccountStatus: textOf(sent.settlementAccountStatus),
    webCollectionProductReady: sent.webCollectionProductReady === true,
    channelAuthorizationReady: sent.channelAuthorizationReady === true,
    authorizedPaymentChannels: textListOf(sent.authorizedPaymentChannels),
    externalMerchantIdMasked: textOf(sent.externalMerchantIdMasked),
    failureReason: textOf(sent.failureReason),
    requiredAction: isRecord(action)
      ? { title: textOf(action.title), detail: textOf(action.detail), url: outsideAddress(action.url) }
      : null,
    isAwaitingVerificationLink: isAwaitingVerificationLink(sent),
    providerApplicationStatus: textOf(provider.providerApplicationStatus),
    applicationNo: textOf(provider.applicationNo),
    webProducts: { requestNo: textOf(webProducts.requestNo), status: textOf(webProducts.providerApplicationStatus) },
    channels: { ALIPAY: readChannel(provider, 'ALIPAY'), WECHAT: readChannel(provider, 'WECHAT') },
  };
}

/**
 * Any truthy hasYeepayProfile counts, unlike the strict flags of a profile, and takes the entity
 * off the panel's list.
 */
const readEntity = (sent: ServerRecord) => ({
  id: textOf(sent.id),
  legalName: textOf(sent.legalName),
  entityType: textOf(sent.entityType),
  hasYeepayProfile: Boolean(sent.hasYeepayProfile),
});

function readOnboarding(data: unknown) {
  // A bare empty list is accepted as "nothing yet" and gives two empty lists. A list with entries
  // goes through asRecord like any other answer.
  const isEmptyList = Array.isArray(data) && data.length === 0;
  const sent = isEmptyList ? null : asRecord(recordOf)(data);
  return {
    profiles: recordsOf(sent?.profiles).map(readMerchantOnboardingProfile),
    eligibleEntities: recordsOf(sent?.eligibleEntities).map(readEntity),
  };
}

export type MerchantOnboarding = ReturnType<typeof readOnboarding>;

export const loadMerchantOnboarding = (signal: AbortSignal) => readAdmin(MERCHANT_PROFILES, readOnboarding, { signal });

/**
 * Gives the findOut checks in merchantActions.ts just the profiles, though the entities are
 * fetched along with them.
 */
export const loadProfiles = async (signal: AbortSignal) => (await loadMerchantOnboarding(signal)).profiles;
