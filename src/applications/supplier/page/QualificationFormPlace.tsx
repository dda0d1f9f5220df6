/*
 * Loads the qualification form on demand and keeps its place with a message until it is there.
 * Before a scope is chosen the message asks for one; a failed loading offers a retry.
 */
import { ReadFailure } from '#applications/frame/ReadFailure.tsx';
import type { SupplierQualificationFormProps } from '#applications/supplier/form/SupplierQualificationForm.tsx';
import { useLateFile } from '#applications/supplier/useLateFile.ts';

/** Where the findings about the form's fields lead while it isn't there. */
export const FORM_PLACE_FIELD = 'qualificationIntake';

/**
 * Stands outside the component so that each render passes the same function to `useLateFile`.
 */
const loadForm = () => import('#applications/supplier/form/SupplierQualificationForm.tsx');

/** The form's files come with the first scope. */
export function QualificationFormPlace(props: SupplierQualificationFormProps) {
  const hasScope = props.businessScopes.length > 0;
  const { status, data, message, reload } = useLateFile(loadForm, hasScope);
  if (data) return <data.SupplierQualificationForm {...props} />;
  return (
    <div data-field={FORM_PLACE_FIELD}>
      {status === 'failed' ? (
        <ReadFailure what="资质表单读取失败" message={message} retryLabel="重新读取表单" onRetry={reload} />
      ) : (
        <p className="form-place">
          {hasScope ? '正在读取资质表单…' : '先选择经营类目，系统会只展示该行业需要的证照位置。'}
        </p>
      )}
    </div>
  );
}
