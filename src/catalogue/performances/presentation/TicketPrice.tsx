import { ticketPriceLabel } from '#catalogue/performances/record/ticketPrices.ts';

/** What a show costs; the "from" after the figure is smaller than it. */
export function TicketPrice({ price }: { price: string }) {
  const label = ticketPriceLabel(price);
  const figure = label.replace(/\s*起$/, '');
  return (
    <strong className="paper-price">
      {figure}
      {figure !== label && <small> 起</small>}
    </strong>
  );
}
