import { type DisplayTier, tierNamed } from '#catalogue/travel/route/routePackages.ts';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';

export function useTierLabels() {
  const { tierCustomLabel, tierFreeLabel } = useI18n().copy.tourDetail;
  const labels = { CUSTOM: tierCustomLabel, FREE: tierFreeLabel };

  /** The package's name: the tier's in the reader's language, unless the seller has chosen another. */
  function nameOf({ name }: { name: string }): string {
    const tier = tierNamed(name);
    return tier ? labels[tier] : name;
  }
  return { tierOf: ({ displayTier }: { displayTier: DisplayTier }) => labels[displayTier], nameOf };
}
