import { useEffectEvent, useLayoutEffect, useState } from 'react';
import { useLocation, useNavigate } from 'react-router';
import { isRefused } from '#core/api/types.ts';
import { useServerData } from '#core/data/useServerData.ts';
import { useWrite, type WriteOutcome } from '#core/data/useWrite.ts';
import { groupInDoubt, lookAtOrders } from '#core/orders/orderFate.ts';
import { isOrderUndone } from '#core/orders/orderPayment.ts';
import { recordOf } from '#core/serverValues.ts';
import { withOwner } from '#core/session/ownState.ts';
import { useEntryChoice } from '#core/useEntryChoice.ts';
import { useIsShown } from '#core/useIsShown.ts';
import type { Order } from '#records/order/order.ts';
import { loadOrders, remindShipment } from '#records/order/orderApi.ts';
import { CHECKOUT_PATH, goToPayment, ORDERS_PATH } from '#records/order/paymentHandoff.ts';
import { conversationPath, openThread } from '#social/threads.ts';
import type { OrderCommand, OrderDialogType } from './orderButtons.ts';
import {
  groupCalled,
  newestGroupOf,
  ORDER_FILTERS,
  ORDER_GROUPS,
  type OrderFilter,
  type OrderGroup,
  orderGroupOf,
} from './orderList.ts';

const ACTION_FAILED = '操作失败，请稍后重试';

/** Each opening is an object of its own, by which a late answer knows whether its dialog is still there. */
export interface OrderDialogState {
  type: OrderDialogType;
  /** As it was when the button was pressed. */
  order: Order;
}

interface OrderNotice {
  tone: 'success' | 'error';
  text: string;
  /** While that dialog covers the page, the notice stands in it. */
  from?: OrderDialogState;
}

export interface OrderAction {
  /** "cancel:" with the order's id, and so on: a key that runs refuses a second start. */
  key: string;
  send: () => Promise<{ message: string }>;
  /** Whether its order shows that it was carried out; left out where repeating it does no harm. */
  isDone?: (order: Order) => boolean;
  successText: string;
}

const CARRIED_OUT = { message: '' };

async function findCarriedOut({ isDone }: OrderAction, orderId: string) {
  if (!isDone) return undefined;
  const orders = await loadOrders();
  return orders.some((order) => order.id === orderId && isDone(order)) ? CARRIED_OUT : undefined;
}

const GROUP_IDS = ['', ...ORDER_GROUPS.map(({ id }) => id)] as const;

/** Takes the word of a payment out of the history entry, which would bring it back at every reload. */
const GREETED = { paymentConfirmed: undefined };

/** What an open dialog may do on the page. */
export interface DialogDesk {
  order: Order;
  isCompact: boolean;
  error: string;
  /** The empty text takes the notice away. */
  showError: (text: string) => void;
  runningKeys: ReadonlySet<string>;
  /** Closes the dialog when the action has succeeded and the list was read again. */
  run: (action: OrderAction) => Promise<WriteOutcome<unknown>>;
  close: () => void;
}

