/*
 * Lets the user choose a province and then one of its cities, and holds neither choice itself:
 * codes go out through callbacks and come back as props. The provinces load at once, the cities
 * once a province code is there. If the caller has only a city code, that city is looked up and
 * its parent reported, which in turn lets the cities load. Names are reported on a choice and
 * again by effects as soon as the lists hold the codes, so callers that stored only codes get them
 * too.
 */
import { type CSSProperties, useEffect, useEffectEvent, useId } from 'react';
import { address } from '#core/address.ts';
import { apiClient } from '#core/api/apiClient.ts';
import { dataOf } from '#core/api/dataOf.ts';
import { isApiError } from '#core/api/types.ts';
import { useServerData } from '#core/data/useServerData.ts';
import { isRecord, recordOf, requireList, textOf } from '#core/serverValues.ts';
import { piecesOf } from '#core/texts.ts';
import { PageNotice } from '#ui/page/PageNotice.tsx';
import { COLOR_TOKENS, formLabelStyle, inputStyle, subtitleTextStyle, textareaStyle } from '#ui/theme/tokens.ts';

/** A province or a city of the region directory. */
export interface Territory {
  /**
   * Compared as an exact string with the value of an option.
   */
  code: string;
  name: string;
  /** The province of a city. */
  parent?: Territory;
}

/**
 * Code and name are reported by separate callbacks, several of them in one event. A caller that
 * keeps them in one object has to merge each into its current state.
 */
interface TerritorySelectorProps {
  provinceCode?: string | null;
  cityCode?: string | null;
  onProvinceCodeChange?: (code: string) => void;
  onCityCodeChange?: (code: string) => void;
  onProvinceNameChange?: (name: string) => void;
  onCityNameChange?: (name: string) => void;
  disabled?: boolean;
  showCode?: boolean;
  codeLabel?: string;
  showAlias?: boolean;
  aliasValue?: string;
  onAliasChange?: (alias: string) => void;
  aliasLabel?: string;
  aliasPlaceholder?: string;
  aliasRows?: number;
  provinceLabel?: string;
  cityLabel?: string;
  provincePlaceholder?: string;
  cityPlaceholder?: string;
  helperText?: string;
  /**
   * A CSS value for the columns of the two lists.
   */
  gridColumns?: string;
  /** It stands among the fields of a form, and looks like them. */
  isField?: boolean;
  style?: CSSProperties;
  /**
   * Applies to both lists and to the code's output; `style` is for the outer grid and `hintStyle`
   * for the helper text.
   */
  selectStyle?: CSSProperties;
  hintStyle?: CSSProperties;
}

/**
 * Stands for a list that isn't there yet, so that lookups and rendering need no case for it.
 */
const NO_TERRITORIES: readonly Territory[] = [];

/**
 * Reads the parent in the same way. Without a parent record the key is left out altogether.
 */
function readTerritory(value: unknown): Territory {
  const { code, name, parent } = recordOf(value);
  return { code: textOf(code), name: textOf(name), ...(isRecord(parent) && { parent: readTerritory(parent) }) };
}

const readTerritories = (value: unknown): readonly Territory[] => requireList(value).map(readTerritory);

/** A province or a city, by its code. */
const loadTerritory = (code: string) => dataOf(apiClient.get(address`/geo/territories/${code}`), readTerritory);

/** The name of a city of which only the code is at hand; empty until it is known. */
export function useCityName(code: string): string {
  // An empty code sends no request, and the name stays empty.
  const { data } = useServerData([code], () => loadTerritory(code), { enabled: code !== '' });
  return territoryNamePart(data?.name, 'city');
}

/** Some names of the directory hold both parts, "province·city". */
export function territoryNamePart(name: string | null | undefined, kind: 'province' | 'city'): string {
  // "云南 · 大理" gives "云南" as province and "大理" as city. "大理" alone gives itself for both, and null
  // gives an empty string.
  const whole = (name ?? '').trim();
  const parts = piecesOf(whole, /[·•]/);
  // Only the first two parts count; an empty one falls back to the whole name.
  return (parts.length > 1 && parts[kind === 'province' ? 0 : 1]) || whole;
}

