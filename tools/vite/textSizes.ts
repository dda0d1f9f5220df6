import type { Plugin } from 'vite';

/** What sets the size of text, and the custom properties that hold one. */
const TEXT_SIZE = /^(font|font-size|line-height|--mobile-.+|--.+-type)$/;
const IN_A_SCRIPT = /(?<=\bfontSize(?:: | = |=)['"])[^'"]+/g;

/** 16 pixels are a browser's own size of text. Where it is left at that, nothing changes. */
const inRem = (value: string) => value.replace(/([\d.]+)px/g, (_, pixels) => `${Number(pixels) / 16}rem`);

/** The sources size text in pixels, as it is drawn. In the browser it follows the size that people have chosen there. */
export function textSizes(): Plugin {
  const styles = {
    postcssPlugin: 'text-sizes',
    Declaration(declaration: { prop: string; value: string }) {
      if (TEXT_SIZE.test(declaration.prop)) declaration.value = inRem(declaration.value);
    },
  };
  return {
    name: 'text-sizes',
    enforce: 'pre',
    config: () => ({ css: { postcss: { plugins: [styles] } } }),
    transform: {
      filter: { id: /\/src\/.*\.tsx?$/, code: 'fontSize' },
      handler: (code) => ({ code: code.replace(IN_A_SCRIPT, inRem), map: null }),
    },
  };
}
