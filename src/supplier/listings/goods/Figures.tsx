/** A row of values that follow from the form. */
export function Figures({ figures }: { figures: [label: string, value: string][] }) {
  return (
    <dl className="listing-figures">
      {figures.map(([label, value]) => (
        <div key={label}>
          <dt>{label}</dt>
          <dd>{value}</dd>
        </div>
      ))}
    </dl>
  );
}
