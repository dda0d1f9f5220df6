/*
 * Keeps, for each client surface, whether it takes orders or only consultations, and checks the
 * surface that a request names.
 */
import { invalid } from '../../replies.ts';
import { part, type World } from '../../world.ts';

export type Surface = 'WEB' | 'IOS' | 'ANDROID';

/** Headquarters' switch for each surface: orders, or consultations only. */
export const commerceModesOf = part(
  (): Record<Surface, 'TRANSACTION' | 'CONSULTATION'> => ({
    WEB: 'TRANSACTION',
    IOS: 'TRANSACTION',
    ANDROID: 'TRANSACTION',
  }),
);

export const takesOrders = (world: World, surface: Surface) => commerceModesOf(world)[surface] === 'TRANSACTION';

/**
 * Only a surface that was left out counts as WEB; null or an unknown text is refused.
 */
export function requireSurface(sent: unknown = 'WEB'): Surface {
  if (sent !== 'WEB' && sent !== 'IOS' && sent !== 'ANDROID') throw invalid('surface', '客户端类型不正确');
  return sent;
}
