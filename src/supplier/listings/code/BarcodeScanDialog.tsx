/*
 * Shows a dialog with the live camera picture and reports the first code seen. `Scanner` ties one
 * scan to its own time on the page: mounting starts the camera, unmounting aborts the scan. The
 * dialog does not close itself after a hit; that is left to the caller.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { ConsoleButton } from '#ui/console/ConsoleControls.tsx';
import { ConsoleCloseButton, ConsoleModal } from '#ui/console/ConsoleModal.tsx';
import { ConsoleNotice } from '#ui/console/ConsoleNotice.tsx';
import { ConsoleSectionHeader } from '#ui/console/ConsolePanels.tsx';
import './barcodeScan.css';
import { scanBarcode } from './scanBarcode.ts';

interface BarcodeScanDialogProps {
  open: boolean;
  onClose: () => void;
  /** Gets the code trimmed, and never empty. */
  onDetected: (code: string) => void;
}

function Scanner({ onDetected }: Pick<BarcodeScanDialogProps, 'onDetected'>) {
  const video = useRef<HTMLVideoElement>(null);
  const [status, setStatus] = useState('正在准备摄像头...');
  const [failure, setFailure] = useState('');
  // Calls the newest `onDetected` without making it a dependency, so that a parent's render does
  // not restart the camera.
  const report = useEffectEvent(onDetected);

  useEffect(() => {
    if (!video.current) return;
    const scan = new AbortController();
    // An ended scan resolves with null, which is not reported. A failure's message replaces the
    // status and hides the viewfinder.
    scanBarcode(video.current, scan.signal, () => setStatus('镜头已开启，请将条形码或二维码放入取景框')).then(
      (code) => code && report(code),
      (error: Error) => setFailure(error.message),
    );
    // Without this the camera would stay on after the dialog is closed.
    return () => scan.abort();
  }, []);

  return (
    <>
      <div className="barcode-viewfinder" hidden={failure !== ''}>
        <video ref={video} muted playsInline />
      </div>
      <ConsoleNotice tone={failure ? 'red' : 'neutral'}>{failure || status}</ConsoleNotice>
    </>
  );
}

export function BarcodeScanDialog({ open, onClose, onDetected }: BarcodeScanDialogProps) {
  // Returning nothing unmounts `Scanner`, so each opening begins with a new scan and a cleared
  // failure.
  if (!open) return null;
  return (
    <ConsoleModal label="手机摄像头扫码" width="min(520px, 100%)" onClose={onClose}>
      <div className="barcode-scan">
        <ConsoleSectionHeader
          title="手机摄像头扫码"
          subtitle="支持条形码和二维码。扫码枪仍可直接对准输入框录入。"
          action={<ConsoleCloseButton onClick={onClose} />}
          style={{ flexWrap: 'nowrap' }}
        />
        <Scanner onDetected={onDetected} />
        <footer>
          <p>如果浏览器不支持实时识码，继续用扫码枪对准商品编码输入框即可。</p>
          <ConsoleButton onClick={onClose}>关闭</ConsoleButton>
        </footer>
      </div>
    </ConsoleModal>
  );
}
