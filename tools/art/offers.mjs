// The pictures of the built-in show and of the craft samples, painted like those of the local API.
import { scenePicture } from '../../local-api/pictures/gallery.ts';

// The paper's grain would make the files five times as large.
const smooth = (scene, hour, name) => scenePicture(scene, hour, name).replace(/<image [^>]*>/, '');

const painted = (pictures) =>
  Object.entries(pictures).map(([name, [scene, hour]]) => [name, smooth(scene, hour, name)]);

export const show = () =>
  painted({
    'hero-distant-ring': ['meadowArena', 'dusk'],
    'hero-modern-ring': ['meadowArena', 'celadon'],
    'night-performance-ring': ['bonfire', 'night'],
    'food-cauldron-table': ['cauldron', 'dusk'],
    'wedding-feast-reference': ['feast', 'dusk'],
    'proposal-hada-reference': ['scarfGreeting', 'dawn'],
    'yoohor-dance-reference': ['bonfire', 'dusk'],
    'xingan-sparrow-river': ['riverMeadow', 'indigo'],
  });

export const crafts = () =>
  painted({ shawl: ['shawl', 'dawn'], bag: ['satchel', 'autumn'], tea: ['teaSet', 'celadon'] });
