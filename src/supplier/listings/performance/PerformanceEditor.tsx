/*
 * Draws the form of a show and turns what is typed into edits that are handed to `change`. It
 * keeps no state of its own: values are read from the form and its performanceTemplate, and the
 * edits come from performanceEdits, made for the supplier's fence. Tables of fields are drawn by
 * PairedFields, each slot of the programme gets a card with a picture, and the gallery preview is
 * worked out from the template at each render.
 */
import type { ProgramSection } from '#catalogue/performances/record/performance.ts';
import { FormCard, FormSection } from '#supplier/listings/FormSection.tsx';
import type { TemplateEditorProps } from '#supplier/listings/form/kindTemplate.ts';
import { PairedFields } from '#supplier/listings/PairedFields.tsx';
import { ConsoleButton } from '#ui/console/ConsoleControls.tsx';
import { ConsoleNotice } from '#ui/console/ConsoleNotice.tsx';
import { FileThumb } from '#ui/files/PickedFiles.tsx';
import { CleanedTextField, FieldGrid, TextField } from '#ui/form/fields.tsx';
import { noticesText, performanceEdits, programSlotsOf } from './performanceEdits.ts';
import {
  CARD_FIELDS,
  CLOSING_FIELDS,
  INTRO_FIELDS,
  OPENING_FIELDS,
  type PerformanceFields,
  PROGRAM_FIELDS,
  PROGRAM_SECTION_HINTS,
  SOUNDSCAPE_FIELDS,
} from './performanceFields.ts';
import { buildPerformanceGallery, type GalleryFrame, performanceTemplateLabel } from './performanceTemplate.ts';
import { ShowPicture } from './ShowPicture.tsx';

/** In the order of the finished page. */
export function PerformanceEditor({ form, fence, change }: TemplateEditorProps) {
  const template = form.performanceTemplate;
  const edits = performanceEdits(fence);
  // The tables all show and edit the same template, so a field can move to another table without a
  // change to how it is stored.
  const table = (fields: PerformanceFields) => (
    <PairedFields
      fields={fields}
      values={template}
      onChange={(edit, path) => change(edits.updatePerformanceTemplate(edit, path))}
    />
  );
  // The first slot is split off because the soundscape stands between it and the rest of the
  // programme. Slots are numbered before the split: the first card of the programme is slot 1,
  // edits slot 1 and is headed '2.'. The hints serve as keys, so no two of them may be the same.
  const [opening, ...programme] = programSlotsOf(template).map((section, slot) => (
    <SectionCard
      key={PROGRAM_SECTION_HINTS[slot]}
      slot={slot}
      section={section}
      onChange={(edit) => change(edits.updateProgramSection(slot, edit))}
    />
  ));

  // Ticket price and seats are read from the general form, not from the template. The seats are a
  // plain field, changed on the latest form rather than the one of this render; the price has an
  // edit of its own. The visitor notices are typed as lines: noticesText writes them and
  // setVisitorNotices reads them back, so both must agree on the form of a line.
  return (
    <>
      <FormSection
        title="演出 / 现场体验专用模板"
        hint={`当前模板：${performanceTemplateLabel(template)}。填写顺序与成品详情页一致：图集与首屏、这一晚包含、开场段落、演出形式、演出流程、票价、演后续场与赴约须知。`}
        badge={<ConsoleButton onClick={() => change(edits.applyPerformanceExample)}>套用锡尼河范例</ConsoleButton>}
      >
        <p className="listing-aside">地域围栏：{fence.label}。演出发生地域必须与供应商协议地域一致。</p>
        <ConsoleNotice>
          这里上架的是演出介绍，页面上的场次为“场次待公布”。要卖票，请在供应商经营中台的“产品管理”里发布场次和票价。
        </ConsoleNotice>
      </FormSection>

      <FormSection title="一、卡片与首屏" hint="这些字段对应演出标签下的卡片，以及点击进入后的首屏信息。">
        {table(CARD_FIELDS)}
        <div className="listing-pairs">
          <FieldGrid>
            <TextField
              label="标准正价票（元）"
              placeholder="例：468"
              inputMode="decimal"
              value={form.retailPrice}
              onChange={(price) => change(edits.setTicketPrice(price))}
            />
            <TextField
              label="单场席位库存"
              placeholder="例：500"
              inputMode="numeric"
              value={form.inventory}
              onChange={(inventory) => change((latest) => ({ ...latest, inventory }))}
            />
          </FieldGrid>
        </div>
        <div className="listing-cover">
          <ShowPicture
            title="首图（必填）"
            hint="首图进入演出卡片和详情首屏，也是顶部图集第 1 张。后续图集会从下方演出流程配图自动补足，最多展示 5 张。"
            alt="演出首图"
            addressLabel="首图地址"
            uploadText="上传首图"
            address={template.images.hero}
            onChange={(address) => change(edits.setHero(address))}
          />
        </div>
        <GalleryPreview frames={buildPerformanceGallery(template)} />
        {table(INTRO_FIELDS)}
      </FormSection>

      <FormSection title="二、开场段落" hint="对应成品页里首屏正文之后的第一段，例如“暮色入场”。这一段会先于声景出现。">
        {opening}
      </FormSection>

      <FormSection
        title="三、演出形式"
        hint="对应成品页中的演出形式段落，填写电子声景、自然声、民歌关系、观众与演员的位置关系，不混入演后续场。"
      >
        {table(SOUNDSCAPE_FIELDS)}
      </FormSection>

      <FormSection
        title="四、演出流程"
        hint="对应声景之后继续出现的流程卡片。标题要短，正文陈述现场会发生什么；未填写的段落不会出现在成品页。"
      >
        {programme}
      </FormSection>

      <FormSection
        title="五、票价、演后续场与赴约须知"
        hint="对应成品页末段和“预约”按钮后的独立预约页：日历、人数、须知、总价和付款。"
      >
        {table(CLOSING_FIELDS)}
        <CleanedTextField
          label="详情页赴约须知（每行格式：标题：内容）"
          rows={6}
          placeholder={
            '例：开放时间：6月起，每周六、周日固定常态化开演。\n例：餐饮包含：票价含2小时演出、自助餐、奶茶。'
          }
          value={noticesText(template.noticeItems)}
          onChange={(typed) => change(edits.setVisitorNotices(typed))}
        />
        <p className="listing-aside">
          {
            '输出约束：演出标签下先显示演出卡片；点击进入详情页；点击“预约”进入独立日历 / 人数 / 须知 / 总价 / 付款页。这里不出现物流、快递、退换货等普通商品字段。'
          }
        </p>
      </FormSection>
    </>
  );
}

