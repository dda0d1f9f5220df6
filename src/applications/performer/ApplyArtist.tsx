/*
 * Renders the application form for the performer role from the values and flags that
 * useContentRoleForm returns for PERFORMER_FORM. Edits in a field, the territory picker or a
 * material list go out through the same change function and come back as new values on the next
 * render. The form object is also handed whole to ContentRolePage, which frames the sections below
 * it. Rules on what may be submitted live in performerApplication.ts; the markup here mirrors them
 * in labels and required marks.
 */
import { ContentRolePage } from '#applications/contentRole/ContentRolePage.tsx';
import { useContentRoleForm } from '#applications/contentRole/useContentRoleForm.ts';
import { ApplicationMaterialList, type MaterialList } from '#applications/frame/ApplicationMaterialList.tsx';
import { ApplicationSection } from '#applications/frame/ApplicationPage.tsx';
import { TerritoryFields } from '#applications/frame/TerritoryFields.tsx';
import { useApplicantKey } from '#applications/frame/useApplicationForm.ts';
import { ETHNIC_GROUPS, isKnownEthnicGroup, normalizeEthnicLabel } from '#records/person/ethnicLabels.ts';
import { type Field, FieldTable } from '#ui/form/FieldTable.tsx';
import { FieldGrid, SelectField, TextField } from '#ui/form/fields.tsx';
import {
  MATERIALS_CAP,
  PERFORMER_FORM,
  type PerformerValues,
  performerApplicationBanner,
} from './performerApplication.ts';

/**
 * The required mark on reason has its counterpart in findingsOf, which refuses a blank reason. The
 * other two have no row there, so they may stay empty. Change both places together.
 */
const BACKGROUND: Field<PerformerValues>[] = [
  { path: 'experience', kind: 'area', rows: 3, label: '从艺经历（选填）', placeholder: '填写长期经历或代表性项目' },
  {
    path: 'portfolio',
    kind: 'area',
    rows: 3,
    label: '作品或背景补充（选填）',
    placeholder: '填写代表作品、获奖或平台认证等背景',
  },
  {
    path: 'reason',
    kind: 'area',
    required: true,
    label: '入驻依据',
    placeholder: '说明申请Quenlo身份的实际经历、代表作品或可核验背景',
  },
];

/**
 * Each path names a string[] field of PerformerValues and doubles as the React key, so no two
 * entries may share one.
 */
const MATERIALS: MaterialList<'videoMaterials' | 'certMaterials'>[] = [
  {
    path: 'videoMaterials',
    label: '表演样片',
    accept: 'video/*',
    cap: MATERIALS_CAP,
    // The 3 is written out in the text, so it has to be changed along with MATERIALS_CAP. With a
    // count of 2 the button reads 2/3; with 0 it names the kind of file instead.
    chooseText: (count) => (count > 0 ? `样片已添加 ${count}/3 份` : '演唱/演奏样片'),
    emptyText: '尚未添加',
  },
  {
    path: 'certMaterials',
    label: '证明材料',
    accept: 'image/*',
    cap: MATERIALS_CAP,
    chooseText: (count) => (count > 0 ? `证明已添加 ${count}/3 份` : '机构/获奖证明'),
    emptyText: '尚未添加',
  },
];

/**
 * The hook must be called out here, because a component cannot set its own key. When the key
 * changes, React mounts a fresh PerformerForm, and the state of the previous one does not carry
 * over.
 */
export function ApplyArtist() {
  return <PerformerForm key={useApplicantKey()} />;
}

