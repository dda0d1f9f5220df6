import { Info, MapPin, RotateCcw, Ticket } from 'lucide-react';
import type { ReactNode } from 'react';
import { qualificationLabel } from '#catalogue/published/governance/qualifications.ts';
import type { FactRow } from '#catalogue/published/product/factRows.ts';
import type { NarrativeBlock, ProductOperator, ProductSnapshot } from '#catalogue/published/product/productSnapshot.ts';
import { dotted } from '#core/texts.ts';
import '#ui/page/paper.css';
import './productContent.css';

/** What a `.product-content` is made of, in a preview as on a page. */

const ICON = { size: 16, strokeWidth: 1.6, 'aria-hidden': true } as const;

export function Section({ title, when = true, children }: { title: string; when?: unknown; children: ReactNode }) {
  if (!when) return null;
  return (
    <section className="product-section">
      <h2 className="paper-heading">{title}</h2>
      {children}
    </section>
  );
}

interface CoverProps {
  picture: ReactNode;
  eyebrow?: string;
  title: string;
  subtitle: string;
  price: ReactNode;
}

/** The first words of a product, over its first picture. */
export function Cover({ picture, eyebrow, title, subtitle, price }: CoverProps) {
  return (
    <div className="product-cover">
      {picture}
      <div className="product-cover-words">
        {eyebrow && <p>{eyebrow}</p>}
        <h1 className="paper-title">{title}</h1>
        {subtitle && <p>{subtitle}</p>}
        <p className="paper-price">¥{price}</p>
      </div>
    </div>
  );
}

export function FactTiles({ rows, singleColumn }: { rows: readonly FactRow[]; singleColumn?: boolean }) {
  if (rows.length === 0) return null;
  return (
    <dl className={`product-tiles${singleColumn ? ' is-column' : ''}`}>
      {rows.map(({ key, label, value }) => (
        <div key={key}>
          <dt>{label}</dt>
          <dd>{value}</dd>
        </div>
      ))}
    </dl>
  );
}

export function PolicyRows({ rows }: { rows: readonly FactRow[] }) {
  return (
    <dl className="product-policies">
      {rows.map(({ key, label, value }) => {
        const Icon = { cancellation: RotateCcw, admission: Ticket }[key] ?? Info;
        return (
          <div key={key}>
            <dt>
              <Icon {...ICON} />
              {label}
            </dt>
            <dd>{value}</dd>
          </div>
        );
      })}
    </dl>
  );
}

export function TextCard({ title, children }: { title: string; children: ReactNode }) {
  return (
    <div className="paper-card product-card">
      {title && <h3>{title}</h3>}
      {children && <p>{children}</p>}
    </div>
  );
}

export function NarrativeSection({ title, blocks }: { title: string; blocks: readonly NarrativeBlock[] }) {
  return (
    <Section title={title} when={blocks.length}>
      {blocks.map(({ id, title, body }) => (
        <TextCard key={id} title={title}>
          {body}
        </TextCard>
      ))}
    </Section>
  );
}

export function ProgramSection({
  programs,
  noPerformers,
}: Pick<ProductSnapshot, 'programs'> & { noPerformers: string }) {
  return (
    <Section title="节目与主要演职人员" when={programs.length}>
      {programs.map(({ name, performers }, index) => (
        <TextCard key={index} title={name}>
          {performers.join('、') || noPerformers}
        </TextCard>
      ))}
    </Section>
  );
}

interface ChoiceProps {
  name: string;
  line: string;
  isChosen: boolean;
  disabled?: boolean;
  onChoose: () => void;
}

export function Choice({ name, line, isChosen, disabled, onChoose }: ChoiceProps) {
  return (
    <button
      type="button"
      className="paper-choice product-choice"
      aria-pressed={isChosen}
      disabled={disabled}
      onClick={onChoose}
    >
      <b>{name}</b>
      <span>{line}</span>
    </button>
  );
}

export function PlaceLine({ children }: { children: string | undefined }) {
  if (!children) return null;
  return (
    <p className="product-icon-line">
      <MapPin {...ICON} />
      {children}
    </p>
  );
}

/** The role of a business, and whether its papers have been checked. */
export const operatorStanding = (operator: ProductOperator | null, unverified = '资质状态待更新') =>
  dotted(operator?.role || '实际经营主体', operator?.isVerified ? '主体资质已核验' : unverified);

export function OperatorCard({
  product: { operator, categoryCode },
  children,
}: {
  product: ProductSnapshot;
  children?: ReactNode;
}) {
  return (
    <div className="paper-card product-card">
      {operator?.name && <h3>{operator.name}</h3>}
      <p>{operatorStanding(operator)}</p>
      <ul className="product-chips">
        {operator?.qualificationTypes.map((type, index) => (
          <li key={index}>{qualificationLabel(categoryCode, type)} · 已核验</li>
        ))}
      </ul>
      <small>
        QuenloTavrin为第三方展示与交易平台。上述实际经营主体负责产品经营、履约和开票；平台承担依法应有的平台服务、信息公示、投诉与交易技术责任。
      </small>
      {children}
    </div>
  );
}
