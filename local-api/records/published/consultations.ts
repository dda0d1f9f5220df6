import { part, type World } from '../../world.ts';

/** A question about a product, which its supplier answers by telephone. */
export interface Consultation {
  id: string;
  createdAt: string;
  productId: string;
  skuId: string;
  sessionId: string;
  /** A visitor may ask too. */
  askerId?: string;
  contactName: string;
  contactPhone: string;
  message: string;
}

export const consultationsOf = part((): Consultation[] => []);

export function forgetConsultations(world: World, personId: string): void {
  const all = consultationsOf(world);
  all.splice(0, all.length, ...all.filter(({ askerId }) => askerId !== personId));
}
