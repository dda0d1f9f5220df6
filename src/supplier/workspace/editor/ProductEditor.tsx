/*
 * Renders the form for one product version and turns what was typed into the payload of a save.
 * The draft starts from the opened version, or blank for a new product, and is held by `useTyped`
 * together with the baseline it was opened with. The blocks below read and change it through the
 * working copy. When a newly loaded version arrives, baseline and typed values are moved on
 * together. A save hands `completePayload` and `isSaved` to the workflow, and both share
 * `attempt`, which remembers the last payload built over a stored version.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { categoryLabel } from '#catalogue/published/product/categoryLabel.ts';
import { isGoods } from '#catalogue/published/product/productSnapshot.ts';
import { categorySectionTitles } from '#catalogue/published/product/sectionTitles.ts';
import { useTyped } from '#core/session/useTyped.ts';
import { WordedError } from '#core/WordedError.ts';
import { Block, Star } from '#supplier/workspace/Block.tsx';
import { draftFromVersion } from '#supplier/workspace/draft/draftFromVersion.ts';
import { followUpkeep } from '#supplier/workspace/draft/followUpkeep.ts';
import { isSavedAs } from '#supplier/workspace/draft/isSavedAs.ts';
import { isSameDraft } from '#supplier/workspace/draft/mergeDrafts.ts';
import { POLICY_KEYS, POLICY_LABELS, requiredPoliciesOf } from '#supplier/workspace/draft/policies.ts';
import type { SupplierProductVersion } from '#supplier/workspace/draft/storedVersion.ts';
import {
  emptyVersionDraft,
  type ProductVersionDraft,
  sessionErrorCount,
} from '#supplier/workspace/draft/versionDraft.ts';
import { buildVersionPayload, type VersionPayload } from '#supplier/workspace/draft/versionPayload.ts';
import { MediaBlock } from '#supplier/workspace/pictures/MediaBlock.tsx';
import { reviewNoteOf } from '#supplier/workspace/products/productStanding.ts';
import type { DuplicateSource, SupplierProduct } from '#supplier/workspace/products/supplierProduct.ts';
import { ReviewNote } from '#supplier/workspace/ReviewNote.tsx';
import { type Copied, useWorkingCopy } from '#supplier/workspace/useWorkingCopy.ts';
import type { VersionWorkflow } from '#supplier/workspace/workflow/useVersionWorkflow.ts';
import { browserFeedback } from '#ui/browser/browserFeedback.ts';
import { ConsoleSection } from '#ui/console/CommercePrimitives.tsx';
import { ConsoleButton, ConsoleRow } from '#ui/console/ConsoleControls.tsx';
import { ConsoleNotice } from '#ui/console/ConsoleNotice.tsx';
import { FieldGrid, TextAreaField, TextField } from '#ui/form/fields.tsx';
import { CategoryFactsFields } from './CategoryFactsFields.tsx';
import { DeliveryFields } from './DeliveryFields.tsx';
import './editor.css';
import { OffersBlock } from './OffersBlock.tsx';
import { payloadOverStored } from './payloadOverStored.ts';
import { SessionsBlock } from './SessionsBlock.tsx';
import { TerritoryFields } from './TerritoryFields.tsx';
import { type Opening, PRODUCT, productOf } from './useEditorOpening.ts';

interface ProductEditorProps {
  opening: Opening;
  /** That of its version, as the last load has brought it. */
  product: SupplierProduct | undefined;
  /** Its version was published, refused or thrown away meanwhile: no button would lead back to it. */
  isOver: boolean;
  /**
   * Its `busy` also blocks the save button, in addition to this form's own `isSaving`.
   */
  workflow: VersionWorkflow;
  /**
   * Called without a question. When `isOver` is set, the close button goes through `discard`
   * instead.
   */
  onClose: () => void;
  /**
   * Reached only through `discard`, so edited content has been confirmed as lost by then.
   */
  onDiscard: () => void;
}

/**
 * `opened` is the baseline and `values` the current text. Their difference is what counts as typed
 * here, both for `isEdited` and for the merge before a save.
 */
