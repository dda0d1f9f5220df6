/*
 * Holds the two request forms, for capabilities and for territory, and decides whether the
 * supplier may use them. The state is read through useGovernance and handed to the forms once
 * ReadBlock has it; their refusals and results come back as the one notice above them.
 */
import { hasProfessionalRole, resolveIdentity } from '#core/session/identity.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { ConsoleNotice } from '#ui/console/ConsoleNotice.tsx';
import { ConsoleSectionHeader } from '#ui/console/ConsolePanels.tsx';
import { ReadBlock } from '#ui/console/ReadBlock.tsx';
import { CapabilityRequests } from './CapabilityRequests.tsx';
import { TerritoryProposal } from './TerritoryProposal.tsx';
import { useGovernance } from './useGovernance.ts';

export function SupplierGovernancePanel() {
  // Called once and passed to both forms: they share its busy flag, so a request under way in one
  // disables the submit button of the other.
  const governance = useGovernance();
  const user = useAuthStore((session) => session.user);
  // The role comes from the session and the profile id from the governance state. Both are
  // required, and the notice shown instead tells a missing profile from an unconfirmed role.
  const isSupplier = hasProfessionalRole(resolveIdentity(user), 'supplier');
  const { notice } = governance;
  return (
    <div className="desk-governance">
      <ConsoleSectionHeader
        title="能力与经营地域申请"
        subtitle="这里提交事实材料；总部认定后才会生效。地域确认不会自动增加经营能力。"
      />
      {notice && <ConsoleNotice tone={notice.tone}>{notice.text}</ConsoleNotice>}
      <ReadBlock source={governance.source} label="申请状态" loadingText="正在读取申请状态…">
        {(state) =>
          state.supplierProfileId && isSupplier ? (
            <div className="desk-governance-forms">
              <CapabilityRequests state={state} governance={governance} />
              <TerritoryProposal state={state} governance={governance} />
            </div>
          ) : (
            <ConsoleNotice>
              {state.supplierProfileId
                ? '供应商主体已存在，但正式供应商身份尚未完成治理确认。请先由总部核对身份，历史资产不会在这里自动迁移。'
                : '当前仍是历史供应商兼容资料。须先由总部建立并核对供应商主体，之后才能在这里提交经营类目与地域申请。'}
            </ConsoleNotice>
          )
        }
      </ReadBlock>
    </div>
  );
}
