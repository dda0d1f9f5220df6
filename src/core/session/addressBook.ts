import { isRecord, listOf, recordOf, type ServerRecord } from '#core/serverValues.ts';

export interface ShippingAddress {
  id: string;
  label: string;
  recipientName: string;
  recipientPhone: string | null;
  /** The address text. */
  shippingAddress: string;
}

export interface BookAddress extends ShippingAddress {
  isDefault: boolean;
}

export interface AddressBook {
  addresses: BookAddress[];
  defaultShippingAddressId: string | null;
  defaultAddress: BookAddress | null;
}

/** The user whose address book it is: fills in what an entry leaves out. */
type AddressOwner = ServerRecord | null | undefined;

const DEFAULT_LABEL = '默认收货地址';

const trimmedText = (value: unknown) => (typeof value === 'string' ? value.trim() : '');

/** Old and new names of one thing: the first that is filled in decides, also when it holds no text. */
const firstFilled = (...values: unknown[]) => trimmedText(values.find(Boolean));

const recipientName = (user: ServerRecord) => trimmedText(user.realName) || trimmedText(user.nickname) || '旅人';
const recipientPhone = (user: ServerRecord) => trimmedText(user.phone) || trimmedText(user.email) || null;

export function newAddressId(): string {
  const random = Array.from({ length: 6 }, () => Math.floor(Math.random() * 36).toString(36)).join('');
  return `addr_${Date.now().toString(36)}_${random}`;
}

const madeUpIds = new Set<string>();

function makeUpId(id = newAddressId()): string {
  madeUpIds.add(id);
  return id;
}

/** The platform keeps this address without an id, and can't find it by the one that it has here. */
export const isIdMadeUp = (id: string): boolean => madeUpIds.has(id);

/** Once they were saved, they are the platform's own. */
export function forgetMadeUpIds(stored: readonly string[]): void {
  for (const id of stored) madeUpIds.delete(id);
}

export function normalizeShippingAddress(
  entry: unknown,
  owner: AddressOwner,
  position: number,
): ShippingAddress | null {
  const address = isRecord(entry) ? entry : { shippingAddress: entry };
  const user = recordOf(owner);
  const shippingAddress = firstFilled(address.shippingAddress, address.detail, address.address);
  if (!shippingAddress) return null;
  return {
    id: trimmedText(address.id) || makeUpId(),
    label: firstFilled(address.label, address.tag) || (position === 0 ? DEFAULT_LABEL : `收货地址 ${position + 1}`),
    recipientName: firstFilled(address.recipientName, address.name) || recipientName(user),
    recipientPhone: firstFilled(address.recipientPhone, address.phone) || recipientPhone(user),
    shippingAddress,
  };
}

export function normalizeShippingAddresses(entries: unknown, owner: AddressOwner): ShippingAddress[] {
  const addresses = new Map<string, ShippingAddress>();
  listOf(entries).forEach((entry, position) => {
    const address = normalizeShippingAddress(entry, owner, position);
    if (address && !addresses.has(address.id)) addresses.set(address.id, address);
  });
  return addresses.size > 0 ? [...addresses.values()] : singleAddressOf(recordOf(owner));
}

/** Users of the time before the address book have one address, on the user itself. */
function singleAddressOf(user: ServerRecord): ShippingAddress[] {
  const shippingAddress = trimmedText(user.shippingAddress);
  if (!shippingAddress) return [];
  return [
    {
      id: trimmedText(user.defaultShippingAddressId) || makeUpId('legacy-default'),
      label: DEFAULT_LABEL,
      recipientName: recipientName(user),
      recipientPhone: recipientPhone(user),
      shippingAddress,
    },
  ];
}

export function buildAddressBook(entries: unknown, preferredId: unknown, owner: AddressOwner): AddressBook {
  const addresses = normalizeShippingAddresses(entries, owner);
  const wishedId = trimmedText(preferredId) || trimmedText(recordOf(owner).defaultShippingAddressId);
  const chosen = addresses.find(({ id }) => id === wishedId) ?? addresses[0];
  return {
    addresses: addresses.map((address) => ({ ...address, isDefault: address === chosen })),
    defaultShippingAddressId: chosen?.id ?? null,
    defaultAddress: chosen ? { ...chosen, isDefault: true } : null,
  };
}