/**
 * For looking only, as the frames follow from the hero image and the sections' pictures. Without
 * frames the text says 0 and the row is left out. The position is the key, because titles may
 * repeat.
 */
function GalleryPreview({ frames }: { frames: GalleryFrame[] }) {
  return (
    <FormCard title="自动图集预览">
      <p className="listing-note">
        {`当前将生成 ${frames.length} 张顶部图集。首图必填；其它流程配图可不填，通常整场演出 1-5 张图就足够。`}
      </p>
      {frames.length > 0 && (
        <div className="show-frames">
          {frames.map(({ title, image }, position) => (
            <figure key={position}>
              <FileThumb url={image} alt="" />
              <figcaption>{title}</figcaption>
            </figure>
          ))}
        </div>
      )}
    </FormCard>
  );
}

interface SectionCardProps {
  slot: number;
  section: ProgramSection;
  /**
   * Takes a function instead of a finished section, so that two edits in a row both build on the
   * latest one and neither undoes the other.
   */
  onChange: (edit: (section: ProgramSection) => ProgramSection) => void;
}

function SectionCard({ slot, section, onChange }: SectionCardProps) {
  // The hint also stands in as the picture's alt text while the section has no title. A slot
  // beyond the list of hints gets an empty text, so its heading is only the number.
  const hint = PROGRAM_SECTION_HINTS[slot] ?? '';
  // Slots count from 0 and headings from 1. Slot 0 is the opening and has a field table of its
  // own. A new picture replaces just the image of the latest section, so texts typed meanwhile
  // stay.
  return (
    <FormCard title={`${slot + 1}. ${hint}`}>
      <div className="show-section">
        <PairedFields fields={slot === 0 ? OPENING_FIELDS : PROGRAM_FIELDS} values={section} onChange={onChange} />
        <ShowPicture
          title="段落配图"
          alt={section.title || hint}
          addressLabel="段落配图"
          uploadText="上传"
          address={section.image}
          onChange={(image) => onChange((latest) => ({ ...latest, image }))}
        />
      </div>
    </FormCard>
  );
}
