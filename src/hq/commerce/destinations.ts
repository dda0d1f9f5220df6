import { createContext } from 'react';

export const PRODUCT_REVIEW_PATH = '/web/platform/products/admission?status=PENDING_REVIEW';

/** The sections that a task card leads to. */
export type WorkSection = 'aftersales' | 'relations' | 'agreements' | 'legacyReviews';

export const OpenSectionContext = createContext<(id: WorkSection) => void>(() => {});
