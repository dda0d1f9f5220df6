import type { SupplierCapabilityAccess } from '#core/session/operatingSystem.ts';
import { ConsoleSection } from '#ui/console/CommercePrimitives.tsx';
import type { ListingProduct } from './listingProduct.ts';

interface ListingWorkbenchProps {
  isShown: boolean;
  products: ListingProduct[] | undefined;
  territory?: { territoryCode: string; provinceName: string; cityName: string };
  platformFeeRate?: number;
  access: SupplierCapabilityAccess;
  reload: () => Promise<unknown>;
  onAsk: (section: 'products' | 'first') => void;
}

export function ListingWorkbench({ isShown }: ListingWorkbenchProps) {
  return isShown && <ConsoleSection title="商品管理池" />;
}
