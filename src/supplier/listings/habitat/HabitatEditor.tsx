/*
 * Edits a homestay listing, whose details are kept in `habitatTemplate` inside the listing form.
 * The field tables, the cover picture and the city code go through `updateHabitatTemplate`, which
 * also refreshes the listing fields that follow from the template, such as its prices. The
 * province code and the region names take a separate path through `prefill` and touch the template
 * alone.
 */
import { readPicture } from '#supplier/listings/evidence/readPicture.ts';
import { FormCard, FormSection } from '#supplier/listings/FormSection.tsx';
import type { TemplateEditorProps } from '#supplier/listings/form/kindTemplate.ts';
import { PairedFields } from '#supplier/listings/PairedFields.tsx';
import { TonePill } from '#ui/console/CommercePrimitives.tsx';
import { PictureSlot } from '#ui/files/PictureSlot.tsx';
import type { Field } from '#ui/form/FieldTable.tsx';
import { TerritorySelector } from '#ui/territory/TerritorySelector.tsx';
import { COMMITMENT_FIELDS, HOSTING_FIELDS, POLICY_FIELDS, PROPERTY_FIELDS, SUMMARY_FIELDS } from './habitatFields.ts';
import { type HabitatListingTemplate, updateHabitatTemplate } from './habitatTemplate.ts';

export function HabitatEditor({ form, change, prefill }: TemplateEditorProps) {
  const template = form.habitatTemplate;
  // The tables all edit the same template object, so splitting the fields among several calls
  // affects only the layout.
  const table = (fields: readonly Field<HabitatListingTemplate>[]) => (
    <PairedFields fields={fields} values={template} onChange={(edit) => change(updateHabitatTemplate(edit))} />
  );
  // Merges into the latest template when the change is applied, not into the one rendered. This
  // matters for the cover, whose callback is handed to `readPicture` and may run after other
  // fields have been edited.
  const set = (changes: Partial<HabitatListingTemplate>) =>
    change(updateHabitatTemplate((latest) => ({ ...latest, ...changes })));
  // The picker reports these by itself too; whatever the supplier chooses also reports a city code.
  const note = (region: Partial<HabitatListingTemplate>) =>
    prefill((latest) => ({ ...latest, habitatTemplate: { ...latest.habitatTemplate, ...region } }));

  // Only `onCityCodeChange` uses `set`; the other three region callbacks use `note`. Moving one of
  // them to `set` would turn a report the picker makes by itself into an ordinary edit. Clearing
  // the cover stores an empty string, which also switches the button back to 上传首图.
  return (
    <>
      <FormSection
        title="民宿上架物料模板"
        hint="Tavrin作为供应商直接填写房源资料、入住规则并上传图片。保存草稿后提交平台，审核通过即按现有民宿页面发布。"
        badge={<TonePill tone="green" label="HabitatProperty" />}
      />
      <FormSection title="一、房源基础">
        <TerritorySelector
          provinceLabel="房源所在省份"
          cityLabel="房源所在城市"
          helperText="标准地区编码决定民宿发布后进入哪个地区Quenlo账号、旅行页和民宿列表；详细地址仅用于履约与页面说明。"
          isField
          provinceCode={template.provinceCode}
          cityCode={template.territoryCode}
          onProvinceCodeChange={(provinceCode) => note({ provinceCode })}
          onCityCodeChange={(territoryCode) => set({ territoryCode })}
          onProvinceNameChange={(provinceName) => note({ provinceName })}
          onCityNameChange={(cityName) => note({ cityName })}
        />
        {table(PROPERTY_FIELDS)}
        <div className="listing-cover">
          <PictureSlot
            title="房源首图"
            alt="房源首图预览"
            url={template.coverImage}
            emptyText="提交平台前请上传一张房源首图"
            chooseText={template.coverImage ? '替换首图' : '上传首图'}
            removeText="清空首图"
            onPick={(file) => readPicture(file, (coverImage) => set({ coverImage }))}
            onRemove={() => set({ coverImage: '' })}
          />
        </div>
        {table(SUMMARY_FIELDS)}
      </FormSection>
      <FormSection title="二、入住规则与接待说明">
        {table(HOSTING_FIELDS)}
        {table(POLICY_FIELDS)}
        <FormCard title="持续经营责任确认">{table(COMMITMENT_FIELDS)}</FormCard>
      </FormSection>
    </>
  );
}
