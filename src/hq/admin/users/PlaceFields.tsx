/*
 * Lets a form's province and city be chosen, and writes each code and name back into the form as a
 * change of its own.
 */
import { TerritorySelector } from '#ui/territory/TerritorySelector.tsx';
import type { Place } from './place.ts';

interface PlaceFieldsProps<Form> {
  form: Form;
  onChange: (change: (form: Form) => Form) => void;
}

export function PlaceFields<Form extends Place>({ form, onChange }: PlaceFieldsProps<Form>) {
  // Passes on a function of the latest form: if code and name are reported in succession,
  // spreading the rendered `form` would let the second undo the first.
  const change = (name: keyof Place) => (value: string) => onChange((latest) => ({ ...latest, [name]: value }));
  return (
    <TerritorySelector
      provinceCode={form.provinceCode}
      cityCode={form.territoryCode}
      onProvinceCodeChange={change('provinceCode')}
      onProvinceNameChange={change('provinceName')}
      onCityCodeChange={change('territoryCode')}
      onCityNameChange={change('cityName')}
      provinceLabel="省 / 自治区 / 直辖市（必填）"
      cityLabel="地级市 / 地区（必填）"
      provincePlaceholder="请选择省份"
      cityPlaceholder="请选择地级市"
      showCode={false}
      isField
      gridColumns="repeat(auto-fit, minmax(min(200px, 100%), 1fr))"
    />
  );
}
