/*
 * Offers each step a supplier can take on a product or version as one function, and holds the
 * single dialog that may be open. Most steps go through `perform` with the request, a way to find
 * out whether it took effect if the answer is lost, and what to do once it is accepted. Pending
 * state and errors come from the shared runner, so the dialogs and the page see the same ones.
 * Where a step replaces or ends a version, the editor's copy is dropped or the new draft opened.
 */
import { useState } from 'react';
import { termsOfProduct } from '#catalogue/published/product/termsOfProduct.ts';
import { isApiError, unlessRefused } from '#core/api/types.ts';
import { createOnce } from '#core/data/createOnce.ts';
import { expectUnchanged } from '#core/data/expectUnchanged.ts';
import { beforeWrite } from '#core/data/uncertainOutcome.ts';
import { WordedError } from '#core/WordedError.ts';
import { type ListingProduct, loadListingProducts, sendLifecycleStep } from '#supplier/listings/listingProduct.ts';
import type { SupplierProductVersion } from '#supplier/workspace/draft/storedVersion.ts';
import type { VersionPayload } from '#supplier/workspace/draft/versionPayload.ts';
import { type EditorOpening, type Opening, productOf } from '#supplier/workspace/editor/useEditorOpening.ts';
import { VersionPreviewDialog } from '#supplier/workspace/lateParts.ts';
import { isEditable } from '#supplier/workspace/products/productStanding.ts';
import {
  type AvailabilityChange,
  duplicate,
  type LifecycleAction,
  loadSupplierProducts,
  type SalesAction,
  type SupplierProduct,
  saveDraft,
  sendAvailabilityChange,
  sendLifecycleRequest,
  sendSalesState,
  valuesBefore,
  withNewDraft,
} from '#supplier/workspace/products/supplierProduct.ts';
import type { WorkspaceSources } from '#supplier/workspace/useSupplierWorkspace.ts';
import { perform } from '#supplier/workspace/workspaceAction.ts';
import { type ActionRunner, CARRIED_OUT } from '#ui/console/actions.tsx';
import {
  blockingIssuesOf,
  confirmPreview,
  loadVersionPreview,
  retryVersion,
  sendVersionAction,
  submitVersion,
  type VersionAction,
  type VersionPreviewResult,
} from './versionReview.ts';

export interface SalesStateTarget {
  product: SupplierProduct;
  action: SalesAction;
}

export interface VersionActionTarget {
  product: SupplierProduct;
  version: SupplierProductVersion;
  action: VersionAction;
}

/**
 * The product may come from either list: `LEGACY_ARCHIVE` is for a legacy route among the
 * listings, the other two are for a supplier product.
 */
export interface LifecycleTarget {
  product: SupplierProduct | ListingProduct;
  action: 'DEACTIVATE' | 'ARCHIVE' | 'LEGACY_ARCHIVE';
}

/**
 * What the editor supplies for a save. The two comparisons differ in their yardstick: one uses
 * what was last sent for a known version, the other a payload at hand, for a product that has no
 * id yet.
 */
interface EditedDraft {
  /** The same for every attempt to save it. */
  attempt: object;
  /**
   * Asynchronous, because the form's content may not be complete at the moment of saving.
   */
  completePayload: () => Promise<VersionPayload>;
  /** A stored version holds what was sent last. */
  isSaved: (stored: SupplierProductVersion) => boolean;
  isSavedAs: (payload: VersionPayload, stored: SupplierProductVersion) => boolean;
}

/**
 * Each kind carries its target's fields beside `kind`, so a dialog can be passed on as the target
 * itself.
 */
export type OpenDialog =
  | { kind: 'preview'; result: VersionPreviewResult }
  | ({ kind: 'salesState' } & SalesStateTarget)
  | ({ kind: 'versionAction' } & VersionActionTarget)
  | ({ kind: 'lifecycle' } & LifecycleTarget);

