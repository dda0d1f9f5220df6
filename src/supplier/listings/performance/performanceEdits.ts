/*
 * Turns what a supplier does on the form of a show into functions from the latest form to the next
 * one. Each edit changes the template first. The listing's own fields are then projected from the
 * changed template, and last come the fields that mirror the edited path or were typed directly.
 * That order matters, because later spreads win over projected values. The fence is bound once, so
 * each projection uses the same territory.
 */
import { PERFORMANCE_PRICES } from '#catalogue/performances/record/builtInShow.ts';
import type { ProgramSection } from '#catalogue/performances/record/performance.ts';
import { amountOf } from '#core/money.ts';
import { isSameContent, replacedAt } from '#supplier/listings/form/formValues.ts';
import type { FormChange } from '#supplier/listings/form/kindTemplate.ts';
import type { ListingIntakeForm } from '#supplier/listings/form/listingForm.ts';
import type { TerritoryFence } from '#supplier/listings/form/territoryFence.ts';
import { type Path, valueAt } from '#ui/form/paths.ts';
import {
  BLANK_SECTION,
  createPerformanceTemplate,
  type PerformanceListingTemplate,
  type PriceStrategy,
  projectPerformanceGallery,
  projectPerformanceTemplate,
  type VisitorNotice,
} from './performanceTemplate.ts';

type TemplateEdit = (template: PerformanceListingTemplate) => PerformanceListingTemplate;
type TemplatePath = Path<PerformanceListingTemplate>;

/** Each takes its template field's text when that one is edited, and keeps what is stored until then. */
const MIRRORED_FIELDS: Partial<Record<TemplatePath, keyof ListingIntakeForm>> = {
  productTitle: 'name',
  cardIntro: 'description',
  locationLabel: 'shippingOrigin',
  'priceStrategy.rule': 'reviewFocusNote',
  'priceStrategy.included': 'usageNotice',
};

/**
 * An edit may name a slot from 0 to 7, even when the stored show has fewer sections.
 */
const SECTION_SLOTS = 8;

/**
 * Missing sections are filled with blanks so that a slot can be edited before the ones ahead of it
 * exist. With two stored sections, slots 2 to 7 come back empty. Each entry is a new object with
 * just these four fields.
 */
export function programSlotsOf({ programSections }: PerformanceListingTemplate): ProgramSection[] {
  return Array.from({ length: SECTION_SLOTS }, (_, slot) => {
    const { title, subtitle, copy, image } = programSections[slot] ?? BLANK_SECTION;
    return { title, subtitle, copy, image };
  });
}

/**
 * Its lines can be read back by `readNotices`: a notice without text becomes `自带外套：`, which gives
 * the same label and an empty text again.
 */
export const noticesText = (notices: readonly VisitorNotice[]) =>
  notices.map(({ label, text }) => `${label}：${text}`).join('\n');

/**
 * Either colon ends the label, and later ones are joined again as full-width: `开演: 19:30` gives
 * the label `开演` and the text `19：30`. A line where both parts are empty after trimming is
 * dropped.
 */
const readNotices = (typed: string): VisitorNotice[] =>
  typed
    .split('\n')
    .map((line) => line.split(/[：:]/))
    .map(([label = '', ...rest]) => ({ label: label.trim(), text: rest.join('：').trim() }))
    .filter(({ label, text }) => label || text);

/** Buyers are shown every price that is stored, so the example's must not stay beside one of the supplier's. */
function withRegularPrice({ base, peak, ...words }: PriceStrategy, typed: string): PriceStrategy {
  // A null amount becomes undefined, so the tier holds no price while the input has none.
  const regular = amountOf(typed) ?? undefined;
  // The regular price is set back to the example's before comparing, so only the other tiers and
  // the peak season decide. A supplier's early price of 80 makes the two differ, and that price
  // and the peak are then kept.
  const others = { base: { ...base, regular: PERFORMANCE_PRICES.base.regular }, peak };
  if (isSameContent(others, PERFORMANCE_PRICES)) return { ...words, base: { regular } };
  return { ...words, base: { ...base, regular }, peak };
}

/** What can be done to the listing of a show, each as a change of the latest form. */
export function performanceEdits(fence: TerritoryFence) {
  // The path is needed only for fields in `MIRRORED_FIELDS`. An edit without one, or with one like
  // `durationLabel`, leaves the name and the other mirrored fields alone.
  const updatePerformanceTemplate =
    (edit: TemplateEdit, path?: TemplatePath): FormChange =>
    (form) => {
      const template = edit(form.performanceTemplate);
      const mirrored = path && MIRRORED_FIELDS[path];
      return {
        ...form,
        ...projectPerformanceGallery(template, fence),
        ...(mirrored && { [mirrored]: valueAt(template, path) }),
      };
    };

  // These fields are spread last because the projection writes a fixed `proofMediaNote`, which
  // would otherwise replace the typed notices.
  const updateWith =
    (edit: TemplateEdit, fields: Partial<ListingIntakeForm>): FormChange =>
    (form) => ({ ...updatePerformanceTemplate(edit)(form), ...fields });

  return {
    updatePerformanceTemplate,

    updateProgramSection: (slot: number, edit: (section: ProgramSection) => ProgramSection) =>
      updatePerformanceTemplate((template) => ({
        ...template,
        programSections: replacedAt(programSlotsOf(template), slot, edit),
      })),

    setHero: (hero: string) =>
      updatePerformanceTemplate((template) => ({ ...template, images: { ...template.images, hero } })),

    setVisitorNotices: (typed: string) =>
      updateWith((template) => ({ ...template, noticeItems: readNotices(typed) }), { proofMediaNote: typed }),

    // The listing keeps the text exactly as typed, while the template gets the amount read from
    // it.
    setTicketPrice: (typed: string) =>
      updateWith((template) => ({ ...template, priceStrategy: withRegularPrice(template.priceStrategy, typed) }), {
        retailPrice: typed,
      }),

    applyPerformanceExample: (form: ListingIntakeForm): ListingIntakeForm => ({
      ...form,
      productKind: 'PERFORMANCE',
      productCategory: 'PERFORMANCE',
      ...projectPerformanceTemplate(createPerformanceTemplate(), fence),
    }),
  };
}
