import { WordedError } from '#core/WordedError.ts';
import { isIdMadeUp } from './addressBook.ts';
import { useAuthStore } from './sessionStore.ts';

/** The id by which an order may name an address. The platform may keep it without one, and would refuse that order. */
export async function storeAddressId(id: string | null): Promise<string | null> {
  const shown = useAuthStore.getState().user?.shippingAddresses.find((address) => address.id === id);
  if (!shown || !isIdMadeUp(shown.id)) return id;
  // Hardly anybody has such an address.
  const { saveAddressId } = await import('./saveAddressId.ts').catch(() => {
    throw new WordedError('收货地址保存失败');
  });
  return saveAddressId(shown);
}
