/*
 * Loads a public show from a creator's profile when a creator id is given, otherwise from the
 * product of that id. Both ways resolve to a loose PerformanceItem, and throw a WordedError if the
 * answer holds no such show.
 */
import { address } from '#core/address.ts';
import { apiClient } from '#core/api/apiClient.ts';
import { firstText, listOf, recordOf, textOf } from '#core/serverValues.ts';
import { WordedError } from '#core/WordedError.ts';
import type { PerformanceItem } from './performance.ts';

export const performanceIdOf = ({ productId, id }: PerformanceItem) => firstText(productId, id);

async function loadFromCreator(id: string, creatorId: string): Promise<PerformanceItem> {
  const { success, data } = await apiClient.get(address`/profiles/${creatorId}`);
  // An unsuccessful answer counts as an empty page and ends in the same error as a show that isn't
  // listed.
  const entries = success ? listOf(recordOf(data).performancePage).map(recordOf) : [];
  const entry = entries.find((candidate) => performanceIdOf(candidate) === id);
  if (!entry) throw new WordedError('这位人物的专题中没有找到该演出');
  return entry;
}

async function loadFromProducts(id: string): Promise<PerformanceItem> {
  const { success, data } = await apiClient.get(address`/products/${id}`);
  const product = recordOf(recordOf(data).product);
  // Both id and kind are checked, so a product of another kind is refused even under the requested
  // id.
  if (success && textOf(product.id) === id && product.productKind === 'PERFORMANCE') {
    return { id, productId: id, product };
  }
  throw new WordedError('未找到这场演出');
}

export const loadPublicPerformance = (id: string, creatorId: string) =>
  creatorId ? loadFromCreator(id, creatorId) : loadFromProducts(id);
