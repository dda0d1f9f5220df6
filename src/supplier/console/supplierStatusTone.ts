/**
 * Maps a status or priority to the colour of its pill. The word is upper-cased before the lists
 * are searched, so entries must be written in capitals, and a word that no list holds is
 * 'neutral'.
 */
const STATUSES_BY_TONE = {
  green: ['ACTIVE', 'AVAILABLE', 'SETTLED', 'IN_PROGRESS', 'RESOLVED'],
  red: ['REJECTED', 'TERMINATED', 'SUPPLIER_REJECTED', 'URGENT', 'HIGH', 'REVERSED'],
  gold: [
    ...['TERMINATION_PENDING_REVIEW', 'PENDING_REVIEW', 'PENDING_SUPPLIER', 'PENDING_PLATFORM', 'MEDIUM', 'LOW'],
    ...['FROZEN', 'AFTER_SALES_HOLD', 'BUYER_SHIP_BACK'],
    ...['OPEN', 'WAITING_SUPPLIER', 'WAITING_PLATFORM', 'WAITING_BUYER', 'ESCALATED'],
  ],
};

const TONES = ['green', 'red', 'gold'] as const;

/** The colour of any status or priority that the supplier's console shows. */
export const supplierStatusTone = (status: string) =>
  TONES.find((tone) => STATUSES_BY_TONE[tone].includes(status.toUpperCase())) ?? 'neutral';