const VERSION_ACTION_TEXTS = {
  WITHDRAW: { success: '审核申请已撤回', failure: '撤回审核申请失败' },
  CONTINUE_APPROVED: { success: '已复制为新草稿', failure: '继续修改待发布版本失败' },
  DISCARD: { success: '当前草稿已放弃', failure: '放弃草稿失败' },
};

/**
 * The default test for a newly made version: it must still be editable, or it can't be opened.
 */
const isDraft = ({ status }: SupplierProductVersion) => isEditable(status);

const PLACES_TEXTS = { success: '班期销售信息已更新并留档', failure: '更新班期销售信息失败' };

/**
 * Chosen by the change's type; a change without one is a price change.
 */
const AVAILABILITY_TEXTS = {
  PRICE: { success: '新价格已生效并留档', failure: '调整价格失败' },
  SESSION_SCHEDULE_UPDATE: { success: '新的班期与预约截止时间已生效并留档', failure: '更新班期与预约截止时间失败' },
  SESSION_AVAILABILITY_UPDATE: PLACES_TEXTS,
  SESSION_STATUS_UPDATE: PLACES_TEXTS,
};

const PREVIEW_FAILURE = '读取产品页面预览失败';
const RENDERER_MISSING = '预览没有加载出来。若重试无效，请先保存正在填写的内容，再重新打开本页。';
const ATTACHMENT_UNSIGNED =
  '该经营主体尚未完成本类目的一次性经营与履约附件。它覆盖本类目全部产品，不为当前产品单独签署；请到“资质与账户”统一处理。';

export type VersionWorkflow = ReturnType<typeof useVersionWorkflow>;

