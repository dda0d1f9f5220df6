/*
 * Draws the form for a travel route: copy, pictures, two packages, booking terms and one card per
 * day. It keeps no state of its own. Values come from form.travelTemplate, and each input turns
 * its edit into a form change through the update functions of travelTemplate.ts, which also
 * refresh the listing fields derived from the template.
 */
import { EvidenceSlotGroup } from '#supplier/listings/evidence/EvidenceSlotGroup.tsx';
import { FormCard, FormSection } from '#supplier/listings/FormSection.tsx';
import type { TemplateEditorProps } from '#supplier/listings/form/kindTemplate.ts';
import { PairedFields } from '#supplier/listings/PairedFields.tsx';
import { TonePill } from '#ui/console/CommercePrimitives.tsx';
import type { Field } from '#ui/form/FieldTable.tsx';
import { CleanedTextField } from '#ui/form/fields.tsx';
import { resizeDayPlans } from './dayPlans.ts';
import { BOOKING_FIELDS, DAY_FIELDS, PACKAGE_CARDS, ROUTE_FIELDS, TRAVEL_MEDIA_SLOTS } from './travelFields.ts';
import {
  normalizeHighlights,
  setTravelMedia,
  type TravelRouteTemplate,
  updateTravelDayPlan,
  updateTravelPackage,
  updateTravelTemplate,
} from './travelTemplate.ts';

/**
 * Day cards come from resizeDayPlans, so a day can be drawn before it is stored.
 * updateTravelDayPlan resizes in the same way before it applies an edit, which is why the index of
 * a card is enough to find its day.
 */
export function TravelEditor({ form, change }: TemplateEditorProps) {
  const template = form.travelTemplate;
  // Binds a list of fields to the whole template. The fields hand over an edit function, not a
  // finished template, so the edit runs on the template in the form that the change receives.
  const table = (fields: readonly Field<TravelRouteTemplate>[]) => (
    <PairedFields fields={fields} values={template} onChange={(edit) => change(updateTravelTemplate(edit))} />
  );
  // Merges into the latest template instead of the drawn one; spreading `template` here would let
  // a change from an older drawing undo a newer one. The merge is shallow, so a nested value such
  // as themeMeta would have to be passed whole.
  const set = (changes: Partial<TravelRouteTemplate>) =>
    change(updateTravelTemplate((latest) => ({ ...latest, ...changes })));

  return (
    <>
      <FormSection
        title="旅行线路上架物料模板"
        hint="供应商直接填写准备好的线路文案、价格、行程与图片。保存草稿后提交平台，审核通过即按现有前台结构发布。"
        badge={<TonePill tone="gold" label="TravelRoute + Product" />}
      />
      <FormSection title="一、首屏与调性文案">
        {table(ROUTE_FIELDS)}
        <CleanedTextField
          label="核心亮点（每行一条）"
          placeholder={'例：莫尔格勒河看河弯和草坡\n例：恩和停一晚，看木刻楞和白桦林\n例：呼和诺尔湖边安排一段慢行'}
          value={normalizeHighlights(template.highlights).join('\n')}
          onChange={(typed) => set({ highlights: typed.split('\n') })}
        />
      </FormSection>

      <EvidenceSlotGroup
        title="二、视觉物料"
        hint="上传准备好的线路图片，首图必填，其余图片按实际内容补充；页面会把它们汇入旅行详情图集。"
        slots={TRAVEL_MEDIA_SLOTS}
        items={template.mediaUrls}
        onSlotChange={(slot, address) => change(setTravelMedia(slot, address))}
        note={template.visualDirection}
        notePlaceholder="可记录图片顺序、地点、季节或审核注意事项。"
        onNoteChange={(visualDirection) => set({ visualDirection })}
      />

      <FormSection title="三、价格、成团与预约">
        {PACKAGE_CARDS.map(({ title, fields }, index) => {
          // Cards and packages are matched by position alone, and the same index goes to
          // updateTravelPackage. Reordering PACKAGE_CARDS would put the heading 方案一 over another
          // package.
          const offer = template.packages[index];
          // A stored template may hold fewer packages than there are cards; a card without its
          // package is not drawn.
          return (
            offer && (
              <FormCard key={title} title={title}>
                <PairedFields
                  fields={fields}
                  values={offer}
                  onChange={(edit) => change(updateTravelPackage(index, edit))}
                />
              </FormCard>
            )
          );
        })}
        {table(BOOKING_FIELDS)}
      </FormSection>

      <FormSection title="四、每日行程" hint="天数会自动生成对应天数的填写区。请逐日填写标题、路线、安排、餐食和住宿。">
        {resizeDayPlans(template.days, template.dayPlans).map((plan, index) => (
          <FormCard key={plan.dayNumber} title={`第 ${plan.dayNumber} 天`}>
            <div className="route-day">
              <PairedFields
                fields={DAY_FIELDS}
                values={plan}
                onChange={(edit) => change(updateTravelDayPlan(index, edit))}
              />
            </div>
          </FormCard>
        ))}
      </FormSection>
    </>
  );
}
