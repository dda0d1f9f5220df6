import { useNavigate } from 'react-router';
import { goBackOrFallback } from '#core/navigation.ts';
import { NoticeDialog } from '#ui/dialogs/NoticeDialog.tsx';

/** For whoever was led here from a console, none of which fits on a phone. Closing it leads back to where they were. */
export function ComputerNotice() {
  const navigate = useNavigate();
  return (
    <NoticeDialog
      open
      title="请在电脑上打开"
      message="工作台需要在电脑上使用。请用电脑浏览器登录QuenloTavrin网页版，从“个人中心”进入。"
      confirmLabel="知道了"
      onConfirm={() => goBackOrFallback(navigate)}
    />
  );
}
