/*
 * Links to one of a fixed set of guest lists, chosen by kind.
 */
import { ArrowRight } from 'lucide-react';
import { Link } from 'react-router';
import './offerCards.css';

/**
 * The keys are the allowed values of `kind` and also the link's visible words, so renaming one
 * changes both.
 */
const LISTS = {
  线路: '/guest/travel-list',
  民宿: '/guest/habitat-list',
  物产: '/guest/catalog?category=GOODS_PREPACKAGED_FOOD',
  文创: '/guest/catalog?category=GOODS_CULTURAL_CREATIVE',
};

/** Follows one person's offers, and leads to all of their kind. */
export function WholeListLink({ kind }: { kind: keyof typeof LISTS }) {
  return (
    <Link className="paper-link offer-list-link" to={LISTS[kind]}>
      全部{kind}
      <ArrowRight size={16} strokeWidth={1.6} aria-hidden="true" />
    </Link>
  );
}
