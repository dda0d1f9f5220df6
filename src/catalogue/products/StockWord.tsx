/*
 * Shows a SKU's stock as one word, which also serves as the key to its colour.
 */
import { type SaleSku, stockWord } from './model/saleSkus.ts';

const TONES = { 售罄: 'var(--paper-muted)', 少量: 'var(--paper-accent)', 有货: 'var(--paper-signal)' };

export function StockWord({ sku }: { sku: SaleSku }) {
  const word = stockWord(sku);
  return (
    <span className="stock-word" style={{ color: TONES[word] }}>
      {word}
    </span>
  );
}