/** The one picker of province and city; the calling screen keeps what was chosen. */
export function TerritorySelector({
  provinceCode,
  cityCode,
  onProvinceCodeChange,
  onCityCodeChange,
  onProvinceNameChange,
  onCityNameChange,
  disabled = false,
  showCode = true,
  codeLabel = '地区编码',
  showAlias = false,
  aliasValue = '',
  onAliasChange,
  aliasLabel = '展示地点',
  aliasPlaceholder = '例如：林芝 · 波密 / 大同 · 云冈',
  aliasRows = 3,
  provinceLabel = '所在省份',
  cityLabel = '所在城市',
  provincePlaceholder = '请选择省份',
  cityPlaceholder = '请选择城市',
  helperText = '',
  gridColumns = '1fr 1fr',
  isField = false,
  style,
  selectStyle,
  hintStyle,
}: TerritorySelectorProps) {
  // Ties the code's output to its label.
  const id = useId();
  // Read even when the picker is disabled, since the province's name comes from it.
  const province = useServerData([], () => dataOf(apiClient.get('/geo/provinces'), readTerritories));
  const city = useServerData(
    [provinceCode],
    () => dataOf(apiClient.get('/geo/cities', { params: { provinceCode } }), readTerritories),
    { enabled: Boolean(provinceCode) },
  );
  const provinces = province.data ?? NO_TERRITORIES;
  // Without a province no city is offered, whatever the last request brought.
  const cities = (provinceCode && city.data) || NO_TERRITORIES;
  // A request that isn't enabled doesn't count as loading.
  const areCitiesLoading = Boolean(provinceCode) && city.status === 'loading';

  // Callers that stored only the city get its province from the directory.
  const lacksProvince = Boolean(cityCode) && !provinceCode;
  // The empty string only satisfies the type: the lookup is enabled only with a city code.
  const stored = useServerData([cityCode], () => loadTerritory(cityCode ?? ''), { enabled: lacksProvince });
  const storedCity = stored.data;
  // A city that the directory doesn't know is simply chosen anew.
  const isUnknown = stored.status === 'failed' && isApiError(stored.error) && stored.error.status === 404;
  // What failed is shown in one notice and read again with one button. A stored city answered with
  // 404 is left out, while any other failure of its lookup counts.
  const unread = [province, city, ...(isUnknown ? [] : [stored])].filter(({ status }) => status === 'failed');
  // An effect event sees the latest callbacks without being a dependency. Callers may pass new
  // functions on each render, and as dependencies those would run the effect each time.
  const reportStoredCity = useEffectEvent((territory: Territory) => {
    // Once the caller keeps this code, `lacksProvince` turns false: the lookup is no longer
    // enabled and the cities are requested. Missing codes and names are not reported, so they
    // clear nothing.
    if (territory.parent?.code) onProvinceCodeChange?.(territory.parent.code);
    if (territory.parent?.name) onProvinceNameChange?.(territoryNamePart(territory.parent.name, 'province'));
    if (territory.name) onCityNameChange?.(territoryNamePart(territory.name, 'city'));
  });
  useEffect(() => {
    if (lacksProvince && storedCity) reportStoredCity(storedCity);
  }, [lacksProvince, storedCity]);

  // Undefined until the list has arrived and holds the code, which the effects below take as
  // nothing to report.
  const provinceName = nameOf(provinces, provinceCode, 'province');
  const cityName = nameOf(cities, cityCode, 'city');
  const reportProvinceName = useEffectEvent((name: string) => onProvinceNameChange?.(name));
  const reportCityName = useEffectEvent((name: string) => onCityNameChange?.(name));
  // Gives the caller the name of a stored code, and leaves its own name alone while the list is
  // loading or has failed. After a choice the same name may be reported a second time, so the
  // callbacks must bear repetition.
  useEffect(() => {
    if (provinceName !== undefined) reportProvinceName(provinceName);
  }, [provinceCode, provinceName]);
  useEffect(() => {
    if (cityName !== undefined) reportCityName(cityName);
  }, [cityCode, cityName]);

  // The old city belongs to the old province, so its code and name are cleared along with the
  // change. Choosing 520000 after 532900 reports "520000", "贵州" and two empty strings. The empty
  // option clears all four.
  function chooseProvince(code: string) {
    onProvinceCodeChange?.(code);
    onProvinceNameChange?.(nameOf(provinces, code, 'province') ?? '');
    onCityCodeChange?.('');
    onCityNameChange?.('');
  }

  // The name comes from the loaded list; the empty option finds none there and reports an empty
  // name.
  function chooseCity(code: string) {
    onCityCodeChange?.(code);
    onCityNameChange?.(nameOf(cities, code, 'city') ?? '');
  }

  // Later styles win: the field look over the input's, the caller's over both. The right padding
  // comes last, as a `padding` shorthand after it would reset it.
  const listStyle: CSSProperties = {
    ...{ ...inputStyle, fontSize: '13px', ...(isField && FIELD_LOOK) },
    ...{ ...selectStyle, paddingRight: '36px' },
  };
  const gap = isField ? 'var(--field-gap, 16px)' : '12px';
  // Among form fields the class sets the caption's type; elsewhere the inline label style does.
  const fieldFrame = isField
    ? { className: 'form-caption', style: fieldStyle }
    : { style: { ...formLabelStyle, ...fieldStyle } };
  // The city list is keyed by the province, so another province gets a fresh element, not the old
  // one with its options exchanged. The retry button reloads only the reads that failed. The alias
  // field's least height follows its rows: 3 rows give 3 × 22 + 28 = 94px.
  return (
    <div style={{ display: 'grid', gap, ...style }}>
      <div style={{ display: 'grid', gridTemplateColumns: gridColumns, gap }}>
        <label {...fieldFrame}>
          {provinceLabel}
          <select
            value={provinceCode || ''}
            disabled={disabled}
            onChange={(event) => chooseProvince(event.target.value)}
            style={listStyle}
          >
            <option value="">{disabled ? '未设置' : provincePlaceholder}</option>
            {provinces.map(({ code, name }) => (
              <option key={code} value={code}>
                {territoryNamePart(name, 'province')}
              </option>
            ))}
          </select>
        </label>
        <label {...fieldFrame}>
          {cityLabel}
          <select
            key={provinceCode}
            value={cityCode || ''}
            disabled={disabled || !provinceCode || areCitiesLoading}
            onChange={(event) => chooseCity(event.target.value)}
            style={listStyle}
          >
            <option value="">{disabled ? '未设置' : areCitiesLoading ? '正在加载城市' : cityPlaceholder}</option>
            {cities.map(({ code, name }) => (
              <option key={code} value={code}>
                {territoryNamePart(name, 'city')}
              </option>
            ))}
          </select>
        </label>
      </div>
      {unread.length > 0 && (
        <PageNotice
          action={
            <button type="button" onClick={() => unread.map((list) => list.reload())}>
              重新读取地区目录
            </button>
          }
        >
          地区目录读取失败
        </PageNotice>
      )}
      {showCode && (
        <div {...fieldFrame}>
          <span id={id}>{codeLabel}</span>
          <output aria-labelledby={id} style={{ ...listStyle, ...(!cityCode && { color: COLOR_TOKENS.textMuted }) }}>
            {cityCode || '选择省、市后自动绑定地区编码'}
          </output>
        </div>
      )}
      {showAlias && (
        <label {...fieldFrame}>
          {aliasLabel}
          <textarea
            rows={aliasRows}
            value={aliasValue}
            placeholder={aliasPlaceholder}
            disabled={disabled}
            onChange={(event) => onAliasChange?.(event.target.value)}
            style={{ ...textareaStyle, minHeight: `${aliasRows * 22 + 28}px` }}
          />
        </label>
      )}
      {helperText && <p style={{ ...subtitleTextStyle, marginTop: 0, ...hintStyle }}>{helperText}</p>}
    </div>
  );
}

/** Those of a form's fields, on paper and in a console. */
const FIELD_LOOK: CSSProperties = {
  minHeight: 'var(--control-height, 46px)',
  padding: '7px 12px',
  border: '1px solid var(--field-line, var(--paper-line-strong))',
  borderRadius: 8,
  backgroundColor: 'var(--field-ground, var(--paper-input))',
  fontSize: 'var(--control-type, 16px)',
  fontWeight: 400,
  textOverflow: 'ellipsis',
};

/**
 * `minWidth: 0` lets a column become narrower than its longest option, and `alignContent` keeps
 * caption and control together when the neighbouring field is taller.
 */
const fieldStyle: CSSProperties = {
  display: 'grid',
  gap: '6px',
  minWidth: 0,
  alignContent: 'start',
};

/** Nothing while the list doesn't hold the code. */
function nameOf(list: readonly Territory[], code: string | null | undefined, kind: 'province' | 'city') {
  // A null or undefined code matches no entry.
  const territory = list.find((entry) => entry.code === code);
  return territory && territoryNamePart(territory.name, kind);
}
