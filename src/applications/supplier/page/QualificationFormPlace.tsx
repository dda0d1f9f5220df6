import { ReadFailure } from '#applications/frame/ReadFailure.tsx';
import type { SupplierQualificationFormProps } from '#applications/supplier/form/SupplierQualificationForm.tsx';
import { useServerData } from '#core/data/useServerData.ts';

const loadForm = () => import('#applications/supplier/form/SupplierQualificationForm.tsx');

/** The form's files come with the first scope. Not as a lazy screen, whose reload after a failure would lose all typing. */
export function QualificationFormPlace(props: SupplierQualificationFormProps) {
  const hasScope = props.businessScopes.length > 0;
  const { status, data, message, reload } = useServerData([], loadForm, { enabled: hasScope });
  if (status === 'failed') {
    return <ReadFailure what="资质表单读取失败" message={message} retryLabel="重新读取表单" onRetry={reload} />;
  }
  if (data) return <data.SupplierQualificationForm {...props} />;
  return (
    <p className="form-place">
      {hasScope ? '正在读取资质表单…' : '先选择经营类目，系统会只展示该行业需要的证照位置。'}
    </p>
  );
}
