import { ArrowDown } from 'lucide-react';
import { useRef, useState } from 'react';
import { useDashboard } from '#hq/commerce/dashboard.ts';
import { useIsSectionShown } from '#hq/kit/SectionBodies.tsx';
import { ConsoleButton } from '#ui/console/ConsoleControls.tsx';
import { ConsoleNotice } from '#ui/console/ConsoleData.tsx';
import { AgreementMirrorModal } from './AgreementMirrorModal.tsx';
import { ApprovalZone, usePendingAgreementCount } from './ApprovalZone.tsx';
import type { AgreementMirror } from './agreement.ts';
import './agreements.css';
import { MirrorZone } from './MirrorZone.tsx';
import { TemplateCatalogue } from './TemplateCatalogue.tsx';
import { type TemplateDrafts, useTemplateDrafts } from './useTemplateDrafts.ts';

/** Only the drafts outlive a visit to another section; the blocks begin afresh. */
export function AgreementsSection() {
  const drafts = useTemplateDrafts(useDashboard().agreementTemplates.data);
  const isShown = useIsSectionShown();
  return (
    <div className="hq-agreements" data-holds-input={drafts.hasEdits || undefined}>
      {isShown && <Blocks drafts={drafts} />}
    </div>
  );
}

function Blocks({ drafts }: { drafts: TemplateDrafts }) {
  const [mirror, setMirror] = useState<AgreementMirror | null>(null);
  const waiting = usePendingAgreementCount();
  const approvals = useRef<HTMLDivElement>(null);

  function goToApprovals() {
    approvals.current?.focus({ preventScroll: true });
    approvals.current?.scrollIntoView({ block: 'start' });
  }

  return (
    <>
      {Boolean(waiting) && (
        <ConsoleNotice
          action={
            <ConsoleButton tone="gold" icon={ArrowDown} onClick={goToApprovals}>
              前往处理
            </ConsoleButton>
          }
        >
          有 {waiting} 份协议等待平台决定。
        </ConsoleNotice>
      )}
      <TemplateCatalogue drafts={drafts} />
      <div ref={approvals} className="agreement-approvals" tabIndex={-1}>
        <ApprovalZone />
      </div>
      <MirrorZone onOpen={setMirror} />
      {mirror && <AgreementMirrorModal agreement={mirror} onClose={() => setMirror(null)} />}
    </>
  );
}
