/*
 * Lets the supplier type or scan a product code and fills the form from the platform's answer.
 * Both ways end in `lookUp`, which sends the code and merges a match into the form by `withMatch`.
 * The form itself belongs to the parent and is changed only through `change`; kept here are the
 * scanner's state, the lookup and the code last asked for.
 */
import { Camera, ScanBarcode } from 'lucide-react';
import { useRef, useState } from 'react';
import { useWrite } from '#core/data/useWrite.ts';
import { useIsShown } from '#core/useIsShown.ts';
import type { TemplateEditorProps } from '#supplier/listings/form/kindTemplate.ts';
import { browserFeedback } from '#ui/browser/browserFeedback.ts';
import { ConsoleButton, ConsoleChoice } from '#ui/console/ConsoleControls.tsx';
import { TextField } from '#ui/form/fields.tsx';
import { BarcodeScanDialog } from './BarcodeScanDialog.tsx';
import { resolveCommodityCode, withMatch } from './commodityCode.ts';

const SOURCE_MODES = [
  { value: 'STANDARD_CODED', label: '标准品扫码 / 录码' },
  { value: 'NONSTANDARD_MANUAL', label: '非标手作录入' },
];

export function CommodityCodeEntry({ form, change }: Pick<TemplateEditorProps, 'form' | 'change'>) {
  const [isScannerOpen, setScannerOpen] = useState(false);
  const lookup = useWrite(resolveCommodityCode, {
    key: (code) => code,
    failure: '当前未命中商品码库，请继续手工补录',
    isSilent: true,
  });

  // Only the answer to the last code counts, and only while its form is there to be filled.
  const awaitedCode = useRef('');
  const isShown = useIsShown();

  async function lookUp(typed: string) {
    const code = typed.trim();
    // A code of spaces alone counts as empty and is not sent.
    if (!code) return browserFeedback.alert('请先输入或扫码录入商品编码');
    awaitedCode.current = code;
    const { answer: match, failure } = await lookup.submit(code);
    // If A is sent and then B, the ref holds B when the answer to A arrives, and that answer is
    // dropped without an alert.
    if (awaitedCode.current !== code || !isShown.current) return;
    if (failure) browserFeedback.alert(failure.message);
    if (!match) return;
    // Merges into the form as it is now, not as it was when the code was sent: a name typed during
    // the lookup is seen by `withMatch` and kept.
    change((latest) => withMatch(latest, match));
    browserFeedback.alert('已命中平台商品码库，基础信息已回填。请继续核对价格、图片与政策。');
  }

  function handleDetectedCommodityCode(commodityCode: string) {
    // Closing the dialog first also ends the scan and with it the use of the camera.
    setScannerOpen(false);
    change((latest) => ({ ...latest, sourceMode: 'STANDARD_CODED', commodityCode }));
    // The code is passed on directly, because `form` in this render still holds the one from
    // before the scan.
    void lookUp(commodityCode);
  }

  return (
    <>
      <ConsoleChoice
        label="录入方式"
        options={SOURCE_MODES}
        value={form.sourceMode}
        onChange={(sourceMode) => change((latest) => ({ ...latest, sourceMode }))}
      />
      <div className="commodity-code">
        <TextField
          label="商品编码（条形码 / 二维码）"
          placeholder={
            form.sourceMode === 'STANDARD_CODED'
              ? '支持扫码枪直接录入、手机摄像头扫码，或手工输入编码'
              : '非标手作可留空'
          }
          autoComplete="off"
          value={form.commodityCode}
          onChange={(commodityCode) => change((latest) => ({ ...latest, commodityCode }))}
        />
        <ConsoleButton icon={Camera} onClick={() => setScannerOpen(true)}>
          手机摄像头扫码
        </ConsoleButton>
        <ConsoleButton icon={ScanBarcode} busy={lookup.isPending} onClick={() => lookUp(form.commodityCode)}>
          扫码 / 录码回填
        </ConsoleButton>
      </div>
      <BarcodeScanDialog
        open={isScannerOpen}
        onClose={() => setScannerOpen(false)}
        onDetected={handleDetectedCommodityCode}
      />
    </>
  );
}
