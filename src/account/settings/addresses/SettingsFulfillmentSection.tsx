import { Plus } from 'lucide-react';
import { focusOnArrival } from '#account/settings/focusOnArrival.ts';
import { Row, Section } from '#account/settings/rows.tsx';
import { useSettingsQuery } from '#account/settings/useSettingsQuery.ts';
import { keepComposingEnter } from '#ui/browser/keepComposingEnter.ts';
import { type AddressDraft, MOST_ADDRESSES } from './addressChanges.ts';
import type { AddressEditor, Addresses } from './useAddresses.ts';
import './addresses.css';

export function SettingsFulfillmentSection({ book }: { book: Addresses }) {
  const { panel, selectPanel } = useSettingsQuery();
  const { addresses, editor } = book;
  if (panel !== 'address') {
    return (
      <Section title="收货与履约" hint="管理收货人、联系电话和常用收货地址。">
        <Row label="地址管理" value={`${addresses.length}个地址`} onPress={() => selectPanel('address')} />
      </Section>
    );
  }
  return (
    <Section title="地址管理">
      <div className="address-manager">
        <div className="address-manager-lead">
          <p className="settings-hint">最多保存8个地址，默认地址会在下单时优先显示。</p>
          <button
            type="button"
            className="paper-button"
            disabled={addresses.length >= MOST_ADDRESSES}
            onClick={book.openAddressCreate}
          >
            <Plus size={16} aria-hidden="true" />
            新增地址
          </button>
        </div>
        {addresses.length > 0 ? (
          <AddressCards book={book} />
        ) : (
          <p className="address-manager-note">还没有收货地址，新增一个常用地址吧。</p>
        )}
        {editor ? (
          <AddressForm key={editor.edited?.id} book={book} editor={editor} />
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
  return (
    <ul>
      {book.addresses.map((address, place) => {
        const { id, label, isDefault, recipientName, recipientPhone, shippingAddress } = address;
        const action = { type: 'button', className: 'settings-text-button', disabled: book.isChanging(id) } as const;
        return (
          <li key={id} className={id === book.editor?.edited?.id ? 'address-card is-edited' : 'address-card'}>
            <h3>
              {label || '收货地址'} {isDefault && <small>默认地址</small>}
            </h3>
            <p className="settings-hint">
              {recipientName} {recipientPhone}
            </p>
            <p>{shippingAddress}</p>
            <div>
              {!isDefault && (
                <button {...action} onClick={() => book.setDefaultAddress(id)}>
                  设为默认
                </button>
              )}
              <button {...action} onClick={() => book.openAddressEdit(address, place)}>
                编辑
              </button>
              <button {...action} onClick={() => book.deleteAddress(address)}>
                删除
              </button>
            </div>
          </li>
        );
      })}
    </ul>
  );
}

function AddressForm({ book, editor }: { book: Addresses; editor: AddressEditor }) {
  const title = editor.edited ? '编辑地址' : '新增地址';
  const field = (name: keyof AddressDraft) => ({
    value: editor.draft[name],
    readOnly: book.isSaving,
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
        event.preventDefault();
        void book.saveAddressDraft();
      }}
    >
      <h3 className="paper-heading">{title}</h3>
      <label className="paper-field">
        地址标签
        <input {...field('label')} placeholder="如：家、公司" />
      </label>
      <label className="paper-field">
        收货人
        <input {...field('recipientName')} placeholder="姓名" autoComplete="name" />
      </label>
      <label className="paper-field">
        联系电话
        <input {...field('recipientPhone')} type="tel" placeholder="手机号" autoComplete="tel" />
      </label>
      <label className="paper-field">
        详细地址
        <textarea
          {...field('shippingAddress')}
          rows={4}
          placeholder="省市区、街道、门牌号"
          aria-describedby="address-form-province"
          autoComplete="street-address"
        />
      </label>
      <p id="address-form-province" className="settings-hint">
        请从省、自治区或直辖市写起，如“浙江省杭州市西湖区”。
      </p>
      <div className="settings-buttons">
        <button type="submit" className="paper-button is-primary" disabled={book.isSaving}>
          {book.isSaving ? '保存中…' : '保存地址'}
        </button>
        <button type="button" className="paper-button" onClick={book.resetAddressEditor}>
          取消
        </button>
      </div>
    </form>
  );
}
