import { BUILD_ENV } from '../../src/platform/buildSettings.ts';

const latin = Array.from({ length: 95 }, (_, index) => String.fromCharCode(0x20 + index)).join('');

/** What the first screens set in "Brisel Brand": the Latin letters, prices, punctuation and the release brand texts. */
export const BASE_CHARACTERS = [
  ...new Set(
    `${latin}，。、·：；！？「」《》“”‘’（）…—¥${BUILD_ENV.BRAND_TAGLINE}${BUILD_ENV.BRAND_SLOGAN}民俗人物旅行风物`,
  ),
].join('');
