import { ticketPriceLabel } from '#catalogue/performances/record/ticketPrices.ts';
import { PriceFrom } from '#ui/page/PriceFrom.tsx';

/** What a show costs, as its record words it. */
export const TicketPrice = ({ price }: { price: string }) => (
  <PriceFrom text={ticketPriceLabel(price).replace(/\s*起$/, ' 起')} />
);
