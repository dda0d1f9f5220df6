/*
 * Lets somebody choose province, city and district codes, and fills in the levels they left alone
 * from address hints. The catalogue arrives late, and each list is looked up from the code chosen
 * one level above. After a render, an effect compares the hints last followed with the present
 * ones and reports changed codes through `onChange`. The parent holds the value, so both a choice
 * and a match come back as props.
 */
import { useEffect, useRef } from 'react';
import { ReadFailure } from '#applications/frame/ReadFailure.tsx';
import type { BusinessArea } from '#applications/supplier/qualifications/merchantApplication.ts';
import { useLateFile } from '#applications/supplier/useLateFile.ts';
import type { Area } from '#data/areas/area.ts';
import { SelectField } from '#ui/form/fields.tsx';
import { errorAt, type Finding } from '#ui/form/findings.ts';
import { type AreaHints, followHints } from './matchAreaCodes.ts';

/**
 * The catalogue is imported on demand, so it isn't part of the code that the picker itself needs
 * to start.
 */
const loadAreas = async () => (await import('#data/areas/areaCatalogue.generated.ts')).YeepayAreaCatalogue;

/**
 * An empty or unknown code gives an empty list, which in turn disables the select of that level.
 */
const below = (areas: readonly Area[], code: string) => areas.find(({ areaCode }) => areaCode === code)?.children ?? [];

interface BusinessAddressPickerProps {
  value: BusinessArea;
  onChange: (changes: Partial<BusinessArea>) => void;
  hints?: AreaHints;
  findings: readonly Finding[];
  disabled: boolean;
}

/** Province, city and district as the payment provider wants them. The levels that nobody has chosen follow the hints. */
export function BusinessAddressPicker({ value, onChange, hints, findings, disabled }: BusinessAddressPickerProps) {
  const catalogue = useLateFile(loadAreas);
  const provinces = catalogue.data ?? [];
  const cities = below(provinces, value.businessProvinceCode);

  // Holds the hints that the present codes were last matched against; changing it causes no
  // render.
  const followed = useRef(hints);
  // Without a dependency list this runs after every render of the picker. It settles because
  // followHints returns nothing once the codes agree with the hints.
  useEffect(() => {
    // Until the catalogue is there, the first hints are kept as the ones to compare with, even if
    // the address changes meanwhile.
    followed.current ??= hints;
    if (!followed.current || !hints || provinces.length === 0) return;
    const area = followHints(provinces, value, followed.current, hints);
    followed.current = hints;
    if (area) onChange(area);
  });

  // Codes below a changed level belong to the former parent, so `emptied` clears them in the same
  // change. Choosing province 330000 sends that code with an empty city and district.
  const level = (
    path: keyof BusinessArea,
    label: string,
    areas: readonly Area[],
    emptied: Partial<BusinessArea> = {},
  ) => (
    <SelectField
      path={path}
      label={label}
      hidesLabel
      error={errorAt(findings, path)}
      options={[{ value: '', label }, ...areas.map(({ areaCode, areaName }) => ({ value: areaCode, label: areaName }))]}
      value={value[path]}
      disabled={disabled || areas.length === 0}
      onChange={(code) => onChange({ [path]: code, ...emptied })}
    />
  );
  return (
    <fieldset className="form-field business-address">
      <legend className="form-caption">
        易宝经营地址省／市／区<em aria-hidden> *</em>
      </legend>
      <div>
        {level('businessProvinceCode', '请选择省', provinces, { businessCityCode: '', businessDistrictCode: '' })}
        {level('businessCityCode', '请选择市', cities, { businessDistrictCode: '' })}
        {level('businessDistrictCode', '请选择区／县', below(cities, value.businessCityCode))}
      </div>
      <ReadFailure
        what="地区目录读取失败"
        message={catalogue.message}
        retryLabel="重新读取地区目录"
        onRetry={catalogue.reload}
      />
      <div className="form-notes">
        <small>
          地区目录已随Quenlo平台发布，填写时不会连接或等待易宝。系统优先按营业执照地址自动匹配；未识别完整时，只需补选缺少的一级。
        </small>
      </div>
    </fieldset>
  );
}
