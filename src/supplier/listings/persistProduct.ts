import { createOnce } from '#core/data/createOnce.ts';
import { sendAndFindOut } from '#core/data/useWrite.ts';
import { codeOf } from '#core/serverValues.ts';
import { browserFeedback } from '#ui/browser/browserFeedback.ts';
import { action } from '#ui/console/actions.tsx';
import { asShown } from '#ui/console/asShown.ts';
import { leadToField } from '#ui/form/findings.ts';
import { KIND_IS_CLOSED } from './form/listingKinds.ts';
import { laidOverStored, loadStoredForm } from './laidOverStored.ts';
import { saveListing, submitListing } from './listingApi.ts';
import { type ListingProduct, loadListingProducts } from './listingProduct.ts';
import type { Workbench } from './useWorkbench.ts';
import { type ListingWork, productChangeLabels, withWork } from './workbenchState.ts';

interface Saving {
  bench: Workbench;
  /** Undefined while they are not read. */
  products: readonly ListingProduct[] | undefined;
  forReview: boolean;
}

function obstacle({ bench: { work, kinds }, products, forReview }: Saving): { message: string; path?: string } | null {
  const stored = products?.find(({ id }) => id === work.editingId);
  if (!kinds.some(([kind]) => kind === work.form.productKind)) {
    return { message: KIND_IS_CLOSED };
  }
  const mode = work.productWorkbenchMode;
  if (!forReview || mode === 'CREATE') return null;
  if (!work.productSubmissionNote.trim()) {
    const message =
      mode === 'EDIT' ? '请先填写本次修改原因，再提交平台复核。' : '请先填写本次复用新建说明，再提交平台审核。';
    return { message, path: 'productSubmissionNote' };
  }
  // Any other is handed in as it is, such as one that was withdrawn or is back in season.
  const isWithPlatform = ['ACTIVE', 'PENDING_REVIEW'].includes(codeOf(stored?.status));
  const isUnchanged = mode === 'EDIT' && productChangeLabels(work).length === 0;
  return isWithPlatform && isUnchanged ? { message: '当前未检测到商品资料变化，请先完成修改后再提交平台复核。' } : null;
}

/** Undefined also for one that was under review before: nothing tells whether it was handed in anew. */
async function findHandedIn(id: string, before: readonly ListingProduct[] | undefined) {
  const isUnderReview = (product: ListingProduct) => product.id === id && codeOf(product.status) === 'PENDING_REVIEW';
  if (!before || before.some(isUnderReview)) return undefined;
  return (await loadListingProducts()).some(isUnderReview) || undefined;
}

const submissionOf = (work: ListingWork) => ({
  submissionMode: work.productWorkbenchMode,
  submissionNote: work.productSubmissionNote.trim() || null,
  sourceProductId: work.productWorkbenchSource?.id ?? null,
  sourceProductName: work.productWorkbenchSource?.name ?? null,
  changedFields: productChangeLabels(work),
});

const isOnSale = ({ status }: ListingProduct) => codeOf(status) === 'ACTIVE';

const expectSameStanding = asShown<ListingProduct>(loadListingProducts, { facts: isOnSale });

/** Answers with what the supplier is told. */
async function persist({ bench, products, forReview }: Saving): Promise<string> {
  const { work } = bench;
  // What was to be saved as a draft would be sold at once if headquarters has approved the listing meanwhile.
  const shown = products?.find(({ id }) => id === work.editingId);
  if (shown) await expectSameStanding(shown);

  const isEdit = work.productWorkbenchMode === 'EDIT';
  const form = isEdit ? await laidOverStored(bench) : work.form;
  const save = (id: string | null) => saveListing(id, form, forReview);
  const id = await (work.editingId
    ? save(work.editingId)
    : createOnce(bench.formKey, {
        before: products,
        load: loadListingProducts,
        // A colleague may have made one of the same name.
        isMade: ({ name, description }) =>
          name.trim() === work.form.name.trim() && description.trim() === work.form.description.trim(),
        create: () => save(null),
        update: (made) => save(made.id),
      }));
  if (!forReview || !id) {
    bench.resetForm();
    if (forReview) return '草稿已保存，但尚未提交平台审核。';
    return isEdit ? '商品资料已保存。' : '草稿已保存。';
  }

  // Should the submission fail, the next attempt must update this listing instead of making another.
  bench.applyToThisForm(withWork({ editingId: id }));
  // Nor may it take what was saved just now, with its pictures' new addresses, for somebody else's change.
  const untouched = isEdit && (await loadStoredForm(id, bench.fence).catch(() => undefined));
  if (untouched) bench.applyToThisForm((state) => ({ ...state, untouched }));
  bench.drafts.keepNow(bench.store.getState());
  await sendAndFindOut(
    () => submitListing(id, submissionOf(work)),
    () => findHandedIn(id, products),
  );
  bench.resetForm();
  return isEdit ? '已提交平台复核，请等待总部处理。' : '已提交平台审核，请等待总部处理。';
}

/** Saves the listing on the workbench and, if asked to, hands it in. */
export const persistProduct = action({
  key: () => 'the listing on the workbench',
  ask(saving: Saving) {
    const found = obstacle(saving);
    if (!found) return true;
    browserFeedback.alert(found.message);
    // The buttons are always in view; the note is at the form's very end.
    if (found.path) leadToField(found.path);
    return null;
  },
  send: (saving) => saving.bench.saving(persist(saving)),
  subject: ({ bench }) => bench.work.form.name,
  success: (told) => told,
  failure: '保存商品失败',
});
