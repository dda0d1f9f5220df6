/*
 * Reminds payees of unfinished signing, verification and settlement details. usePayeePrompt is
 * called once, at the top, and its result goes down to the parts, so they share one state and act
 * through the same functions. Urgent reminders take over with a dialog of their own; otherwise a
 * strip and the dialog of tasks may appear together.
 */
import { Link } from 'react-router';
import { ReminderDialog } from '#applications/ReminderDialog.tsx';
import { formatClockTime, isMerchantAuthentication, type PayeeReminder } from '#core/suppliers/payeeReminders.ts';
import { GUEST_FEED_PATH } from '#platform/surface.ts';
import { PageNotice } from '#ui/page/PageNotice.tsx';
import { TopStrip } from '#ui/page/TopStrip.tsx';
import { type PayeePrompt, type PayeeVisit, usePayeePrompt } from './usePayeePrompt.ts';

export function PayeeReminders(visit: PayeeVisit) {
  const prompt = usePayeePrompt(visit);
  const { openUrgent, tasks } = prompt;
  // While an urgent reminder is open, neither the strip nor the tasks are rendered, so two dialogs
  // never compete here. They get their turn when the list of urgent ones is empty.
  if (openUrgent[0]) return <UrgentDialog prompt={prompt} first={openUrgent[0]} />;
  return (
    <>
      <ReminderStrip prompt={prompt} />
      {tasks.length > 0 && <TaskDialog prompt={prompt} />}
    </>
  );
}

/** What can only be done at the provider, or by others, or couldn't be read. */
function ReminderStrip({ prompt }: { prompt: PayeePrompt }) {
  // At most one strip shows. A banner comes before a failed read, and that before details under
  // review; of the three, the last alone can be closed.
  const { banner, underReview, tasks } = prompt;
  if (banner) {
    return (
      <TopStrip label="易宝待办" action="立即办理" onAct={() => prompt.act(banner)}>
        {banner.kind === 'YEEPAY_SIGNATURE' ? '易宝签约仍待本人完成' : '易宝本人核验仍待完成'}
      </TopStrip>
    );
  }
  // The dialog of the tasks tells it, too.
  if (prompt.isErrorPressing && tasks.length === 0) {
    // With tasks present this is skipped, since their dialog has the error and its own button to
    // read again.
    return (
      <TopStrip label="收款与结算资料" action="重新读取" onAct={prompt.readAgain}>
        结算资料状态读取失败
      </TopStrip>
    );
  }
  if (!underReview) return null;
  return (
    <TopStrip
      label="收款与结算资料"
      action={underReview.action}
      onAct={() => prompt.act(underReview)}
      onClose={() => prompt.putOff(underReview)}
    >
      {underReview.category === 'SUPPLIER' ? '供应商入网资料审核中' : '个人收款资料审核中'}
    </TopStrip>
  );
}

/**
 * Picks the words for the whole dialog, although it may list several reminders. The first one
 * decides, except that the channel authentication text needs all of them to agree.
 */
function urgentWords(first: PayeeReminder, open: readonly PayeeReminder[]): [title: string, text: string] {
  const name = first.operatingEntityName || '当前经营主体';
  // The list has at least one entry, as the dialog opens with its first, so this can't be true of
  // an empty list. With a merchant authentication followed by a signature it is false, and the
  // title becomes 易宝本人核验待完成 after the first.
  if (open.every(({ kind, actionKey }) => kind === 'YEEPAY_AUTHENTICITY' && isMerchantAuthentication(actionKey))) {
    return [
      '支付渠道商家认证待本人完成',
      `平台已使用${name}原来提交并审核通过的资料，分别发起支付宝与微信支付商家认证。请逐项办理，不需要重新填写入网资料。`,
    ];
  }
  const isSignature = first.kind === 'YEEPAY_SIGNATURE';
  // A supplementary agreement shares its kind with the ordinary signature, so the prefix of the
  // action key is what tells them apart.
  if (isSignature && first.actionKey.startsWith('WEB_PRODUCT_SIGNATURE:')) {
    return [
      '网页收款服务协议待本人签署',
      `平台已为${name}申请补开网页收款功能，现在需要本人到易宝官方页面签署补充协议。`,
    ];
  }
  return [isSignature ? '易宝电子签约待完成' : '易宝本人核验待完成', `${name}的易宝入网已进入需要本人办理的阶段。`];
}

