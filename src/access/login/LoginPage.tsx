/*
 * Joins the login form to what `useLogin` holds: the form's props are passed on in one spread,
 * while the agreement buttons and two dialogs are added here. A button stores its preview, which
 * opens the agreement dialog, and closing sets it back to null. The notice works likewise, with an
 * empty text for closed.
 */
import { AgreementDialog } from '#ui/dialogs/AgreementDialog.tsx';
import { NoticeDialog } from '#ui/dialogs/NoticeDialog.tsx';
import { AccountLoginForm } from './AccountLoginForm.tsx';
import { useLogin } from './useLogin.ts';

/** The door of the product: login, registration and password reset on one page. */
export function LoginPage() {
  const { form, agreements, openAgreement, setOpenAgreement, notice, confirmNotice } = useLogin();
  // A document without a preview keeps its button disabled; after a failed load the retry stands
  // beside the two.
  const documents = [
    { label: '查看《用户服务协议》', preview: agreements.terms },
    { label: '查看《隐私政策》', preview: agreements.privacy },
  ];
  return (
    <AccountLoginForm
      {...form}
      agreements={
        <>
          {documents.map(({ label, preview }) => (
            <button key={label} type="button" disabled={!preview} onClick={() => preview && setOpenAgreement(preview)}>
              {label}
            </button>
          ))}
          {agreements.hasFailed && (
            <p className="account-agreements-failure" role="alert">
              账号协议暂时无法加载。
              <button type="button" onClick={() => agreements.reload()}>
                重新加载
              </button>
            </p>
          )}
        </>
      }
    >
      <AgreementDialog
        open={openAgreement !== null}
        agreement={openAgreement}
        onClose={() => setOpenAgreement(null)}
        eyebrow="账号协议"
        tone="platform"
      />
      <NoticeDialog open={notice !== ''} message={notice} onConfirm={confirmNotice} />
    </AccountLoginForm>
  );
}
