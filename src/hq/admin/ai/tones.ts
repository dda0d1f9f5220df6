/*
 * Pairs status words with tones; one string may hold several words parted by spaces, as gold does
 * for REMOTE_TEXT_ONLY and LOCAL_ONLY.
 */
import { toneRule } from '#ui/console/toneRule.ts';

export const aiReviewTone = toneRule({ green: 'APPROVED', gold: 'HQ_REVIEWING', red: 'REJECTED' });

export const driftTone = toneRule({ gold: 'MEDIUM', red: 'HIGH' });

export const researchTone = toneRule({
  green: 'SUCCEEDED HQ_CONFIRMED SYSTEM_READY',
  gold: 'PENDING_HQ_COMPLETION UNCONFIGURED_PROVIDER',
  red: 'FAILED TIMEOUT',
});

export const readinessTone = toneRule({
  green: 'READY',
  gold: 'REMOTE_TEXT_ONLY LOCAL_ONLY',
  red: 'MISSING_CONFIG',
});
