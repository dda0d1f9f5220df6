/*
 * Draws a card's closing line, as a span because cards are buttons.
 */
import { ArrowRight } from 'lucide-react';

export const SeeDetails = () => (
  <span className="plain-more">
    查看详情
    <ArrowRight size={16} aria-hidden="true" />
  </span>
);
