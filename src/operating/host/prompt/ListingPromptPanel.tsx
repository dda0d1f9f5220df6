/*
 * Shows the finished prompt in a read-only field with a button that copies it and reports the
 * outcome.
 */
import { Copy } from 'lucide-react';
import { useActions } from '#ui/console/actions.tsx';
import { ConsoleSection } from '#ui/console/CommercePrimitives.tsx';
import { ConsoleButton } from '#ui/console/ConsoleControls.tsx';
import { TextAreaField } from '#ui/form/fields.tsx';

export function ListingPromptPanel({ prompt }: { prompt: string }) {
  const { tell } = useActions();

  async function copyPrompt() {
    // The write rejects when the browser denies it, and on an insecure page `navigator.clipboard`
    // is undefined and the call throws. Both end in the message that asks for copying by hand,
    // which the read-only field still allows.
    try {
      await navigator.clipboard.writeText(prompt);
      tell({ tone: 'green', text: '民宿上架提示词已复制。请交给外部工具或人工整理成品物料，再粘贴或上传回本页。' });
    } catch {
      tell({ tone: 'red', text: '复制失败，请手动选中提示词内容复制。' });
    }
  }

  return (
    <ConsoleSection
      title="民宿上架物料整理说明"
      subtitle="先把真实事实填到本页，再复制提示词给外部工具或人工整理展示文案、图片提示词、预订提醒和平台审核说明后粘贴回来。"
      action={
        <ConsoleButton icon={Copy} onClick={copyPrompt}>
          复制提示词
        </ConsoleButton>
      }
    >
      <TextAreaField label="民宿上架提示词" hidesLabel readOnly rows={10} value={prompt} />
    </ConsoleSection>
  );
}
