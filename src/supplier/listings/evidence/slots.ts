/** Slot i stands for entry i of a list of picture addresses. */
export type EvidenceSlot = readonly [label: string, hint: string];

export const RAW_EVIDENCE_SLOTS: readonly EvidenceSlot[] = [
  ['商品全貌', '完整拍到商品正面或主体本体，不裁掉关键轮廓。'],
  ['感官细节', '展示材质、纹理、色泽、工艺或真实细部。'],
  ['制作 / 食用过程', '展示真实制作、加工、冲泡、食用或使用过程。'],
  ['使用 / 场景比例', '通过手持、桌面摆放或真实使用场景说明尺寸比例。'],
  ['来处 / 原料 / 工序', '展示原料、来处、关键工序或真实生产条件。'],
  ['到手状态 / 履约形态', '展示包装、装箱、冷链、快递或顾客实际收到的状态。'],
];

export const PROOF_EVIDENCE_SLOTS: readonly EvidenceSlot[] = [
  ['规格标签', '外包装、规格标签、配料表、尺寸、重量或编码信息。'],
  ['产地 / 工艺 / 主体证明', '产地证明、工艺记录、主体资质或可公开证书。'],
  ['批次 / 检测 / 物流证明', '批次记录、检测材料、出库单据或物流履约证明。'],
];

export const BRAND_MEDIA_SLOTS: readonly EvidenceSlot[] = [
  ['产地 / 场域全貌', '范例：牧场、酒坊、水源地、工坊、仓储或加工场域的真实全貌，不上传商品特写。'],
  ['生产 / 制作条件', '范例：草场、水源、设备、工位、原料区、发酵区、晾晒区等能证明条件的真实画面。'],
  ['规模 / 资质补充', '范例：批次记录、合作规模、产能留档、场地证明或可公开的经营证据。'],
];

/** The other pictures keep their places, also in a list that was shorter than its slots. */
export const withSlot = (items: readonly string[], slots: readonly EvidenceSlot[], index: number, url: string) =>
  slots.map((_, position) => (position === index ? url : (items[position] ?? '')));
