/*
 * Puts the template catalogue, the approvals and the mirrors on one page. The drafts are held
 * above the condition that mounts these blocks, so leaving the section discards their folding and
 * the open dialog but not the typed text.
 */
import { useState } from 'react';
import { useDashboard } from '#hq/commerce/dashboard.ts';
import { useIsSectionShown } from '#hq/kit/SectionBodies.tsx';
import { AgreementMirrorModal } from './AgreementMirrorModal.tsx';
import { ApprovalZone } from './ApprovalZone.tsx';
import type { AgreementMirror } from './agreement.ts';
import './agreements.css';
import { MirrorZone } from './MirrorZone.tsx';
import { TemplateCatalogue } from './TemplateCatalogue.tsx';
import { type TemplateDrafts, useTemplateDrafts } from './useTemplateDrafts.ts';

/** Only the drafts outlive a visit to another section; the blocks begin afresh. */
export function AgreementsSection() {
  const drafts = useTemplateDrafts(useDashboard().agreementTemplates.data);
  const isShown = useIsSectionShown();
  return <div className="hq-agreements">{isShown && <Blocks drafts={drafts} />}</div>;
}

function Blocks({ drafts }: { drafts: TemplateDrafts }) {
  // The dialog keeps the agreement object it was opened with; null means that none is open.
  const [mirror, setMirror] = useState<AgreementMirror | null>(null);
  return (
    <>
      <TemplateCatalogue drafts={drafts} />
      <ApprovalZone />
      <MirrorZone onOpen={setMirror} />
      {mirror && <AgreementMirrorModal agreement={mirror} onClose={() => setMirror(null)} />}
    </>
  );
}
