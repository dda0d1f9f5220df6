// The brand's mark: hills, sun and water in a round window, as paper is cut for windows at New Year.
import { CELADON, hills, INK, PAPER, RED, waves } from './landscape.mjs';
import { circle, picture, shadow, sheet } from './paper.mjs';

export function icon() {
  const view = [
    `<rect width="1024" height="1024" fill="${PAPER}"/>`,
    sheet({ color: RED, solid: circle(668, 372, 112) }),
    hills([60, 860, 395, 250, 700, 860], CELADON[2], PAPER, 4, 34),
    hills([440, 860, 735, 520, 1010, 860], CELADON[3], PAPER, 3, 34),
    waves(672, 100, [CELADON[1], CELADON[3], INK]),
  ];
  return picture(
    1024,
    1024,
    `<rect width="1024" height="1024" fill="${RED}"/><g clip-path="url(#window)">${view.join('')}</g>` +
      `<circle cx="512" cy="512" r="432" fill="none" stroke="${PAPER}" stroke-width="12"/>`,
    `<clipPath id="window"><path d="${circle(512, 512, 394)}"/></clipPath>${shadow('far', 6, 8, 0.25)}`,
  );
}
