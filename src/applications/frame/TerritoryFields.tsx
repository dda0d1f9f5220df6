import type { CSSProperties } from 'react';
import { TerritorySelector } from '#ui/territory/TerritorySelector.tsx';
import type { TerritoryValues } from './territory.ts';

interface TerritoryFieldsProps {
  values: TerritoryValues;
  onChange: (changes: Partial<TerritoryValues>) => void;
  hint: string;
  disabled: boolean;
}

/** The picker takes its looks as styles: these are those of the fields around it. */
const FIELD_LOOK: CSSProperties = {
  minHeight: 46,
  padding: '9px 12px',
  border: '1px solid var(--field-line, var(--paper-line-strong))',
  borderRadius: 8,
  background: 'var(--field-ground, var(--paper-input))',
  fontSize: 16,
  fontWeight: 400,
  textOverflow: 'ellipsis',
};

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
        selectStyle={FIELD_LOOK}
        hintStyle={{ fontSize: 12.5 }}
      />
    </div>
  );
}
