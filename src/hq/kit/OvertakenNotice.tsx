import { ConsoleFacts, type Fact } from '#ui/console/ConsoleCard.tsx';
import { ConsoleNotice } from '#ui/console/ConsoleNotice.tsx';

/** Above a form whose record somebody else has saved meanwhile. `clashes`: what is stored where both have typed. */
export function OvertakenNotice({ clashes }: { clashes: readonly Fact[] }) {
  return (
    <ConsoleNotice>
      这份内容刚刚有了更新，您填写的部分已保留。
      {clashes.length > 0 && (
        <>
          以下几处您也改过，再次保存将以您填写的为准。现在保存的是：
          <ConsoleFacts facts={clashes} />
        </>
      )}
    </ConsoleNotice>
  );
}
