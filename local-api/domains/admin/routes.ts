import { addAgreementAdminRoutes } from './agreements.ts';
import { addAiRoutes } from './ai.ts';
import { addApplicationDecisionRoutes } from './applications.ts';
import { addBatchRoutes } from './batches.ts';
import { addClusterRoutes } from './cluster.ts';
import { addCommerceOverviewRoutes } from './commerceOverview.ts';
import { addContentReviewRoutes } from './contentReview.ts';
import { addDashboardRoutes } from './dashboard.ts';
import { addDisputeRoutes } from './disputes.ts';
import { guardAdminRoutes } from './guard.ts';
import { addIdentityGovernanceRoutes } from './identities.ts';
import { addListingReviewRoutes } from './listings.ts';
import { addMerchantOnboardingRoutes } from './merchants.ts';
import { addMoneyAdminRoutes } from './money.ts';
import { addNaturalPayoutRoutes } from './payouts.ts';
import { addProductAdmissionRoutes } from './productAdmission.ts';
import { addQualificationReviewRoutes } from './qualifications.ts';
import { addRelationAdminRoutes } from './relations.ts';
import { addTradeConfigurationRoutes } from './tradeConfiguration.ts';
import { addUserRoutes } from './users.ts';

/** What headquarters reads and decides. The guard stands first. */
export const ADMIN_DOMAINS = [
  guardAdminRoutes,

  // Disputes and tickets
  addCommerceOverviewRoutes,
  addDisputeRoutes,

  // The trade switch, merchants and payouts
  addTradeConfigurationRoutes,
  addMerchantOnboardingRoutes,
  addNaturalPayoutRoutes,

  // Money and agreements
  addMoneyAdminRoutes,
  addAgreementAdminRoutes,
  addRelationAdminRoutes,

  // Listings and products
  addListingReviewRoutes,
  addProductAdmissionRoutes,

  // Works and territories
  addDashboardRoutes,
  addContentReviewRoutes,
  addClusterRoutes,

  // Applications and qualifications
  addApplicationDecisionRoutes,
  addQualificationReviewRoutes,

  // Users
  addUserRoutes,
  addIdentityGovernanceRoutes,

  // Batches and the AI matrix
  addBatchRoutes,
  addAiRoutes,
];
