import { PROVINCE_UNITS } from '../../src/data/regions/provinceUnits.ts';
import { area, type Land, type Line, readRing, unite } from './land.ts';
import { countiesOf, division, readJson, taiwanCounties } from './sources.ts';

const seaRings: Record<string, string> = readJson('./data/seaDistricts.json');
/** 香港, 澳门 and their districts, which are drawn with their waters. */
export const SEA_DISTRICTS = new Map(
  Object.entries(seaRings).map(([code, ring]): [string, Land] => [code, [[readRing(ring)]]]),
);

const XIONGAN = ['130629', '130632', '130638'];
/** Units that the source doesn't draw, or draws as they once were, and the counties and districts they are made of. */
const MADE_OF: Record<string, string[]> = {
  130600: countiesOf('130600').filter((code) => !XIONGAN.includes(code)),
  133100: XIONGAN,
  500157: ['500105', '500112'],
  // With the horse farm and the nature reserves that the source counts as places of their own.
  620700: ['620700', '629700'],
  622900: ['622900', '629800', '629900'],
};

/** Land that the source counts to the unit around it. */
const enclaves: { from: string; to: string; rings: string[] }[] = readJson('./data/enclaves.json');

/** Every unit but the sea districts, in full detail. */
export function fullOutlines(): Map<string, Land> {
  const taiwan = taiwanCounties();
  const outlineOf = (code: string, name: string): Land => {
    const parts = MADE_OF[code]?.map((part) => division(part));
    return parts ? unite(parts) : (taiwan.get(name) ?? division(code, name));
  };
  const outlines = new Map(
    PROVINCE_UNITS.flatMap(({ units }) => units)
      .filter(([code]) => !SEA_DISTRICTS.has(code))
      .map(([code, name]) => [code, outlineOf(code, name)]),
  );
  for (const { from, to, rings } of enclaves) {
    const pieces = rings.map(readRing);
    outlines.set(from, withHoles(outlines.get(from), pieces));
    outlines.set(to, [...(outlines.get(to) ?? []), ...pieces.map((ring) => [ring])]);
  }
  return outlines;
}

/** The land's parts, the largest first. */
const bySize = (land: Land = []): Land => land.toSorted(([a = []], [b = []]) => area(b) - area(a));

function withHoles(land: Land | undefined, holes: Line[]): Land {
  const [largest = [], ...others] = bySize(land);
  return [[...largest, ...holes], ...others];
}

interface Pieces {
  /** The unit's parts in their order: a number is the rank by size of a part of the source, a text a ring of its own. */
  parts: (number | string)[];
  /** Further holes of the largest part. */
  holes?: string[];
}
const PIECES: Record<string, Pieces> = readJson('./data/pieces.json');

/** Puts the parts of a unit in their order and adds the specks that no source has. */
export function arrange(code: string, outline: Land): Land {
  const listed = PIECES[code];
  if (!listed) return outline;
  const ranked = withHoles(outline, (listed.holes ?? []).map(readRing));
  return listed.parts.map((part) => (typeof part === 'string' ? [readRing(part)] : (ranked[part - 1] ?? [])));
}
