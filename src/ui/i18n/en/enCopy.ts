/*
 * Joins the five English parts into one flat catalogue whose type is checked as a whole; if two
 * parts shared a section, the later spread would win.
 */
import type { CopyCatalogue } from '#ui/i18n/copyCatalogue.ts';
import { account } from './account.ts';
import { general } from './general.ts';
import { goods } from './goods.ts';
import { stays } from './stays.ts';
import { travel } from './travel.ts';

export const EN_COPY: CopyCatalogue = Object.freeze({ ...general, ...travel, ...stays, ...goods, ...account });
