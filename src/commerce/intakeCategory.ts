import type { LocalProduct } from '#catalogue/products/model/localProduct.ts';
import { codeOf, parseJsonValue, recordOf } from '#core/serverValues.ts';

const categoryIn = (holder: unknown) => codeOf(recordOf(recordOf(holder).intakeTemplate).productCategory);

/** The category that the supplier chose. Older records keep it in the editors' payload, some of them as a JSON text. */
export const intakeCategoryOf = (product: LocalProduct) =>
  categoryIn(product) || categoryIn(parseJsonValue(product.curationPayload, null));
