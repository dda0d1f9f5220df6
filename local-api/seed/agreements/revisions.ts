/*
 * Seeds one saved rewording of PRINCIPAL_DIRECT_TRAVEL, a code that AGREEMENT_TEXTS also holds;
 * its body keeps the {{platformName}} placeholder unfilled.
 */
import type { Revision } from '../../records/agreements/revisions.ts';
import { daysAgo } from '../daysAgo.ts';

export const REVISIONS: Revision[] = [
  {
    code: 'PRINCIPAL_DIRECT_TRAVEL',
    savedAt: daysAgo(26),
    savedById: 'user-headquarters',
    displayTitle: '主理人旅行协议',
    displaySections: [
      { title: '线路', body: '主理人组织所在地域的旅行线路，由具备资质的旅行社承接履约，并为每位旅人投保。' },
      { title: '解除', body: '解除前应了结已成团的行程与结算，并提前三十日告知{{platformName}}。' },
    ],
  },
];