export function useMyOrders(isCompact: boolean) {
  const navigate = useNavigate();
  const handed = recordOf(useLocation().state);
  const orders = useServerData([], (signal) => lookAtOrders(loadOrders, signal), { failure: '订单读取失败' });
  const [groupId, chooseGroup] = useEntryChoice('orderGroup', GROUP_IDS, '');
  const [filter, chooseFilter] = useEntryChoice('orderFilter', ORDER_FILTERS, 'ALL');
  /** What the page itself opens, ahead of what its history entry says, until the buyer chooses. */
  const [groupAhead, setGroupAhead] = useState(groupCalled(groupInDoubt()));
  const group = groupAhead ?? groupCalled(groupId) ?? ORDER_GROUPS[0];
  const [notice, setNotice] = useState<OrderNotice | null>(null);
  const [dialog, setDialog] = useState<OrderDialogState | null>(null);

  /** After the loads that the page or the buyer asked for, not after those of an action. */
  function greetPayment(list: Order[] | undefined) {
    if (!list || !handed.paymentConfirmed) return;
    const paid = list.find(({ id }) => id === handed.orderId);
    // It may have been refunded by the time that the list is read.
    if (paid && isOrderUndone(paid)) return;
    setGroupAhead(undefined);
    void chooseGroup(paid ? orderGroupOf(paid).id : group.id, {
      ...GREETED,
      orderFilter: paid && paid.status !== 'TO_SHIP' ? 'ALL' : 'TO_SHIP',
    });
    setNotice({ tone: 'success', text: '已付款，订单已进入待履约。您可以在对应分类中查看服务或配送进度。' });
  }
  const greetFirstList = useEffectEvent(() => {
    if (groupAhead) void chooseGroup(groupAhead.id);
    else if (!groupId) setGroupAhead(newestGroupOf(orders.data ?? []));
    greetPayment(orders.data);
  });
  const isReady = orders.status === 'ready';
  useLayoutEffect(() => {
    if (isReady) greetFirstList();
  }, [isReady]);

  async function refresh() {
    const list = await orders.reload();
    if (list) setNotice((shown) => (shown === notice ? null : shown));
    greetPayment(list);
  }

  const isShown = useIsShown();
  const actions = useWrite(
    (action: OrderAction, _orderId: string) => {
      setNotice(null);
      return action.send();
    },
    {
      findOut: findCarriedOut,
      subject: (_, orderId) => orders.data?.find(({ id }) => id === orderId)?.title ?? '',
      key: ({ key }) => key,
      failure: ACTION_FAILED,
      onSuccess({ message }, { successText }) {
        setNotice({ tone: 'success', text: message || successText });
        // Read for a page that was left, an order in doubt would count as seen.
        return isShown.current && orders.reload();
      },
    },
  );

  const close = (closed: OrderDialogState | undefined) => setDialog((open) => (open === closed ? null : open));

  async function runOrderAction(action: OrderAction, orderId: string, from?: OrderDialogState) {
    const outcome = await actions.submit(action, orderId);
    const { status, failure } = outcome;
    if (failure) setNotice({ tone: 'error', text: failure.message, from });
    // The order isn't, or may not be any more, what its card shows.
    if (failure && (failure.isInDoubt || isRefused(failure.error))) void orders.reload();
    if (status === 'done') close(from);
    return outcome;
  }

  const support = useWrite(() => openThread('platform'), {
    failure: ACTION_FAILED,
    onSuccess: (threadId) => isShown.current && navigate(conversationPath(threadId)),
    isSilent: true,
  });

  async function openPlatformSupport() {
    setNotice(null);
    const { failure } = await support.submit();
    if (failure) setNotice({ tone: 'error', text: failure.message });
  }

  function press(command: OrderCommand, order: Order) {
    const { id, raw } = order;
    if (command === 'CHECK_OUT') {
      navigate(CHECKOUT_PATH, { state: withOwner({ cartItems: [raw], returnTo: ORDERS_PATH }) });
    } else if (command === 'PAY') {
      goToPayment(navigate, { orderId: id, order: raw, paymentOrder: raw.payment, returnPath: ORDERS_PATH });
    } else if (command === 'SUPPORT') {
      void openPlatformSupport();
    } else if (command === 'REMIND') {
      void runOrderAction({ key: `remind:${id}`, send: () => remindShipment(id), successText: '已提醒供应方' }, id);
    } else {
      setDialog({ type: command, order });
    }
  }

  const isNoticeInDialog = dialog !== null && notice?.from === dialog;
  const desk: DialogDesk | null = dialog && {
    order: dialog.order,
    isCompact,
    error: isNoticeInDialog ? notice.text : '',
    showError: (text) => setNotice(text ? { tone: 'error', text, from: dialog } : null),
    runningKeys: actions.busyKeys,
    run: (action) => runOrderAction(action, dialog.order.id, dialog),
    close() {
      if (isNoticeInDialog) setNotice(null);
      close(dialog);
    },
  };

  return {
    orders,
    isLoading: orders.status === 'loading' || (orders.status === 'ready' && orders.isReloading),
    refresh,
    group,
    chooseGroup(id: OrderGroup['id']) {
      setGroupAhead(undefined);
      void chooseGroup(id, { ...GREETED, orderFilter: undefined });
    },
    filter,
    chooseFilter(wanted: OrderFilter) {
      setGroupAhead(undefined);
      void chooseFilter(wanted, { ...GREETED, orderGroup: group.id });
    },
    notice: isNoticeInDialog ? null : notice,
    openPlatformSupport,
    isOpeningSupport: support.isPending,
    press,
    isRunning: (command: OrderCommand, { id }: Order) =>
      command === 'SUPPORT' ? support.isPending : command === 'REMIND' && actions.busyKeys.has(`remind:${id}`),
    dialogType: dialog?.type,
    desk,
  };
}
