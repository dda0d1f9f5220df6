/*
 * Describes the fields of the operating profile dialog for each kind of identity. profileFormOf
 * picks one of three fixed forms, and the small builders above them keep the repeated parts alike.
 * Each path names a text of ProfileTexts, so a form decides what can be edited but not what is
 * sent.
 */
import type { Field } from '#ui/form/FieldTable.tsx';
import type { ProfileTexts } from './operatingProfile.ts';

type ProfileField = Field<ProfileTexts>;

const area = (path: ProfileField['path'], label: string, rows: number, placeholder?: string): ProfileField => ({
  path,
  label,
  kind: 'area',
  rows,
  placeholder,
});

/**
 * Returns a copy. The dialog reads the flag to hold back the submit button and to extend the
 * label.
 */
const required = (field: ProfileField): ProfileField => ({ ...field, required: true });

/**
 * One line becomes one entry when the update is built, so an entry cannot span lines.
 */
const ONE_PROOF_A_LINE = '每行一个证据链接或材料记录';

const entityFields = (noun: string): ProfileField[] => [
  required({ path: 'companyName', label: `${noun}主体名称` }),
  { path: 'displayName', label: '对外展示名称（选填）' },
  required({ path: 'contactPhone', label: '联系电话', kind: 'tel', autoComplete: 'off' }),
];

/**
 * Closes each of the three forms. It opens blank, so nothing can be submitted before new grounds
 * are typed.
 */
const REASON = required(area('reason', '本次档案更新依据', 3, '说明修改内容、资料来源和核验情况'));

const PRINCIPAL = {
  noun: '主理人',
  fields: [
    required(area('contentExperience', '内容工作经历', 3, '代表项目、长期服务或内容工作经历')),
    required(area('artistCollaborationDescription', 'Quenlo人物协作说明', 3, '已合作或计划协作的Quenlo人物与合作关系')),
    required(
      area('contentPlanningCapability', '内容策划与提交能力', 3, '内容策划、拍摄组织、资料整理与作品代提交能力'),
    ),
    required(area('localCoordinationCapability', '协作协调能力', 3, '与艺人、机构及平台的协作协调能力')),
    area('cooperationBoundary', '合作边界（选填）', 2, '主理人只负责内容协作，可补充具体边界'),
    area('contentEvidenceText', '内容案例 / 协作证明（选填）', 3, ONE_PROOF_A_LINE),
    REASON,
  ],
};

const COMPANION = {
  noun: 'Tavrin',
  fields: [
    ...entityFields('Tavrin'),
    required(area('coordinateProof', '可核查的在地说明', 3)),
    required(area('hostingCapability', '可接待 / 可落位能力', 3)),
    required(area('diningCapability', '在地饮食 / 餐食能力', 3)),
    area('activityCapability', '在地活动能力（选填）', 2),
    area('storyCapability', '在地讲述能力（选填）', 2),
    area('serviceNotes', '服务补充（选填）', 2),
    area('matchNotes', '合作备注（选填）', 2),
    area('landscapeMediaText', '在地风景 / 景观材料（选填）', 3, '每行一个材料链接或记录'),
    area('landscapeEvidenceText', '在地证明（选填）', 3, '每行一个证据链接或记录'),
    area('complianceDocsText', '身份 / 在地合规证明（选填）', 3, ONE_PROOF_A_LINE),
    REASON,
  ],
};

/**
 * businessCode is shown but cannot be edited here, and it still travels with the update. The
 * satisfies clause keeps its path a literal; as a plain string it would not fit ProfileField.
 */
const SUPPLIER = {
  noun: '供应商',
  fields: [
    ...entityFields('供应商'),
    { path: 'businessCode', label: '平台统一编码', readOnly: true },
    area('complianceDocsText', '供应商合规证明（选填）', 3, ONE_PROOF_A_LINE),
    REASON,
  ] satisfies ProfileField[],
};

/**
 * Any other kind falls to the supplier form, in line with openOperatingProfileEdit, which looks
 * such kinds up under SUPPLIER. The comparison is exact: "tavrin" in lower case would get the
 * supplier form.
 */
export function profileFormOf(applicationKind: string): { noun: string; fields: ProfileField[] } {
  if (applicationKind === 'PRINCIPAL_CONTENT') return PRINCIPAL;
  return applicationKind === 'TAVRIN' ? COMPANION : SUPPLIER;
}
