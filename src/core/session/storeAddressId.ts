import { WordedError } from '#core/WordedError.ts';
import { isIdMadeUp } from './addressBook.ts';
import { wordsOf } from './findAddress.ts';
import { refreshUser } from './refreshUser.ts';
import { useAuthStore } from './sessionStore.ts';

const addressOf = (id: string | null) =>
  useAuthStore.getState().user?.shippingAddresses.find((address) => address.id === id);

/**
 * The id by which an order may name an address, while it still stands for what is shown: another device may have written
 * another address under it. The platform may keep it without an id, and would refuse that order.
 */
export async function storeAddressId(id: string | null): Promise<string | null> {
  const shown = addressOf(id);
  if (!shown) return id;
  if (!isIdMadeUp(shown.id)) {
    await refreshUser();
    const stored = addressOf(id);
    if (stored && wordsOf(stored) !== wordsOf(shown)) {
      throw new WordedError('收货地址刚刚在别处改过，请核对后再提交。');
    }
    return id;
  }
  // Hardly anybody has such an address.
  const { saveAddressId } = await import('./saveAddressId.ts').catch(() => {
    throw new WordedError('收货地址保存失败');
  });
  return saveAddressId(shown);
}
