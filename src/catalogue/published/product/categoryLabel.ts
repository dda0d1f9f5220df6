/*
 * Names a category; an unknown code stands for itself, an empty one becomes 产品.
 */
import { PHASE1_CATEGORY_BY_CODE } from '#core/phase1Categories.ts';

export const categoryLabel = (code = ''): string => PHASE1_CATEGORY_BY_CODE.get(code)?.label ?? (code || '产品');
