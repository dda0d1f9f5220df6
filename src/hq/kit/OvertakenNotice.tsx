import { ConsoleFacts, type Fact } from '#ui/console/ConsoleCard.tsx';
import { ConsoleNotice } from '#ui/console/ConsoleData.tsx';

/** Above a form whose record somebody else has saved meanwhile. `clashes`: what is stored where both have typed. */
export function OvertakenNotice({ clashes }: { clashes: readonly Fact[] }) {
  return (
    <ConsoleNotice>
      这份内容刚刚被他人更新，您填写的部分已保留。
      {clashes.length > 0 && (
        <>
          以下几处双方都改过，再次保存将以您填写的为准。他人保存的是：
          <ConsoleFacts facts={clashes} />
        </>
      )}
    </ConsoleNotice>
  );
}