interface Written extends Copied<ProductVersionDraft> {
  /** What was typed over. */
  opened: ProductVersionDraft;
  duplicateSource?: DuplicateSource;
  /** Outlasts a save that nobody has answered. */
  attempt: { sent?: VersionPayload };
}

const DISCARD_QUESTION = '放弃后，尚未保存的文字和图片无法找回。确定放弃吗？';

/**
 * A pending pick counts as an edit even while `values` still equals `opened`: with one file in
 * `picks` the draft is unsaved although no field differs yet.
 */
const isEdited = ({ opened, values, picks }: Written) => picks.length > 0 || !isSameDraft(values, opened);

export function ProductEditor({ opening, product, isOver, workflow, onClose, onDiscard }: ProductEditorProps) {
  const { categoryCode, version } = opening;
  // The initialiser runs once, so later renders don't rebuild the draft from `opening`. `opened`
  // and `values` begin as the same object, hence a fresh form isn't edited.
  const [initial] = useState((): Written => {
    const draft = version ? draftFromVersion(version) : emptyVersionDraft(categoryCode);
    return { opened: draft, values: draft, picks: [], duplicateSource: opening.duplicateSource, attempt: {} };
  });
  // `about` is the version id, or the category code for a new product. `useEditorOpening` asks for
  // and forgets typed content under the same key, so both must keep using `productOf`.
  const [written, setWritten, { isSending: isSaving, send, latest }] = useTyped(PRODUCT, initial, {
    about: productOf(opening),
    isUnsaved: isEdited,
  });
  const { values: draft, duplicateSource, attempt } = written;
  // `completePayload` goes on after an await, when its closure still holds the `written` of the
  // render that was clicked. The ref gives it the baseline of the latest render, which `follow`
  // may have moved meanwhile.
  const opened = useRef(written.opened);
  opened.current = written.opened;
  const copy = useWorkingCopy(written, setWritten, latest);
  const { change } = copy;

  // As an effect event it can be called from the effect below without becoming one of its
  // dependencies.
  const follow = useEffectEvent((version: SupplierProductVersion) =>
    setWritten((latest) => {
      // Both halves are replaced from one result. If only the values moved on, what the upkeep
      // changed would look like something typed here.
      const now = followUpkeep(latest.opened, latest.values, draftFromVersion(version));
      return { ...latest, opened: now.opened, values: now.typed };
    }),
  );
  // The version as last loaded, whereas `opening.version` stays as it was when the editor opened.
  // Undefined for a new product or when the load no longer lists the id.
  const stored = product?.versions.find(({ id }) => id === version?.id);
  // Runs on mount and whenever a load brings another object for this version, even one with equal
  // content.
  useEffect(() => {
    if (stored) follow(stored);
  }, [stored]);

  const titles = categorySectionTitles(draft.categoryCode);
  // Above zero, this disables the save button and makes `completePayload` refuse.
  const timeErrors = sessionErrorCount(draft);

  // Order matters: time errors refuse first, then unfinished parts of the working copy are
  // awaited, and only then is the result laid over what is stored.
  async function completePayload() {
    if (timeErrors > 0) throw new WordedError(`当前有 ${timeErrors} 个班期／场次时间错误，请先修正红色字段。`);
    // Go on with `complete`, not `draft`, which belongs to the render in which saving began.
    const complete = await copy.whenComplete();
    // A new product has no stored version to merge with, so its payload is built directly.
    if (!version) return buildVersionPayload(complete);
    // `sent` is still the payload of the previous attempt here. With it `payloadOverStored` can
    // tell this form's own unanswered save from a change made elsewhere.
    const typed = { opened: opened.current, typed: complete, sent: attempt.sent };
    // Written into the shared object, not through `setWritten`: copies made by spreading keep the
    // same `attempt`, and no render is needed. If the merge rejects, the earlier `sent` stays in
    // place.
    attempt.sent = await payloadOverStored(version, typed);
    return attempt.sent;
  }

  // False as long as no payload has been recorded in `attempt`, whatever the version contains.
  const isSaved = (version: SupplierProductVersion) => attempt.sent !== undefined && isSavedAs(attempt.sent, version);

  const save = () => send(() => workflow.saveVersionDraft(opening, { attempt, completePayload, isSaved, isSavedAs }));

  // An unedited draft goes without a question, since `||` skips the dialog. A refused confirmation
  // leaves everything as it is.
  function discard() {
    if (!isEdited(written) || browserFeedback.confirm(DISCARD_QUESTION)) onDiscard();
  }

  // The fieldset is disabled during a save, so its fields can't be typed in while the payload is
  // on its way. Sessions appear only if the draft has some, delivery only for goods.
  return (
    <ConsoleSection
      title={`${categoryLabel(draft.categoryCode)} · ${version ? '编辑产品草稿' : '新建产品'}`}
      subtitle="先保存草稿，再从产品列表预览消费者页面；确认效果后提交。默认提交产品前须上传并提交适用资质，只有系统识别的公测受邀主体可在明确期限内后置。"
    >
      <fieldset ref={copy.form} className="product-editor" disabled={isSaving}>
        {duplicateSource && (
          <ConsoleNotice tone="blue">
            {`这是从“${duplicateSource.title || '已发布产品'}”复制的独立新产品草稿。原产品继续销售；请先修改产品名称，并逐项核对班期、预约截止、名额、价格和图片授权。提交时仍执行相同的资质、协议与收款能力门禁。`}
          </ConsoleNotice>
        )}
        {product && <ReviewNote text={reviewNoteOf(product)} />}
        <p className="workspace-box">
          页面结构、字体和信息顺序由平台统一控制。请上传对应素材位的常规图片，不上传整页长图，也不要用图片替代行程、价格、规则等产品事实。带{' '}
          <Star /> 的字段为提交审核必填；草稿阶段可以稍后补充。
        </p>
        <FieldGrid>
          <TextField label="产品名称" required value={draft.title} onChange={(title) => change(() => ({ title }))} />
          <TextField
            label="产品副标题"
            placeholder="用一句话说明适合谁、在哪里、是什么"
            value={draft.subtitle}
            onChange={(subtitle) => change(() => ({ subtitle }))}
          />
        </FieldGrid>
        <TerritoryFields {...copy} />
        <Block title="产品事实">
          <CategoryFactsFields {...copy} />
        </Block>
        {draft.sessions.length > 0 && <SessionsBlock {...copy} />}
        <OffersBlock {...copy} />
        <Block title={titles.media}>
          <MediaBlock {...copy} />
        </Block>
        <TextAreaField
          label={titles.narrative}
          rows={5}
          placeholder="写清这项产品从哪里来、由谁提供，以及消费者需要了解的背景。不要替代产品事实。"
          value={draft.story}
          onChange={(story) => change(() => ({ story }))}
        />
        {isGoods(draft) && <DeliveryFields {...copy} />}
        <Block title={titles.policies}>
          <FieldGrid>
            {POLICY_KEYS.map((key) => (
              <TextAreaField
                key={key}
                label={POLICY_LABELS[key]}
                required={requiredPoliciesOf(draft.categoryCode).includes(key)}
                rows={3}
                wide={false}
                value={draft.policies[key]}
                onChange={(text) => change(({ policies }) => ({ policies: { ...policies, [key]: text } }))}
              />
            ))}
          </FieldGrid>
        </Block>
      </fieldset>
      <footer className="product-editor-steps">
        {timeErrors > 0 && (
          <p role="alert">{`当前有 ${timeErrors} 个班期／场次时间错误。请修正红色字段后再保存草稿。`}</p>
        )}
        <ConsoleRow>
          <ConsoleButton tone="gold" solid busy={isSaving} disabled={workflow.busy || timeErrors > 0} onClick={save}>
            {version ? '保存草稿修改' : '保存产品草稿'}
          </ConsoleButton>
          <ConsoleButton onClick={isOver ? discard : onClose}>关闭编辑区</ConsoleButton>
          <ConsoleButton disabled={isSaving} onClick={discard}>
            放弃未保存内容
          </ConsoleButton>
        </ConsoleRow>
      </footer>
    </ConsoleSection>
  );
}
