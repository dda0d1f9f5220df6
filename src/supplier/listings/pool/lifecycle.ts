/*
 * Offers the lifecycle steps a supplier may take on a stored listing. Each row of a fixed table
 * pairs a status rule with an action built by stepAction: confirm, ask for a note, send the step
 * with that note. The row's isDone recognises, on a listing as loaded, that the step has taken
 * effect. lifecycleStepsOf narrows the table to what one listing allows now.
 */
import {
  type LifecycleStep,
  type ListingProduct,
  loadListingProducts,
  sendLifecycleStep,
} from '#supplier/listings/listingProduct.ts';
import { browserFeedback } from '#ui/browser/browserFeedback.ts';
import { action } from '#ui/console/actions.tsx';
import { ifNow } from '#ui/console/findOut.ts';

interface Step {
  question: (name: string) => string;
  prompt: [question: string, preset: string];
  success: string;
  failure: string;
  isDone: (listing: ListingProduct) => boolean;
}

const stepAction = (step: LifecycleStep, { question, prompt, success, failure, isDone }: Step) =>
  action({
    // A declined confirmation gives null and the note is not asked for. A listing without a name
    // is called 该商品 in the question.
    ask: ({ name }: ListingProduct) =>
      browserFeedback.confirm(question(name || '该商品')) ? browserFeedback.prompt(...prompt) : null,
    send: ({ id }: ListingProduct, note: string) => sendLifecycleStep(id, step, note),
    success,
    failure,
    findOut: ifNow(loadListingProducts, isDone),
  });

const LIFECYCLE = [
  {
    label: '撤回审核',
    isOffered: (status: string) => status === 'PENDING_REVIEW',
    action: stepAction('withdraw-review', {
      question: (name) => `确认撤回「${name}」的平台审核吗？撤回后会回到草稿，可继续补充资料。`,
      prompt: ['请输入撤回原因', '供应方撤回本次审核，继续补充资料。'],
      success: '商品审核已撤回',
      failure: '撤回商品审核失败',
      // Gets the listing itself, so it has to upper-case the status, unlike isOffered, which
      // receives it already upper-cased.
      isDone: ({ status }) => status.toUpperCase() === 'DRAFT',
    }),
  },
  {
    label: '停售下架',
    takesOff: true,
    isOffered: (status: string) => status === 'ACTIVE',
    action: stepAction('deactivate', {
      question: (name) => `确认停售并下架「${name}」吗？下架后会保留审核、订单和分发留档，并暂停地域自动挂载授权。`,
      prompt: ['请输入下架备注', '供应方主动停售，商品下架留档。'],
      success: '商品已下架',
      failure: '下架商品失败',
      isDone: ({ status }) => status.toUpperCase() === 'INACTIVE',
    }),
  },
  {
    label: '申请归档',
    takesOff: true,
    tone: 'red' as const,
    // Names the two exclusions, so a draft, a rejected, an active or a delisted listing can all be
    // archived.
    isOffered: (status: string) => status !== 'PENDING_REVIEW' && status !== 'ARCHIVED',
    action: stepAction('archive-request', {
      question: (name) =>
        `确认申请归档「${name}」吗？提交后商品会先下架，不再前台展示；平台核对无订单、工单等硬关联后才会批准归档。`,
      prompt: ['请输入归档原因', '供应方申请归档该商品，不再前台售卖。'],
      success: '商品归档申请已提交，等待平台审核',
      failure: '提交商品归档申请失败',
      isDone: ({ review }) => review.isArchivePending,
    }),
  },
];

/**
 * With an archive request pending, both takesOff steps disappear, so an ACTIVE listing is left
 * with none, while a PENDING_REVIEW one can still be withdrawn. A stay gets no steps whatever its
 * status.
 */
export const lifecycleStepsOf = ({ isStay, status, review }: ListingProduct) =>
  LIFECYCLE.filter(
    ({ isOffered, takesOff }) => !isStay && isOffered(status.toUpperCase()) && !(takesOff && review.isArchivePending),
  );
