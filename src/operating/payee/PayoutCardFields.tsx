/*
 * Renders the fields for a person's own debit card, for use inside a form that the parent owns. It
 * keeps no state: values come in as form, and changes go out as functions of the latest form.
 * Published wording replaces the built-in help and consent where there is any.
 */
import { firstText, type ServerRecord } from '#core/serverValues.ts';
import type { PayoutCardForm } from '#records/payee/payoutProfile.ts';
import { type Field, FieldTable } from '#ui/form/FieldTable.tsx';
import { TextField } from '#ui/form/fields.tsx';
import { SITE_OPERATOR_INFO } from '#ui/siteOperator.ts';
import { cleanPayoutCard } from './payoutCard.ts';

/** The wording that headquarters has published, where it could be read. */
export type PayoutTexts = ServerRecord | undefined;

const CERTIFICATE_TYPES = [
  { value: 'IDCARD', label: '中国大陆居民身份证' },
  { value: 'FPRP', label: '外国人永久居留身份证' },
  { value: 'HM_VISITORPASS', label: '港澳居民来往内地通行证' },
];

/**
 * Stands in for the help on the card number when no published text is at hand.
 */
const CARD_HELP =
  '请填写本人常用借记卡。易宝无法自动识别、信用卡或部分特殊银行卡会提示更换；平台不索取银行密码、验证码或网银 UKey。';

const CONSENT = `我已阅读并单独同意 A10-1《自然人收款、付款与涉税信息处理单独授权》，授权${SITE_OPERATOR_INFO.companyName}为月度核算、税务处理及委托易宝付款之目的加密处理本人借记卡号；我确认该卡由本人合法持有，开户名与平台实名认证姓名一致。`;

/**
 * Built on each render because two of its texts depend on what headquarters has published. A
 * missing text falls back by itself, so a published consent can stand beside the built-in help.
 */
const cardFields = (texts: PayoutTexts): Field<PayoutCardForm>[] => [
  { path: 'certificateType', label: '证件类型', kind: 'select', options: CERTIFICATE_TYPES },
  {
    path: 'certificateNo',
    label: '本人证件号码',
    required: true,
    autoComplete: 'off',
    help: '仅用于易宝个人用户申请、付款合规与涉税处理；保存时只在普通页面显示掩码。',
  },
  { path: 'phone', label: '本人手机号', kind: 'tel', required: true },
  {
    path: 'bankCardNo',
    label: '本人借记卡号',
    required: true,
    inputMode: 'numeric',
    autoComplete: 'off',
    wide: true,
    help: firstText(texts?.bankCardHelp) ?? CARD_HELP,
  },
  { path: 'consentAccepted', kind: 'check', label: firstText(texts?.consentText) ?? CONSENT },
];

interface PayoutCardFieldsProps {
  form: PayoutCardForm;
  /**
   * Takes a function instead of a value, so that a change can be applied to the newest form and
   * not to the one last rendered.
   */
  onChange: (change: (form: PayoutCardForm) => PayoutCardForm) => void;
  texts: PayoutTexts;
  /**
   * Shown read-only and kept out of the form, so the user can't change the account name here.
   */
  accountName: string;
  /** Why the last card was refused, often as a sentence of its own. */
  refusal?: string;
}

export function PayoutCardFields({ form, onChange, texts, accountName, refusal }: PayoutCardFieldsProps) {
  // A final full stop is cut from the refusal because the sentence adds its own: with or without
  // one, the notice reads the same. Each change is applied first and the whole form is cleaned
  // after it, so what reaches the parent's state has been through cleanPayoutCard.
  return (
    <>
      {refusal && (
        <p className="paper-notice">{`资料处理提示：${refusal.replace(/。$/, '')}。请只更正下列资料后重新提交。`}</p>
      )}
      <p className="payee-quiet">
        易宝支付是Quenlo合作的第三方持牌支付／资金清分机构。本次资料用于在易宝建立您的个人用户记录，并登记本人借记卡作为税后分润收款账户；您无需另行注册易宝。
      </p>
      <TextField label="收款开户名" value={accountName} readOnly />
      <FieldTable
        fields={cardFields(texts)}
        values={form}
        onChange={(change) => onChange((latest) => cleanPayoutCard(change(latest)))}
      />
    </>
  );
}
