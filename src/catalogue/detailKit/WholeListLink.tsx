import { ArrowRight } from 'lucide-react';
import { Link } from 'react-router';
import { usePublicPages } from '#platform/useDesktopViewport.ts';
import './offerCards.css';

/** Where everybody's offers of a kind are listed: on the phone, and on the web site. */
const LISTS = {
  线路: ['/guest/travel-list', '/travel'],
  民宿: ['/guest/habitat-list', '/catalog?category=HABITAT_STAY'],
  物产: ['/guest/catalog?category=GOODS_PREPACKAGED_FOOD', '/catalog?category=GOODS_PREPACKAGED_FOOD'],
  文创: ['/guest/catalog?category=GOODS_CULTURAL_CREATIVE', '/catalog?category=GOODS_CULTURAL_CREATIVE'],
} as const;

/** Follows one person's offers, and leads to all of their kind. */
export function WholeListLink({ kind }: { kind: keyof typeof LISTS }) {
  const [onPhone, onSite] = LISTS[kind];
  return (
    <Link className="paper-link offer-list-link" to={usePublicPages() ? onSite : onPhone}>
      全部{kind}
      <ArrowRight size={16} strokeWidth={1.6} aria-hidden="true" />
    </Link>
  );
}
