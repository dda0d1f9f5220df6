import { WordedError } from '#core/WordedError.ts';
import { findAddress, forgetMadeUpIds, isIdMadeUp } from './addressBook.ts';
import { saveProfile } from './saveProfile.ts';
import { useAuthStore } from './sessionStore.ts';

/**
 * The id by which an order may name an address. The platform may keep it without one, and would refuse that order, so
 * the ids of this device are stored first.
 */
export async function storeAddressId(id: string | null): Promise<string | null> {
  const shown = useAuthStore.getState().user?.shippingAddresses.find((address) => address.id === id);
  if (!shown || !isIdMadeUp(shown.id)) return id;
  let storedId = shown.id;
  await saveProfile(
    ({ shippingAddresses, defaultShippingAddressId }) => {
      const stored = findAddress(shippingAddresses, shown);
      if (!stored) throw new WordedError('收货地址刚刚在别处改过，请核对后再提交。');
      storedId = stored.id;
      return { shippingAddresses, defaultShippingAddressId };
    },
    { refused: '收货地址保存失败' },
  );
  forgetMadeUpIds([storedId]);
  return storedId;
}
