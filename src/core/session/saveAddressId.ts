import { WordedError } from '#core/WordedError.ts';
import { forgetMadeUpIds, type ShippingAddress } from './addressBook.ts';
import { findAddress } from './findAddress.ts';
import { saveProfile } from './saveProfile.ts';

/** Stores the ids of this device, and gives the one by which the platform knows the address by then. */
export async function saveAddressId(shown: ShippingAddress): Promise<string> {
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
