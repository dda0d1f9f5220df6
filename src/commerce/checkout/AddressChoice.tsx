/*
 * Shows the recipient and address of the order, lets the buyer choose among stored addresses and
 * points to whatever is still lacking. It keeps no state: the values and callbacks come from
 * useCheckout by way of the checkout page, and a click on a card only calls chooseAddress. A
 * signed-out buyer gets the login notice alone. Otherwise the notices for identity and address
 * appear independently, so both may stand below the card at once.
 */
import { ChevronRight, MapPin } from 'lucide-react';
import type { ReactNode } from 'react';
import { Link } from 'react-router';
import { ADDRESSES_PATH, IDENTITY_PATH } from '#core/navigation.ts';
import { firstCleanText } from '#core/texts.ts';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';
import type { useCheckout } from './useCheckout.ts';

/**
 * Picked from the hook's return type, so a change there shows up here as a type error. The
 * checkout page spreads its whole checkout object into these props.
 */
type AddressChoiceProps = Pick<
  ReturnType<typeof useCheckout>,
  'user' | 'isSignedIn' | 'goToLogin' | 'isVerified' | 'addresses' | 'address' | 'chooseAddress'
>;

/** Who gets the parcel and where, and what the buyer has yet to tell about themselves. */
export function AddressChoice({
  user,
  isSignedIn,
  goToLogin,
  isVerified,
  addresses,
  address,
  chooseAddress,
}: AddressChoiceProps) {
  // Stays above the early return, because React needs the same hooks in each render even when the
  // buyer signs out on the page.
  const copy = useI18n().copy.checkout;
  // True only for an empty list. Having addresses with none chosen is a different state: it asks
  // the buyer to choose and shows no address notice.
  const isMissing = addresses.length === 0;
  // Returning here keeps the identity and address notices away from someone whose session has
  // ended; they could act on neither before signing in.
  if (!isSignedIn) {
    return (
      <Missing title="请先登录" text="登录后继续确认本单。">
        <button type="button" className="paper-button" onClick={goToLogin}>
          登录
        </button>
      </Missing>
    );
  }
  // The cards appear only when there is something to choose. One address that is already chosen
  // gives 1 > 1 and hides them; one address that is not chosen gives 1 > 0 and shows them, as the
  // buyer could not pick it otherwise. An empty list gives 0 > 0, and the notice at the end takes
  // over.
  return (
    <>
      <section className="paper-card checkout-address">
        <div className="checkout-recipient">
          <MapPin size={20} strokeWidth={1.6} aria-hidden="true" />
          <div>
            <h2 className="paper-eyebrow">{copy.addressSectionLabel}</h2>
            {address && <span className="checkout-pill">{address.label}</span>}
            <strong>
              {firstCleanText(address?.recipientName, user?.realName, copy.addressNameFallback)}{' '}
              <span>{firstCleanText(address?.recipientPhone, user?.phone, user?.email, '138****8888')}</span>
            </strong>
            <p>{address?.shippingAddress ?? (isMissing ? copy.addressDetailFallback : '请选择收货地址')}</p>
          </div>
          <Link className="paper-icon-button" to={ADDRESSES_PATH} aria-label="管理收货地址">
            <ChevronRight size={20} strokeWidth={1.6} aria-hidden="true" />
          </Link>
        </div>
        {addresses.length > (address ? 1 : 0) && (
          <div className="checkout-cards" data-field="address">
            <p>{copy.addressSelectHint}</p>
            {addresses.map((card) => (
              <button
                key={card.id}
                type="button"
                className="paper-choice"
                aria-pressed={card.id === address?.id}
                onClick={() => chooseAddress(card)}
              >
                <b>
                  {card.label}
                  {card.isDefault && <span className="checkout-pill">{copy.addressDefaultBadge}</span>}
                  {card.id === address?.id && (
                    <span className="checkout-pill is-chosen">{copy.addressSelectedBadge}</span>
                  )}
                </b>
                <small>
                  {card.recipientName} {card.recipientPhone}
                </small>
                <small>{card.shippingAddress}</small>
              </button>
            ))}
          </div>
        )}
      </section>
      {!isVerified && (
        <Missing title={copy.identityNoticeTitle} text={copy.identityNoticeBody}>
          <Link className="paper-button" to={IDENTITY_PATH}>
            {copy.identityAction}
          </Link>
        </Missing>
      )}
      {isMissing && (
        <Missing title={copy.addressNoticeTitle} text={copy.addressNoticeBody}>
          <Link className="paper-button" to={ADDRESSES_PATH}>
            {copy.addressAction}
          </Link>
        </Missing>
      )}
    </>
  );
}

/**
 * The children are the way out of what the text describes: a button for the login, a link for
 * identity and addresses.
 */
function Missing({ title, text, children }: { title: string; text: string; children: ReactNode }) {
  return (
    <section className="checkout-missing">
      <div>
        <h2>{title}</h2>
        <p>{text}</p>
      </div>
      {children}
    </section>
  );
}
