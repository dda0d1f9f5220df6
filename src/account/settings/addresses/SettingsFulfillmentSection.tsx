/*
 * Shows the address book in two forms, chosen by the settings query: a row with the count while
 * another panel or none is open, and the full manager once the panel is 'address'. The manager
 * draws the cards and, beside them, either a form for the open editor or an idle note. No state is
 * held here: list, draft and busy flags come in through the `book` prop, and presses and
 * keystrokes go back through its methods. A press on a card opens the editor in `book`, which then
 * brings up the form.
 */
import { Plus } from 'lucide-react';
import { focusOnArrival } from '#account/settings/focusOnArrival.ts';
import { Row, Section } from '#account/settings/rows.tsx';
import { useSettingsQuery } from '#account/settings/useSettingsQuery.ts';
import { keepComposingEnter } from '#ui/browser/keepComposingEnter.ts';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';
import { type AddressDraft, type AddressEditor, MOST_ADDRESSES } from './addressChanges.ts';
import type { Addresses } from './useAddresses.ts';
import './addresses.css';

export function SettingsFulfillmentSection({ book }: { book: Addresses }) {
  const words = useI18n().copy.settings;
  const { panel, selectPanel } = useSettingsQuery();
  const { addresses, editor } = book;
  // Pressing the row selects the 'address' panel, and the next render passes this branch and draws
  // the manager in its place.
  if (panel !== 'address') {
    return (
      <Section title={words.fulfillmentSection} hint="管理收货人、联系电话和常用收货地址。">
        <Row
          label={words.addressBookTitle}
          value={`${addresses.length}个地址`}
          onPress={() => selectPanel('address')}
        />
      </Section>
    );
  }
  // The add button is off from 8 addresses on, while editing and deleting stay possible at the
  // limit. The form's key joins the edited id with the count of openings, so opening card 'a'
  // twice gives 'a 1' and then 'a 2'. React then mounts a new form, and focusOnArrival runs again
  // even though the same card was pressed.
  return (
    <Section title={words.addressBookTitle}>
      <div className="address-manager">
        <div className="address-manager-lead">
          <p className="settings-hint">最多保存8个地址，默认地址会在下单时优先显示。</p>
          <button
            type="button"
            className="paper-button"
            disabled={addresses.length >= MOST_ADDRESSES}
            onClick={() => book.openEditor()}
          >
            <Plus size={16} aria-hidden="true" />
            {words.addressAddAction}
          </button>
        </div>
        {addresses.length > 0 ? (
          <AddressCards book={book} />
        ) : (
          <p className="address-manager-note">还没有收货地址，新增一个常用地址吧。</p>
        )}
        {editor ? (
          <AddressForm key={`${editor.edited?.id} ${book.openings}`} book={book} editor={editor} />
        ) : (
          <p className="address-manager-note is-idle">
            选择一个地址进行编辑，
            <br />
            或添加新地址。
          </p>
        )}
      </div>
    </Section>
  );
}

function AddressCards({ book }: { book: Addresses }) {
  const words = useI18n().copy.settings;
  return (
    <ul>
      {book.addresses.map((address) => {
        // Spread into each of the card's buttons, so one pending default change or deletion locks
        // the whole card against a second press. Cards with another id stay usable meanwhile.
        const { id, label, isDefault, recipientName, recipientPhone, shippingAddress } = address;
        const action = { type: 'button', className: 'settings-text-button', disabled: book.isChanging(id) } as const;
        // While no editor is open, or a new address is being typed, the compared id is undefined
        // and no card is marked as edited.
        return (
          <li key={id} className={id === book.editor?.edited?.id ? 'address-card is-edited' : 'address-card'}>
            <h3>
              {label || words.shippingAddressLabel} {isDefault && <small>{words.addressDefaultBadge}</small>}
            </h3>
            <p className="settings-hint">
              {recipientName} {recipientPhone}
            </p>
            <p>{shippingAddress}</p>
            <div>
              {!isDefault && (
                <button {...action} onClick={() => book.setDefaultAddress(address)}>
                  {words.addressSetDefaultAction}
                </button>
              )}
              <button {...action} onClick={() => book.openEditor(address)}>
                {words.addressEditAction}
              </button>
              <button {...action} onClick={() => book.deleteAddress(address)}>
                {words.addressDeleteAction}
              </button>
            </div>
          </li>
        );
      })}
    </ul>
  );
}

/**
 * The parent renders this only while an editor is open, so `editor` can't be null here. `edited`
 * inside it can be, and that decides between the title for creating and the one for editing.
 */
function AddressForm({ book, editor }: { book: Addresses; editor: AddressEditor }) {
  const words = useI18n().copy.settings;
  const title = editor.edited ? words.addressEditTitle : words.addressCreateTitle;
  // Gives an input its value, its lock and its change handler from the one draft, so the inputs
  // keep no state of their own. During a save they turn read-only, and the text shown stays the
  // text that was sent.
  const field = (name: keyof AddressDraft) => ({
    value: editor.draft[name],
    readOnly: book.isSaving,
    // Passes on only the field that was typed in, such as { label: '家' }. changeDraft merges it
    // into the draft, so the other three fields keep their values.
    onChange: (event: { target: { value: string } }) => book.changeDraft({ [name]: event.target.value }),
  });
  return (
    <form
      ref={focusOnArrival}
      className="address-form"
      tabIndex={-1}
      aria-label={title}
      onKeyDown={keepComposingEnter}
      onSubmit={(event) => {
        // Without this the browser would submit the form itself and load the page anew.
        event.preventDefault();
        void book.saveAddressDraft();
      }}
    >
      <h3 className="paper-heading">{title}</h3>
      <label className="paper-field">
        {words.addressLabelInput}
        <input {...field('label')} placeholder={words.addressLabelPlaceholder} />
      </label>
      <label className="paper-field">
        {words.addressRecipientNameLabel}
        <input {...field('recipientName')} placeholder={words.addressRecipientNamePlaceholder} autoComplete="name" />
      </label>
      <label className="paper-field">
        {words.addressRecipientPhoneLabel}
        <input
          {...field('recipientPhone')}
          type="tel"
          placeholder={words.addressRecipientPhonePlaceholder}
          autoComplete="tel"
        />
      </label>
      <label className="paper-field">
        详细地址
        <textarea
          {...field('shippingAddress')}
          rows={4}
          placeholder={words.addressDetailPlaceholder}
          aria-describedby="address-form-province"
          autoComplete="street-address"
        />
      </label>
      <p id="address-form-province" className="settings-hint">
        请从省、自治区或直辖市写起，如“浙江省杭州市西湖区”。
      </p>
      <div className="settings-buttons">
        <button type="submit" className="paper-button is-primary" disabled={book.isSaving}>
          {book.isSaving ? '保存中…' : words.addressSaveAction}
        </button>
        <button type="button" className="paper-button" onClick={book.resetAddressEditor}>
          {words.cancelLabel}
        </button>
      </div>
    </form>
  );
}
