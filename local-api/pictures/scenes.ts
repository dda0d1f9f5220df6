/*
 * Gathers drawing functions from seven modules into one table, so that a scene can be chosen by
 * name and drawn from a Sheet. The Scene type is taken from its keys.
 */
import type { Sheet } from './Sheet.ts';
import * as crafts from './scenes/crafts.ts';
import * as festivals from './scenes/festivals.ts';
import * as goods from './scenes/goods.ts';
import * as rooms from './scenes/rooms.ts';
import * as stages from './scenes/stages.ts';
import * as villages from './scenes/villages.ts';
import * as wilds from './scenes/wilds.ts';

/**
 * With satisfies the entries are checked while their exact names survive. The spreads come last:
 * each runtime export of those three modules becomes a scene, and one with an earlier name
 * replaces that entry.
 */
export const SCENES = {
  drumTower: villages.drumTower,
  coveredBridge: villages.coveredBridge,
  waterTown: villages.waterTown,
  lanternStreet: villages.lanternStreet,
  terraces: villages.terraces,
  teaHills: villages.teaHills,
  caveVillage: villages.caveVillage,
  river: wilds.river,
  sea: wilds.sea,
  grassland: wilds.grassland,
  desert: wilds.desert,
  snowForest: wilds.snowForest,
  plateau: wilds.plateau,
  poplars: wilds.poplars,
  dyedCloths: crafts.dyedCloths,
  brocade: crafts.brocade,
  bronzeDrum: crafts.bronzeDrum,
  mask: crafts.mask,
  umbrellas: crafts.umbrellas,
  windowFlower: crafts.windowFlower,
  kites: crafts.kites,
  ceramics: crafts.ceramics,
  feast: crafts.feast,
  silver: crafts.silver,
  strings: crafts.strings,
  flowingSilk: crafts.flowingSilk,
  silkFan: crafts.silkFan,
  ironFlowers: festivals.ironFlowers,
  fishLantern: festivals.fishLantern,
  fiddle: festivals.fiddle,
  // These are for offers only: they don't move, and have one size.
  ...rooms,
  ...goods,
  ...stages,
} satisfies Record<string, (sheet: Sheet) => string>;

/**
 * Follows the table by itself, so a new entry needs no second list.
 */
export type Scene = keyof typeof SCENES;
