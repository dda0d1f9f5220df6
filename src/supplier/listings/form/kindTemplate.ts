import type { ListingProduct } from '#supplier/listings/listingProduct.ts';
import type { ListingIntakeForm } from './listingForm.ts';
import type { TerritoryFence } from './territoryFence.ts';

/** The rules of a kind that keeps its content in a template of its own inside the form. */
export interface KindTemplate<Template> {
  /** A fresh one; every form carries it, whatever its kind. */
  create: () => Template;
  /** Of a stored listing of this kind. */
  read: (product: ListingProduct) => Template;
  /** The listing's own fields as they follow from the template; laid over a blank form when the kind is first chosen. */
  project: (template: Template, fence: TerritoryFence) => Partial<ListingIntakeForm>;
  /** Whether the supplier has changed anything in it. */
  hasContent: (template: Template) => boolean;
  /** What the supplier has called it; a built-in title is none. */
  titleOf: (template: Template) => string;
}

export type FormChange = (form: ListingIntakeForm) => ListingIntakeForm;

/** What the editor of a kind is given. Changes apply to the latest form, and never to one opened since. */
export interface TemplateEditorProps {
  form: ListingIntakeForm;
  fence: TerritoryFence;
  /** What the supplier did. */
  change: (change: FormChange) => void;
  /** What fills itself in, such as the names that belong to a region's code: it makes no draft. */
  prefill: (change: FormChange) => void;
}
