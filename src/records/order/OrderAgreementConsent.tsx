/*
 * Shows the consent to the order contract in one of three states: a waiting line, nothing at all,
 * or a checkbox with a button that opens the text. Whether it is accepted lives in the controller,
 * so the form around it can read the same value; only whether the dialog is open is kept here.
 */
import { FileText } from 'lucide-react';
import { useState } from 'react';
import { lazyOverlay } from '#core/lazyScreen.tsx';
import '#ui/page/paper.css';
import { ORDER_CONTRACT_TITLE, type OrderAgreementController } from './useOrderAgreementConsent.ts';
import './orderAgreementConsent.css';

// Drawn closed, and so on its way before anybody asks for it.
const AgreementDialog = lazyOverlay(() => import('#ui/dialogs/AgreementDialog.tsx'), 'AgreementDialog');

/** The checkbox of the order contract. Inside a sheet, the contract opens inside it too. */
export function OrderAgreementConsent({ controller }: { controller: OrderAgreementController }) {
  const { loading, required, agreement, error, retry, accepted, setAccepted } = controller;
  // Stands before the early returns, because React needs the same hooks on every render.
  const [isReading, setReading] = useState(false);
  if (loading) {
    return (
      <p className="order-consent-wait" role="status">
        正在读取当前正式版本…
      </p>
    );
  }
  // Comes after the check for loading, so the waiting line shows whatever `required` holds until
  // then.
  if (!required) return null;

  // Without an agreement both the checkbox and the button are disabled, so nobody accepts a text
  // that can't be opened.
  return (
    <div className="order-consent">
      <label>
        <input
          type="checkbox"
          aria-label={`我已阅读并同意${ORDER_CONTRACT_TITLE}`}
          checked={accepted}
          disabled={!agreement}
          onChange={(event) => setAccepted(event.target.checked)}
        />
        我已阅读并同意
      </label>
      <button type="button" disabled={!agreement} onClick={() => setReading(true)}>
        <FileText size={16} strokeWidth={1.6} aria-hidden="true" />
        {ORDER_CONTRACT_TITLE}
      </button>
      {error && (
        <p role="alert">
          {error}
          <button type="button" onClick={retry}>
            重新读取
          </button>
        </p>
      )}
      <AgreementDialog
        open={isReading}
        agreement={agreement}
        eyebrow="消费者订单合同"
        onClose={() => setReading(false)}
      />
    </div>
  );
}
