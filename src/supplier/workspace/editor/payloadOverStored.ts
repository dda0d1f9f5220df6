import { askAboutClashes } from '#core/data/overStored.ts';
import { beforeWrite } from '#core/data/uncertainOutcome.ts';
import { draftFromVersion } from '#supplier/workspace/draft/draftFromVersion.ts';
import { isSavedAs } from '#supplier/workspace/draft/isSavedAs.ts';
import { mergeDrafts } from '#supplier/workspace/draft/mergeDrafts.ts';
import type { SupplierProductVersion } from '#supplier/workspace/draft/storedVersion.ts';
import type { ProductVersionDraft } from '#supplier/workspace/draft/versionDraft.ts';
import { buildVersionPayload, type VersionPayload } from '#supplier/workspace/draft/versionPayload.ts';
import { loadSupplierProducts } from '#supplier/workspace/products/supplierProduct.ts';
import { browserFeedback } from '#ui/browser/browserFeedback.ts';

const codesOf = ({ skus }: SupplierProductVersion) => skus.map(({ skuCode }) => skuCode);

interface Typed {
  opened: ProductVersionDraft;
  typed: ProductVersionDraft;
  /** By an earlier save that wasn't known to succeed. */
  sent?: VersionPayload;
}

/** The same draft may have been saved in another window since it was opened: only what was typed here is changed. */
export async function payloadOverStored(
  version: SupplierProductVersion,
  { opened, typed, sent }: Typed,
): Promise<VersionPayload> {
  const products = await beforeWrite(loadSupplierProducts());
  const product = products.find(({ versions }) => versions.some(({ id }) => id === version.id));
  const versions = [product?.versions ?? [], product?.currentPublishedVersion ?? []].flat();
  const stored = versions.find(({ id }) => id === version.id);
  const usedCodes = [version, ...versions].flatMap(codesOf);
  // Gone, it will be refused; and what this form has saved itself is no clash.
  if (!stored || (sent && isSavedAs(sent, stored))) return buildVersionPayload(typed, usedCodes);

  const { merged, clashes } = mergeDrafts(opened, typed, draftFromVersion(stored));
  await askAboutClashes(clashes, browserFeedback.confirm);
  return buildVersionPayload(merged, usedCodes);
}