/** Everything that a supplier can do to a product or one of its versions, and the dialog that asks before it. */
export function useVersionWorkflow(
  runner: ActionRunner,
  editor: EditorOpening,
  { products, agreementRequirements }: Pick<WorkspaceSources, 'products' | 'agreementRequirements'>,
) {
  const [dialog, setDialog] = useState<OpenDialog | null>(null);
  const closeDialog = () => setDialog(null);

  /** A dialog shows the page's error as its own, so it starts without one. */
  function openDialog(opened: OpenDialog) {
    runner.tell(null);
    setDialog(opened);
  }

  // Shared by the plain preview and the check before submission, so a failed reading is worded
  // alike in both.
  const readPreview = (versionId: string) => beforeWrite(loadVersionPreview(versionId), PREVIEW_FAILURE);

  async function showPreview(result: VersionPreviewResult) {
    // Otherwise an empty page would be shown as one without issues.
    if (!result.snapshot) throw new WordedError(PREVIEW_FAILURE);
    // The dialog's code is loaded before the dialog opens, so a failed load is told as an error
    // and no empty dialog appears.
    if (!(await VersionPreviewDialog.preload())) throw new WordedError(RENDERER_MISSING);
    setDialog({ kind: 'preview', result });
    return undefined;
  }

  /** The preview may have been closed meanwhile; without a page to show it closes now. */
  function showNow(result: VersionPreviewResult) {
    // Only an open preview gets the new result. The result is handed on, so this can stand within
    // a chain of promises.
    setDialog((open) => (open?.kind === 'preview' && result.snapshot ? { ...open, result } : null));
    return result;
  }

  function openReturnedDraft({ draft }: { draft?: SupplierProductVersion }) {
    // A request found to be carried out by `ifVersion` comes back without a draft; then nothing is
    // opened.
    if (draft) editor.openVersionInEditor(draft);
  }

  // Searches the list the page holds, so it yields `undefined` before the products are loaded or
  // for an unknown version.
  const productWith = (versionId: string) =>
    products.data?.find(({ versions }) => versions.some(({ id }) => id === versionId));

  /** The two ways to find out what became of a request whose answer was lost. */
  const ifVersion = (versionId: string, isDone: (now: SupplierProductVersion | undefined) => boolean) => async () => {
    // Reads the products anew, as the page's list predates the request. A version that is gone
    // reaches `isDone` as `undefined`, and each caller decides what that means: for a discard it
    // is success, for a save it is not.
    const versions = (await loadSupplierProducts()).flatMap((product) => product.versions);
    return isDone(versions.find(({ id }) => id === versionId)) ? { ...CARRIED_OUT, draft: undefined } : undefined;
  };
  /** A product has one new version at a time; a draft that somebody has handed in since can't be opened. */
  const ifMade =
    (productId: string | undefined, isMade = isDraft) =>
    async () => {
      // Relies on the newest version standing first in `versions`.
      const latestIn = (all: SupplierProduct[] = []) => all.find(({ id }) => id === productId)?.versions[0];
      const before = latestIn(products.data);
      const made = latestIn(await loadSupplierProducts());
      // The newest version must have another id than the one the page knew. If the page had A and
      // the server now has B, B is the result, provided it passes `isMade`; if it is still A, the
      // request left no trace. Without a known earlier version nothing can be concluded.
      return before && made && made.id !== before.id && isMade(made) ? { ...CARRIED_OUT, draft: made } : undefined;
    };

  // The checks run in a fixed order: unsaved changes, open issues, confirmation of the preview,
  // then the submission. Each failing one throws, so the write is reached only when all have
  // passed.
  async function checkAndSubmit(versionId: string) {
    // The server checks the stored version, so changes that exist only in the editor would be left
    // out of the submission.
    if (editor.holdsChangesTo(versionId)) throw new WordedError('请先保存草稿修改');
    // The earlier list goes before the new check, so issues that have been settled since don't
    // stay on display.
    editor.setChecklist(null);
    const result = await readPreview(versionId);
    const submitIssues = blockingIssuesOf(result);
    if (submitIssues.length > 0) {
      // The category is needed to word the issues; without one in the snapshot the domestic travel
      // category is used.
      editor.setChecklist({ submitIssues, issueCategory: result.snapshot?.categoryCode || 'TRAVEL_DOMESTIC' });
      throw new WordedError(`提交前检查发现 ${submitIssues.length} 项问题。草稿和图片均已保留，请按下方完整清单处理。`);
    }
    // The preview opens and the submission still ends here. Once the version is confirmed, the
    // supplier has to submit again.
    if (!result.confirmed) {
      await showPreview(result);
      throw new WordedError('请先查看消费者页面预览并确认当前版本，再提交审核。');
    }
    return unlessRefused(await submitVersion(versionId));
  }

  // Replaces one particular refusal with words that say where to sign, and throws every other
  // error on unchanged. It never returns, so it can stand in a `catch` without altering the type
  // of the result.
  function explainUnsignedAttachment(error: unknown): never {
    if (!isApiError(error) || error.code !== 'SUPPLIER_CATEGORY_AGREEMENT_REQUIRED') throw error;
    // The refusal may be what made the signature due.
    void agreementRequirements.reload();
    throw new WordedError(ATTACHMENT_UNSIGNED);
  }

  return {
    busy: runner.isPending,
    error: runner.notice?.tone === 'red' ? runner.notice.text : '',
    dialog,
    closeDialog,
    openDraftForEditing: editor.openDraftForEditing,
    openSalesStateDialog: (target: SalesStateTarget) => openDialog({ kind: 'salesState', ...target }),
    openVersionActionDialog: (target: VersionActionTarget) => openDialog({ kind: 'versionAction', ...target }),
    openLifecycleDialog: (target: LifecycleTarget) => openDialog({ kind: 'lifecycle', ...target }),

    // A known version is saved under its id. A new product goes through `createOnce`, where the
    // same `attempt` ties repeated tries together, so a product made by an earlier try can be
    // updated instead of made twice.
    saveVersionDraft: (opening: Opening, { attempt, completePayload, isSaved, isSavedAs }: EditedDraft) =>
      perform(runner, {
        async send() {
          // Completed before any request, so a form that can't deliver its payload stops the save
          // with nothing sent.
          const payload = await completePayload();
          if (opening.version) return saveDraft(payload, opening.version.id);
          return createOnce(attempt, {
            before: products.data,
            load: loadSupplierProducts,
            // A colleague may have made one of the same name.
            isMade: ({ versions: [made] }) => made !== undefined && isSavedAs(payload, made),
            create: () => saveDraft(payload),
            // For a product that an earlier try did make: its first version then takes the present
            // payload, which may differ from what was sent before.
            update: ({ versions: [made] }) => saveDraft(payload, made?.id),
          });
        },
        // A new product has been looked for already.
        findOut: opening.version && ifVersion(opening.version.id, (now) => now !== undefined && isSaved(now)),
        onAccepted() {
          runner.tell(null);
          editor.dropProduct(productOf(opening));
          editor.setChecklist(null);
        },
        subject: opening.version?.title,
        success: opening.version ? '产品草稿已保存' : '产品草稿已创建',
        failure: '创建产品草稿失败',
        // It may be refused because a colleague has handed the draft in, or thrown it away.
        reloads: 'always',
      }),

    // Only reads, so there is nothing to reload afterwards.
    previewVersion: (versionId: string) =>
      perform(runner, {
        send: () => readPreview(versionId).then(showPreview),
        reloads: 'never',
        failure: PREVIEW_FAILURE,
      }),

    confirmVersionPreview: (versionId: string, seen: VersionPreviewResult) =>
      perform(runner, {
        async send() {
          // The terms the supplier saw are held against a fresh reading before the confirmation is
          // sent. `showNow` puts that reading into the open dialog, so the supplier sees the
          // present state.
          await expectUnchanged(seen, {
            name: productWith(versionId)?.name ?? '该产品',
            load: () => loadVersionPreview(versionId).then(showNow),
            facts: ({ snapshot }) => snapshot && termsOfProduct(snapshot),
          });
          return confirmPreview(versionId);
        },
        async findOut() {
          const result = await loadVersionPreview(versionId);
          return result.confirmed ? { ...CARRIED_OUT, result } : undefined;
        },
        subject: productWith(versionId)?.name,
        // The reply carries a result whether it came from the request or from `findOut`, so the
        // dialog shows the confirmed state either way.
        onAccepted: ({ result }) => void showNow(result),
        success: '当前产品版本已确认',
        failure: '确认产品页面预览失败',
      }),

    // Submission counts as carried out only if the version is found in review; one that is missing
    // does not.
    previewCheckAndSubmit: (versionId: string) =>
      perform(runner, {
        // The handler covers the whole check, so the refusal over the agreement is explained
        // whether it comes from the reading or from the submission.
        send: () => checkAndSubmit(versionId).catch(explainUnsignedAttachment),
        findOut: ifVersion(versionId, (now) => now?.status === 'PENDING_REVIEW'),
        subject: productWith(versionId)?.name,
        onAccepted() {
          // Changes typed while the request was running would be lost with the editor's copy, so
          // it is dropped only if it holds none.
          if (!editor.holdsChangesTo(versionId)) editor.dropProduct(versionId);
        },
        success: '产品版本已提交平台审核',
        failure: '提交产品审核失败',
      }),

    // Retrying leaves the rejected version and makes a new one, so a lost answer is settled by
    // looking for a new draft, not by the old version's status.
    retryRejectedVersion: (versionId: string) =>
      perform(runner, {
        send: () => withNewDraft(retryVersion(versionId)),
        findOut: ifMade(productWith(versionId)?.id),
        subject: productWith(versionId)?.name,
        onAccepted: openReturnedDraft,
        success: '已复制为新草稿',
        failure: '复制未通过版本失败',
      }),

    // Continuing an approved version makes a new draft, so `ifMade` looks for it. The other two
    // change the version itself: a withdrawal is done once the status is `DRAFT`, a discard once
    // it is `CANCELLED`, and either also if the version is gone.
    runVersionAction: ({ product, version, action }: VersionActionTarget) =>
      perform(runner, {
        send: () => withNewDraft(sendVersionAction(version.id, action)),
        findOut:
          action === 'CONTINUE_APPROVED'
            ? ifMade(product.id)
            : ifVersion(version.id, (now) => !now || now.status === (action === 'WITHDRAW' ? 'DRAFT' : 'CANCELLED')),
        subject: product.name,
        onAccepted(reply) {
          closeDialog();
          // A discarded draft must not stay open in the editor, where it could be saved again.
          if (action === 'DISCARD') editor.dropProduct(version.id);
          if (action === 'CONTINUE_APPROVED') openReturnedDraft(reply);
        },
        ...VERSION_ACTION_TEXTS[action],
      }),

    // A request to end a product has only its dialog to close, while the other lifecycle actions
    // yield a draft that opens in the editor. This split also decides how a lost answer is looked
    // into.
    requestLifecycleChange(productId: string, action: LifecycleAction, reason: string) {
      const isRemoval = action === 'DEACTIVATE' || action === 'ARCHIVE';
      // Matching both action and reason keeps another request for the same product from being
      // taken for this one. Reasons are compared trimmed, so outer spaces make no difference.
      const isAskedFor = ({ lifecycleRequest: made }: SupplierProductVersion) =>
        made?.action === action && made.reason.trim() === reason.trim();
      return perform(runner, {
        send: () => withNewDraft(sendLifecycleRequest(productId, action, reason)),
        findOut: ifMade(productId, isRemoval ? isAskedFor : isDraft),
        subject: products.data?.find(({ id }) => id === productId)?.name,
        onAccepted: isRemoval ? closeDialog : openReturnedDraft,
        success: '产品治理申请已创建',
        failure: '提交产品治理申请失败',
      });
    },

    // A legacy route is found among the listings and not among the supplier products, so `findOut`
    // reads that list and looks for a pending archive.
    requestLegacyRouteArchive: ({ id, name }: LifecycleTarget['product'], reason: string) =>
      perform(runner, {
        send: () => sendLifecycleStep(id, 'archive-request', reason),
        async findOut() {
          const now = (await loadListingProducts()).find((route) => route.id === id);
          return now?.review.isArchivePending ? CARRIED_OUT : undefined;
        },
        subject: name,
        onAccepted: closeDialog,
        success: '旅行线路归档申请已提交，等待平台审核',
        failure: '提交旅行线路归档申请失败',
      }),

    changeSalesState: ({ product, action }: SalesStateTarget, note: string) =>
      perform(runner, {
        send: () => sendSalesState(product.id, action, note),
        // Compares with the state the product had when the dialog was opened: any different state
        // now counts as the change having been made.
        async findOut() {
          const now = (await loadSupplierProducts()).find(({ id }) => id === product.id);
          return now && now.salesState !== product.salesState ? CARRIED_OUT : undefined;
        },
        subject: product.name,
        onAccepted: closeDialog,
        success: '产品销售状态已更新',
        failure: '更新产品销售状态失败',
      }),

    duplicateProduct: (product: SupplierProduct) =>
      perform(runner, {
        send: () => duplicate(product),
        // Nobody could tell the copy from one that a colleague has made.
        subject: product.name,
        // Without a draft there is nothing to open, so this is told as a failure even though the
        // request was accepted. Otherwise the copy opens together with the product it was made
        // from.
        onAccepted({ draft, source }) {
          if (!draft) throw new WordedError('复制结果缺少新产品草稿');
          editor.openVersionInEditor(draft, source);
        },
        success: '已复制为独立新产品草稿；原产品不受影响。',
        failure: '复制已发布产品失败',
      }),

    applyAvailabilityChange: (product: SupplierProduct, change: AvailabilityChange) =>
      perform(runner, {
        async send() {
          // Compares the values named by the change with a fresh reading, so that a change made
          // meanwhile by someone else is not overwritten unseen.
          await expectUnchanged(product, {
            name: product.name,
            // Yields `undefined` if the product is no longer in the list.
            load: async () => (await loadSupplierProducts()).find(({ id }) => id === product.id),
            facts: valuesBefore(change),
          });
          return sendAvailabilityChange(product.id, change);
        },
        subject: product.name,
        ...AVAILABILITY_TEXTS[change.changeType ?? 'PRICE'],
      }),
  };
}
