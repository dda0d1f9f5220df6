/*
 * Draws the three picture groups of a goods listing, each with a free-text note. One table says
 * where in the form a group's pictures and note live, and the component turns each entry into the
 * same kind of slot group. Reads come from the rendered `form`, while edits go to `change` as
 * functions of the latest form, so an edit to one slot does not overwrite others made since the
 * render.
 */
import { textOf } from '#core/serverValues.ts';
import { EvidenceSlotGroup } from '#supplier/listings/evidence/EvidenceSlotGroup.tsx';
import {
  BRAND_MEDIA_SLOTS,
  PROOF_EVIDENCE_SLOTS,
  RAW_EVIDENCE_SLOTS,
  withSlot,
} from '#supplier/listings/evidence/slots.ts';
import type { TemplateEditorProps } from '#supplier/listings/form/kindTemplate.ts';
import { valueAt, withValueAt } from '#ui/form/paths.ts';

/**
 * `list` is a top-level key of the form, while `notePath` may be dotted, because the brand note
 * sits inside `brandOriginFacts`. `as const` keeps both as literal types, which lets `form[list]`
 * be indexed by name.
 */
const GROUPS = [
  {
    list: 'brandMediaUrls',
    notePath: 'brandOriginFacts.publicNotes',
    slots: BRAND_MEDIA_SLOTS,
    title: '品牌方 / 产地图片',
    hint: '用于品牌方介绍页，固定 3 张：场域全貌、生产条件、规模或资质补充。不要上传商品肉图、包装图或销售图。',
    notePlaceholder: '可粘贴 AI 输出的品牌方 / 产地图片提示词，也可补充这些图片分别呈现什么。',
  },
  {
    list: 'rawMediaUrls',
    notePath: 'rawMediaNote',
    slots: RAW_EVIDENCE_SLOTS,
    title: '真实实拍证据包',
    hint: '商品详情图固定 6 张：商品全貌、感官细节、制作 / 食用过程、使用 / 场景比例、来处 / 原料 / 工序、到手状态 / 履约形态。可上传实拍图，也可上传按提示词生成后的效果图。',
    notePlaceholder: '可粘贴 AI 输出的详情图提示词，也可补充拍摄时间、批次、尺寸、口感、材质或当前实物状态。',
  },
  {
    list: 'proofMediaUrls',
    notePath: 'proofMediaNote',
    slots: PROOF_EVIDENCE_SLOTS,
    title: '证明素材包',
    hint: '证明素材固定 3 张：规格标签、产地 / 工艺 / 主体证明、批次 / 检测 / 物流证明。供应商可上传真实凭证或用于页面呈现的证明型视觉材料。',
    notePlaceholder: '可粘贴 AI 输出的证明素材提示词，也可说明产地来源、工艺过程、包装规格、证书信息或平台核对点。',
  },
] as const;

export function GoodsEvidence({ form, change }: Pick<TemplateEditorProps, 'form' | 'change'>) {
  // `list` and `notePath` are kept out of the spread, since they address the form; the rest of the
  // entry passes straight through as props.
  return GROUPS.map(({ list, notePath, ...group }) => (
    <EvidenceSlotGroup
      key={list}
      {...group}
      items={form[list]}
      onSlotChange={(index, url) =>
        change((latest) => ({ ...latest, [list]: withSlot(latest[list], group.slots, index, url) }))
      }
      note={textOf(valueAt(form, notePath))}
      onNoteChange={(note) => change((latest) => withValueAt(latest, notePath, note))}
    />
  ));
}
