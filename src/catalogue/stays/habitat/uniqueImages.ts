import { textOf, uniqueTexts } from '#core/serverValues.ts';

/** Addresses, each once; what a careless writer made of "no picture" is left out. */
export const uniqueImages = (images: readonly unknown[]): string[] =>
  uniqueTexts(images.map((image) => textOf(image).trim())).filter((image) => !/^(null|undefined|false)$/i.test(image));
