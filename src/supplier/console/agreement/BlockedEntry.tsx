/*
 * Stands in for the business pages while they are closed to the supplier: it shows the reason it
 * is given and a link to the agreement centre. The link is exported for other agreement views,
 * which can point it at one agreement.
 */
import type { ReactNode } from 'react';
import { Link } from 'react-router';
import { ConsoleSection } from '#ui/console/CommercePrimitives.tsx';
import { ConsoleNotice } from '#ui/console/ConsoleNotice.tsx';

/**
 * Already holds a query, and focus is appended as plain text, so a focus must begin with & as in
 * &focusAgreement=A08_SUPPLIER_COOP.
 */
const AGREEMENT_CENTER = '/guest/agreements?scope=supplier-operation';

/** A step in the history, so that "back" leads here again. */
export const AgreementCenterLink = ({ focus = '', children }: { focus?: string; children: ReactNode }) => (
  <Link className="console-button is-solid" data-tone="gold" to={AGREEMENT_CENTER + focus}>
    {children}
  </Link>
);

export function BlockedEntry({ message }: { message: string }) {
  return (
    <ConsoleSection
      title="经营入口拦截"
      subtitle="当前页面只保留协议处理与合作边界说明，不开放商品、物流、售后与结算经营。"
      action={<AgreementCenterLink>打开协议中心</AgreementCenterLink>}
    >
      <ConsoleNotice>
        {message}
        <br />
        协议中心位置：我的 / 协议中心。
      </ConsoleNotice>
    </ConsoleSection>
  );
}
