/** What something costs at least. The unit after the figure ("/ 人起") is smaller, and stays whole. */
export function PriceFrom({ text }: { text: string }) {
  const [, figure = text, gap, unit] = /^(.*?\d[\d,.]*)(\s*)(.*)$/.exec(text) ?? [];
  return (
    <strong className="paper-price">
      {figure}
      {gap}
      {unit && <small>{unit}</small>}
    </strong>
  );
}
