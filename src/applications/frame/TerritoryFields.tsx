/*
 * Ties the territory picker to a form's values: what the picker reports goes up through
 * `onChange`, and comes back down as `values`.
 */
import { TerritorySelector } from '#ui/territory/TerritorySelector.tsx';
import type { TerritoryValues } from './territory.ts';

interface TerritoryFieldsProps {
  values: TerritoryValues;
  /**
   * Gets one member per call, so the receiver has to merge it over its latest values; replacing
   * them would lose the other three.
   */
  onChange: (changes: Partial<TerritoryValues>) => void;
  hint: string;
  disabled: boolean;
}

export function TerritoryFields({ values, onChange, hint, disabled }: TerritoryFieldsProps) {
  return (
    <div className="application-territory" data-field="territoryCode">
      <TerritorySelector
        provinceCode={values.provinceCode}
        cityCode={values.territoryCode}
        onProvinceCodeChange={(provinceCode) => onChange({ provinceCode })}
        onProvinceNameChange={(provinceName) => onChange({ provinceName })}
        onCityCodeChange={(territoryCode) => onChange({ territoryCode })}
        onCityNameChange={(cityName) => onChange({ cityName })}
        helperText={hint}
        disabled={disabled}
        isField
        hintStyle={{ fontSize: '12.5px' }}
      />
    </div>
  );
}
