/*
 * Draws a package's policy texts as titled sections of paragraphs. buildPolicySections does the
 * sorting and gets its titles and fallback text from the reader's language; the components only
 * lay out the result.
 */
import { buildPolicySections, type PolicyBlock, type PolicyTexts } from '#catalogue/travel/route/policyText.ts';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';
import './policySections.css';

function PolicyBlockList({ blocks }: { blocks: readonly PolicyBlock[] }) {
  // Blocks have no id, so their place is the key. The type ends up in the class name, so
  // policySections.css has to know each type by the same word.
  return blocks.map(({ type, text }, place) => (
    <p key={place} className={`is-${type}`}>
      {text}
    </p>
  ));
}

/** The terms of a package: fees, reminders, booking and cancellation. */
export function PolicySections({ policy }: { policy: PolicyTexts | undefined }) {
  const words = useI18n().copy.tourDetail;
  // An undefined policy is passed on as it is; the fallback text goes along for what the package
  // doesn't say.
  const sections = buildPolicySections(policy, {
    feeTitle: words.policyFeeLabel,
    noticeTitle: words.policyNoticeLabel,
    bookingTitle: words.policyBookingLabel,
    fallbackText: words.packageFallback,
  });
  return (
    <div className="travel-policies">
      {sections.map(({ key, title, blocks }) => (
        <section key={key}>
          <h3>{title}</h3>
          <PolicyBlockList blocks={blocks} />
        </section>
      ))}
    </div>
  );
}