function PerformerForm() {
  const form = useContentRoleForm(PERFORMER_FORM);
  const { user, values, change, isLocked, isReading, isSubmitting } = form;
  // Reading is tested before the lock, so a form that is both says it is reading. The submit label
  // below puts isSubmitting ahead of both.
  const restingLabel = isReading ? '正在读取申请状态...' : isLocked ? '当前申请处理中' : '提交申请';
  // Shared props for the string fields, to be spread first: the real name then overrides disabled,
  // since a verified name may not be edited, and the ethnicity select overrides value with that of
  // ethnicChoiceOf.
  const text = (path: 'realName' | 'agency' | 'ethnicityLabel' | 'ethnicCommunityLabel') => ({
    path,
    value: values[path],
    disabled: isLocked,
    // The computed key makes a patch of one field, such as { agency: 'x' }, and leaves merging it
    // to change.
    onChange: (value: string) => change({ [path]: value }),
  });

  return (
    <ContentRolePage
      form={form}
      title="申请Quenlo身份"
      heading="填写Quenlo身份申请资料"
      intro="填写实名、经历和作品资料。审核通过后开通Quenlo身份。"
      banner={performerApplicationBanner(form.isRoleHeld, form.application)}
      submitLabel={isSubmitting ? '提交中...' : restingLabel}
      closingNote="申请提交后进入平台审核；民族、地域和审核证据不会自动公开。"
      signing={{
        hint: '提交Quenlo身份申请时，由本人同步签署Quenlo内容合作协议；平台审核与本人签署分别留痕，互不替代。',
        eyebrow: 'Quenlo协议内容',
      }}
    >
      <ApplicationSection title="实名核身与机构背景">
        <FieldGrid>
          <TextField
            {...text('realName')}
            required
            label="真实姓名"
            placeholder="与实名认证信息一致"
            disabled={isLocked || user?.isRealNameVerified}
          />
          <TextField {...text('agency')} label="所属机构／厂牌（选填）" placeholder="填写可核验的机构或厂牌名称" />
        </FieldGrid>
        <TerritoryFields
          values={values}
          onChange={change}
          hint="请选择长期从事演出、传承或内容活动的主要城市；该信息由平台审核确认。"
          disabled={isLocked || isReading}
        />
        <FieldGrid>
          <SelectField
            {...text('ethnicityLabel')}
            {...ethnicChoiceOf(values.ethnicityLabel)}
            label="标准民族（必填）"
          />
          <TextField
            {...text('ethnicCommunityLabel')}
            label="族群 / 地方称谓（选填）"
            placeholder="例如：布里亚特 / 梅里斯"
            help="与平台代填一致：民族和族群／地区称谓分开保存，展示时自动组合为“族群或地区·民族”。"
          />
        </FieldGrid>
        <FieldTable fields={BACKGROUND} values={values} onChange={change} disabled={isLocked} />
      </ApplicationSection>

      <ApplicationSection title="审核材料上传">
        <FieldGrid>
          {MATERIALS.map((list) => (
            <ApplicationMaterialList
              key={list.path}
              list={list}
              values={values}
              onChange={change}
              disabled={isLocked}
            />
          ))}
        </FieldGrid>
        <p className="application-note">
          每类材料最多提交 3 份，至少提交 1 份。证明材料可包含机构证明、获奖证书或其他可核验资料。
        </p>
      </ApplicationSection>
    </ContentRolePage>
  );
}

/** A name that isn't a standard one stays in sight, as what has to be changed. */
function ethnicChoiceOf(held: string) {
  // A blank or whitespace-only value is not odd and leads to the plain choice. An odd one is still
  // refused at submission, because findingsOf asks the same isKnownEthnicGroup.
  const isOdd = held.trim() !== '' && !isKnownEthnicGroup(held);
  // The value needs a matching option to be displayed, hence the extra entry for an odd name. A
  // known name goes through normalizeEthnicLabel, so that it matches an entry of ETHNIC_GROUPS.
  return {
    value: isOdd ? held : (normalizeEthnicLabel(held) ?? ''),
    options: [
      { value: '', label: '请选择民族' },
      ...(isOdd ? [{ value: held, label: `当前记录：${held}（请改选标准项）` }] : []),
      ...ETHNIC_GROUPS.map((name) => ({ value: name, label: name })),
    ],
  };
}
