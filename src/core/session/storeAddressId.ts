import { forgetMadeUpIds, isIdMadeUp } from './addressBook.ts';
import { saveProfile } from './saveProfile.ts';

/** To be awaited before an order names an address: the platform may keep the card without an id, and would refuse it. */
export async function storeAddressId(id: string | null): Promise<void> {
  if (!id || !isIdMadeUp(id)) return;
  let stored: string[] = [];
  await saveProfile(
    ({ shippingAddresses, defaultShippingAddressId }) => {
      stored = shippingAddresses.map((address) => address.id);
      return { shippingAddresses, defaultShippingAddressId };
    },
    { refused: '收货地址保存失败' },
  );
  forgetMadeUpIds(stored);
}