/** What can only be done on the provider's own pages. */
function UrgentDialog({ prompt, first }: { prompt: PayeePrompt; first: PayeeReminder }) {
  const [title, text] = urgentWords(first, prompt.openUrgent);
  return (
    <ReminderDialog
      layer="urgentTasks"
      title={title}
      buttons={
        <button type="button" className="paper-button" onClick={prompt.putOffUrgent}>
          稍候再办
        </button>
      }
    >
      <p>{text}</p>
      {prompt.openUrgent.map((reminder) => (
        <ProviderActionCard key={reminder.actionKey} prompt={prompt} reminder={reminder} />
      ))}
      <p>只会打开支付机构的官方安全页面。平台不会代办，也不会索取短信验证码、银行卡密码或网银 UKey。</p>
      <small>选择“稍候再办”后，登录时不再弹出本次待办。需要继续办理时，请到“系统消息”查找对应渠道的官方链接。</small>
    </ReminderDialog>
  );
}

function ProviderActionCard({ prompt, reminder }: { prompt: PayeePrompt; reminder: PayeeReminder }) {
  // Belongs to the prompt and not to one reminder, so the cards that have been opened show the
  // same state and time of the last check.
  const { status, syncedAt } = prompt.sync;
  // Decides whether the card shows the progress of the check and offers to open the page again.
  // Before that, the button has the reminder's own wording.
  const isOpened = prompt.openedKeys.includes(reminder.actionKey);
  return (
    <article className="reminder-card">
      <h3>{reminder.title}</h3>
      <p>
        {reminder.merchantActionDetail || reminder.detail}
        {' 进入官方页面后请按提示完成。返回本页后，平台会立即核对并每30秒自动更新。'}
      </p>
      {isOpened && (
        <div role="status">
          <strong>{status === 'checking' ? '正在向支付机构核对…' : '已打开官方页面，等待支付机构确认'}</strong>
          <p>
            {status === 'failed'
              ? '暂时没有取得最新结果，平台会自动重试；不要重复申请。'
              : `完成后返回本页即可，无需联系平台${syncedAt ? `。最近核对：${formatClockTime(syncedAt)}` : ''}。`}
          </p>
        </div>
      )}
      <button
        type="button"
        className="paper-button is-primary"
        onClick={() => prompt.act(reminder, { isStored: false })}
      >
        {isOpened ? '再次打开官方页面' : reminder.action}
      </button>
    </article>
  );
}

function TaskDialog({ prompt }: { prompt: PayeePrompt }) {
  // Where putting off isn't allowed, the dialog offers links that lead away in place of a dismiss
  // button, so the user still isn't trapped in it.
  const buttons = prompt.mayPutOffTasks ? (
    <button type="button" className="paper-button" data-native-dismiss onClick={prompt.putOffTasks}>
      稍后处理，普通浏览不再提醒
    </button>
  ) : (
    <>
      <Link className="paper-button" to={GUEST_FEED_PATH}>
        返回普通浏览
      </Link>
      <Link className="paper-button" to="/guest/settings">
        设置或退出
      </Link>
    </>
  );
  // Tasks stay listed after a failed read, with the error above them, so known work can go on.
  // Each card acts on its own task, and the arrow function keeps the click event out of readAgain.
  return (
    <ReminderDialog layer="payeeTasks" title="收款与结算资料待补齐" buttons={buttons}>
      <p>
        系统按您的身份分别列出任务。每张卡可以单独填写、单独完成；一类资料未完成，不影响另一类已经具备的收款或结算能力。
      </p>
      <PageNotice
        action={
          <button type="button" onClick={() => prompt.readAgain()}>
            重新读取
          </button>
        }
      >
        {prompt.error}
      </PageNotice>
      {prompt.tasks.map((task) => (
        <article key={task.actionKey} className="reminder-card">
          <h3>{task.title}</h3>
          <p>{task.detail}</p>
          {task.items.length > 0 && (
            <ul>
              {task.items.map((item) => (
                <li key={item}>{item}</li>
              ))}
            </ul>
          )}
          <button type="button" className="paper-button is-primary" onClick={() => prompt.act(task)}>
            {task.action}
          </button>
        </article>
      ))}
      <small>
        易宝支付是Quenlo合作的第三方持牌支付／资金清分机构，负责执行收款、分账或付款。资料和协议必须由本人提交；平台不会代签，也不会索取短信验证码、银行卡密码或网银
        UKey。
      </small>
    </ReminderDialog>
  );
}
