/*
 * Serves the simple order dialogs, which consist of a text, at most one field and a submit button,
 * from one table. An entry of ACTION_FORMS gives the wording and builds an OrderAction from the
 * order and the typed text. OrderActionForm draws the entry inside OrderForm and on submit hands
 * the action to desk.run by way of typed.send, so that the draft knows of the sending.
 */
import { orderTitle } from '#commerce/orderWords.ts';
import { useTyped } from '#core/session/useTyped.ts';
import { joinTexts } from '#core/texts.ts';
import type { Order } from '#records/order/order.ts';
import { cancelOrder, changeShippingAddress, confirmReceipt, escalateAfterSales } from '#records/order/orderApi.ts';
import { unsentCountOf } from '#records/order/orderKinds.ts';
import { PageNotice } from '#ui/page/PageNotice.tsx';
import { OrderForm } from './OrderDialog.tsx';
import type { DialogDesk, OrderAction } from './useMyOrders.ts';

interface ActionForm {
  title: string;
  notice?: string;
  /** What speaks against it. */
  doubt?: (order: Order) => string | false;
  /** The one text that it asks for. */
  field?: { label: string; rows: number; start: (order: Order) => string; whenBlank: string };
  submitLabel?: string;
  /**
   * Must be free of side effects, because the form calls it on every render; the request belongs
   * inside send.
   */
  action: (order: Order, text: string) => OrderAction;
}

/**
 * With satisfies the entries are checked against ActionForm while the key names stay known, and
 * those names form the type that OrderActionForm accepts.
 */
const ACTION_FORMS = {
  CANCEL: {
    title: '取消待支付订单',
    notice: '取消后，服务器会立即释放本订单占用的库存、房态或班期名额。',
    field: { label: '取消原因', rows: 3, start: () => '暂不购买', whenBlank: '请填写取消原因' },
    action: ({ id }, reason) => ({
      key: `cancel:${id}`,
      send: () => cancelOrder(id, reason),
      // Tells from an order's own data whether the action has taken effect, whoever or whatever
      // brought it about.
      isDone: ({ status }) => status === 'CANCELLED',
      successText: '订单已取消',
    }),
  },
  ADDRESS: {
    title: '修改收货信息',
    field: {
      label: '完整收货人、电话与地址',
      rows: 4,
      // Starts from the recipient as it stands, the three parts joined by spaces, so the buyer can
      // correct one part without typing the rest again.
      start: ({ recipient: { name, phone, shippingAddress } }) => joinTexts([name, phone, shippingAddress], ' '),
      whenBlank: '请完整填写收货人、电话与地址',
    },
    action: ({ id }, shippingAddress) => ({
      key: `address:${id}`,
      send: () => changeShippingAddress(id, { shippingAddress }),
      // Compares with the trimmed text that was sent, so the order must hold exactly that text to
      // count as changed.
      isDone: ({ recipient }) => recipient.shippingAddress === shippingAddress,
      successText: '收货地址已更新',
    }),
  },
  RECEIPT: {
    title: '确认履约完成',
    notice:
      '请确认已经完整收到约定服务或全部包裹。确认后订单进入无争议观察期；观察期内仍可按订单规则申请售后，存在售后时资金不会分账。',
    // Warns without blocking: the submit button stays usable. With 2 unsent pieces the text names
    // 2; with 0 the result is false and no warning text is given.
    doubt(order) {
      const unsent = unsentCountOf(order);
      return unsent > 0 && `商家登记的包裹里还缺 ${unsent} 件。确认后商家无法再登记其余包裹，请收齐后再确认。`;
    },
    submitLabel: '确认已完成',
    action: ({ id }) => ({
      key: `receipt:${id}`,
      send: () => confirmReceipt(id),
      isDone: ({ status }) => status === 'DELIVERED',
      successText: '已确认完成履约',
    }),
  },
  ESCALATE: {
    title: '申请平台介入',
    field: {
      label: '平台介入原因',
      rows: 4,
      start: () => '供应方处理超时或双方对处理方案存在分歧',
      whenBlank: '请说明需要平台介入的原因',
    },
    action({ latestAfterSales }, note) {
      // The request is addressed by the id of the after-sales case, not of the order, and so is
      // the key below.
      const id = latestAfterSales?.id ?? '';
      return {
        key: `escalate:${id}`,
        send: () => escalateAfterSales(id, note),
        isDone: (order) => order.latestAfterSales?.status === 'PENDING_PLATFORM',
        successText: '已申请平台介入',
      };
    },
  },
} satisfies Record<string, ActionForm>;

export function OrderActionForm({ type, desk }: { type: keyof typeof ACTION_FORMS; desk: DialogDesk }) {
  const { order, runningKeys } = desk;
  // Widened to ActionForm so that notice, doubt, field and submitLabel can be read from any entry,
  // also from those that lack them.
  const form: ActionForm = ACTION_FORMS[type];
  const { title, notice, doubt, field, submitLabel = '提交', action: actionOf } = form;
  // The draft is named by dialog type and tied to the order, so a cancel reason and an address for
  // the same order stay apart. A form without a field starts from an empty text.
  const [text, setText, typed] = useTyped(`order ${type}`, field?.start(order) ?? '', {
    about: order.id,
    outlastsReload: true,
  });
  // Built anew on each render, so submit sends the latest text. Its key also decides isBusy: for
  // order 7 a running receipt:7 blocks the cancel form too, as the key ends in :7, while order17's
  // keys do not match thanks to the colon. Escalation ends in a case id, hence the additional
  // exact comparison.
  const action = actionOf(order, text.trim());

  return (
    <OrderForm
      desk={desk}
      title={title}
      typed={typed}
      leaveLabel="返回"
      // An address that was given up would read as the order's own.
      keepsText={type !== 'ADDRESS'}
      submitLabel={submitLabel}
      isBusy={[...runningKeys].some((key) => key === action.key || key.endsWith(`:${order.id}`))}
      onSubmit={() => (field && !text.trim() ? desk.showError(field.whenBlank) : typed.send(() => desk.run(action)))}
    >
      <p className="order-dialog-subject">
        订单：{orderTitle(order)}
        <br />
        订单号：{order.orderNo}
      </p>
      {notice && <p className="paper-notice is-info">{notice}</p>}
      <PageNotice>{doubt?.(order)}</PageNotice>
      {field && (
        <label className="paper-field">
          {field.label}
          <textarea rows={field.rows} value={text} onChange={({ target }) => setText(target.value)} />
        </label>
      )}
    </OrderForm>
  );
}
