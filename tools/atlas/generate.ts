import { writeFileSync } from 'node:fs';
import { labelAtlasOf } from '../../src/data/regions/mapCityLabelTable.ts';
import { PROVINCE_UNITS } from '../../src/data/regions/provinceUnits.ts';
import { asiaAtlas } from './asia.ts';
import { chinaLand, chinaProvinceGeoAtlas, provinceCityAtlas } from './china.ts';

const TARGET = new URL('../../src/data/regions/', import.meta.url);

/**
 * Writes a module with one record, each feature and each label of it on a line of its own. It is a JSON text since
 * browsers read that much faster than the same record as code.
 */
function write(file: string, type: string, name: string, record: object) {
  const value = JSON.stringify(record).replaceAll('},{', '},\n{');
  const lines = [
    '// Made by tools/atlas from its tables and sources: change those, not this file.',
    `import type { ${type} } from './types.ts';`,
    '',
    `export const ${name}: ${type} = JSON.parse(\`${value}\`);`,
    '',
    `export default ${name};`,
    '',
  ];
  writeFileSync(new URL(`${file}.generated.ts`, TARGET), lines.join('\n'));
}

for (const province of PROVINCE_UNITS) {
  write(province.code, 'ProvinceCityAtlas', 'PROVINCE_CITY_ATLAS', provinceCityAtlas(province));
  write(`${province.code}.labels`, 'ProvinceCityLabelAtlas', 'PROVINCE_CITY_LABEL_ATLAS', labelAtlasOf(province));
}
write('china', 'ChinaProvinceGeoAtlas', 'CHINA_PROVINCE_GEO_ATLAS', chinaProvinceGeoAtlas());
write('asia', 'AsiaMapGeoAtlas', 'ASIA_MAP_GEO_ATLAS', asiaAtlas(chinaLand()));
