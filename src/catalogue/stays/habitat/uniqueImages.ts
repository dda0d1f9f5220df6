import { textOf } from '#core/serverValues.ts';
import { uniqueValues } from '#core/texts.ts';

/** Addresses, each once; what a careless writer made of "no picture" is left out. */
export const uniqueImages = (images: readonly unknown[]): string[] =>
  uniqueValues(images.map((image) => textOf(image).trim())).filter((image) => !/^(null|undefined|false)$/i.test(image));
