/*
 * Renders the principal's application: basic data, written accounts of the work, and evidence.
 * State and actions come from useContentRoleForm with PRINCIPAL_FORM, and each section reads
 * values and reports edits through the same change function. The frame with banner, signing and
 * submission is left to ContentRolePage, which receives the whole form object.
 */
import { ContentRolePage } from '#applications/contentRole/ContentRolePage.tsx';
import { useContentRoleForm } from '#applications/contentRole/useContentRoleForm.ts';
import { ApplicationMaterialList, type MaterialList } from '#applications/frame/ApplicationMaterialList.tsx';
import { ApplicationSection } from '#applications/frame/ApplicationPage.tsx';
import { TerritoryFields } from '#applications/frame/TerritoryFields.tsx';
import { useApplicantKey } from '#applications/frame/useApplicationForm.ts';
import { type Field, FieldTable } from '#ui/form/FieldTable.tsx';
import { TextField } from '#ui/form/fields.tsx';
import { PRINCIPAL_FORM, type PrincipalValues, principalApplicationBanner } from './principalApplication.ts';

/**
 * Accounts are required unless the last argument says otherwise. That sets the mark in the form;
 * the refusal itself comes from findingsOf, so the two have to agree.
 */
const account = (path: Field<PrincipalValues>['path'], label: string, placeholder: string, required = true) =>
  ({ path, label, placeholder, required, kind: 'area', rows: 3 }) satisfies Field<PrincipalValues>;

const ABILITIES = [
  account('contentExperience', '内容工作经历', '代表项目或长期服务经验'),
  account('artistCollaborationDescription', 'Quenlo人物协作说明', '已经合作或计划协作的Quenlo人物，以及合作关系说明'),
  account('contentPlanningCapability', '内容策划与提交能力', '内容策划、拍摄组织、资料整理和作品代提交能力'),
  account('localCoordinationCapability', '协作协调能力', '与Quenlo人物、机构及平台进行内容协作的协调能力'),
  account('cooperationBoundary', '合作边界（选填）', '需要平台注意的事项', false),
];

/**
 * The cap appears again as a written number in chooseText, so change both. It does not shorten a
 * longer list that comes from an earlier application.
 */
const EVIDENCE: MaterialList<'contentEvidenceUrls'> = {
  path: 'contentEvidenceUrls',
  label: '审核证据',
  hidesLabel: true,
  accept: 'image/*,video/*',
  cap: 6,
  chooseText: () => '上传图片或视频（最多 6 份）',
  emptyText: '尚未添加内容案例或协作证明',
  readFailure: '材料读取失败，请重新选择。',
};

/**
 * A changed applicant key remounts the form, so one applicant's component state is not shown to
 * the next.
 */
export function ApplyPrincipal() {
  return <PrincipalForm key={useApplicantKey()} />;
}

function PrincipalForm() {
  const form = useContentRoleForm(PRINCIPAL_FORM);
  // isReading also holds back the territory fields, while the accounts and the evidence depend on
  // isLocked alone. The name field is disabled at all times and just displays the value.
  const { values, change, isLocked, isReading, isSubmitting } = form;
  return (
    <ContentRolePage
      form={form}
      title="申请主理人"
      intro="主理人只负责内容协作、Quenlo人物关系和作品提交，不承担旅行经营。"
      banner={principalApplicationBanner(form.isRoleHeld, form.application)}
      submitLabel={isSubmitting ? '提交中…' : isLocked ? '当前申请处理中' : '提交申请'}
      signing={{
        hint: '提交主理人身份申请时，由本人同步签署主理人内容协作与管理分润协议；平台审核与本人签署分别留痕。',
      }}
    >
      <ApplicationSection title="基本资料">
        <TextField disabled label="实名认证姓名" placeholder="实名认证姓名" value={values.realName} />
        <TerritoryFields
          values={values}
          onChange={change}
          hint="请选择主要开展内容协作的城市，不产生旅行或电商经营权限。"
          disabled={isLocked || isReading}
        />
      </ApplicationSection>

      <ApplicationSection title="内容协作能力">
        <FieldTable fields={ABILITIES} values={values} onChange={change} disabled={isLocked} />
      </ApplicationSection>

      <ApplicationSection title="审核证据">
        <ApplicationMaterialList list={EVIDENCE} values={values} onChange={change} disabled={isLocked} />
        <p className="application-note">材料仅用于身份审核，不自动作为公开内容发布。</p>
      </ApplicationSection>
    </ContentRolePage>
  );
}
