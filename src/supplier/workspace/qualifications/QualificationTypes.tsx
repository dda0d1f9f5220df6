/*
 * Offers the documents of a category as buttons, each with how far it is needed and where it
 * stands. The rows come from the catalogue and the standing from the supplier's stored papers.
 * Required and alternative documents are in plain sight, optional and conditional ones in folds.
 * The choice itself is held by the parent: a press only reports the type through onChoose.
 */
import { qualificationRows } from '#catalogue/published/governance/qualificationSets.ts';
import { reviewStatusLabel } from '#catalogue/published/governance/reviewStatus.ts';
import { Block } from '#supplier/workspace/Block.tsx';
import { TonePill } from '#ui/console/CommercePrimitives.tsx';
import { qualificationOfType, qualificationProgress, type SupplierQualification } from './supplierQualification.ts';

const NEEDS: Readonly<Record<string, string>> = {
  REQUIRED: '需要提交',
  ALTERNATIVE: '同组任选一项',
  OPTIONAL: '选填，不影响资质完成',
  CONDITIONAL: '符合该情况时提交',
};

const FOLDS = [
  ['OPTIONAL', '选填佐证（不影响资质完成）'],
  ['CONDITIONAL', '按实际经营情况补充'],
] as const;

interface QualificationTypesProps {
  categoryCode: string;
  /** Those of the category; none until they are read. */
  stored: readonly SupplierQualification[] | undefined;
  unread: string;
  chosen: string;
  onChoose: (type: string) => void;
}

/** The documents that a category knows, each with where it stands. */
export function QualificationTypes({ categoryCode, stored, unread, chosen, onChoose }: QualificationTypesProps) {
  const rows = qualificationRows(categoryCode);
  // The fallback to an empty list merely keeps the count computable; the badge is left out until
  // the papers are read, so no false 0 is shown.
  const { completed, total } = qualificationProgress(stored ?? [], categoryCode);

  // The unread case has to come first, or a failed read would be shown as "not uploaded". An
  // approved bank account proof reads as kept on file, because it is no condition for operating;
  // its other statuses have the usual labels.
  function standingOf(type: string) {
    if (!stored) return unread;
    const status = qualificationOfType(stored, type)?.status;
    if (status === undefined) return '尚未上传';
    return type === 'SETTLEMENT_BANK_ACCOUNT_PROOF' && status === 'APPROVED' ? '已留存' : reviewStatusLabel(status);
  }

  // Filters the rows and so keeps the catalogue's order: required and alternative documents may be
  // mixed in one group.
  const buttons = (...kinds: string[]) => (
    <div className="workspace-choices">
      {rows
        .filter(({ kind }) => kinds.includes(kind))
        .map(({ qualificationType: type, label, kind }) => (
          <button key={type} type="button" aria-pressed={type === chosen} onClick={() => onChoose(type)}>
            <b>{label}</b>
            <small>{`${NEEDS[kind]} · ${standingOf(type)}`}</small>
          </button>
        ))}
    </div>
  );

  // With 1 of 2 on file the badge is gold, with 2 of 2 green. A fold is drawn only if the category
  // has a row of its kind, so none opens on nothing.
  return (
    <Block
      title="请选择要上传的证照"
      badge={
        stored && (
          <TonePill label={`必需项已有材料 ${completed}/${total}`} tone={completed < total ? 'gold' : 'green'} />
        )
      }
    >
      {buttons('REQUIRED', 'ALTERNATIVE')}
      {FOLDS.filter(([kind]) => rows.some((row) => row.kind === kind)).map(([kind, title]) => (
        <details key={kind} className="workspace-fold">
          <summary>{title}</summary>
          {buttons(kind)}
        </details>
      ))}
      {categoryCode === 'TRAVEL_DOMESTIC' && (
        <div className="workspace-box">
          <p>
            <b>必需项：</b>
            营业执照、旅行社业务经营许可证和平台经营合规声明。普通营业执照不能替代旅行社业务经营许可证；平台声明只需在线确认，不是政府证件。
          </p>
          <p>
            <b>持续合规：</b>
            责任保险和质量保证金／依法适用的担保方式仍是旅行社持续义务，但证明文件在本平台改为选填。请在平台声明中如实确认持续有效；平台抽查或信息变化时可要求补充。
          </p>
          <p>
            如果本主体只是渠道或资源提供者，请不要借用其他旅行社许可证继续填写，应联系平台登记并核验实际经营旅行社及合作关系。开户许可证／银行账户证明只进入结算资料，不作为经营资质通过条件；分社和服务网点备案仅在实际设立时适用。每个槽位只放同一种材料。
          </p>
        </div>
      )}
    </Block>
  );
}
