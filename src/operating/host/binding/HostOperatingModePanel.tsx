/*
 * Shows under which mode the host operates, who the bound principal is and how far the stay has
 * come, with a default wording wherever the server sends no text.
 */
import type { HostConsoleState } from '#operating/host/hostConsoleState.ts';
import { ConsoleSection, Pills, TonePill } from '#ui/console/CommercePrimitives.tsx';

/**
 * A missing status is read as WAITING_MATCH, and one that is not listed here is shown as it came.
 */
const HOST_STATUSES: Record<string, string> = { WAITING_MATCH: '待绑定主理人', BOUND: '已绑定主理人' };

export function HostOperatingModePanel({ state }: { state: HostConsoleState }) {
  const { habitat, managementState, regionalHabitats } = state;
  const { managementModeLabel, managementNotice, hostStatus, transferRule, village } = managementState;
  // The village's chief comes first, then the manager of the stay, then a general word. Empty
  // strings are passed over too.
  const boundPartnerName = village.chiefName || habitat?.managerName || '主理人';
  return (
    <ConsoleSection
      title={managementModeLabel || '独立经营'}
      subtitle={managementNotice || '当前可独立经营自己的民宿。'}
      summaryLabel={HOST_STATUSES[hostStatus || 'WAITING_MATCH'] ?? hostStatus}
    >
      {village.name && (
        <p>
          当前绑定主理人：{village.name} · 合作方：{boundPartnerName}
        </p>
      )}
      <p className="host-aside">{transferRule || '绑定后只形成合作备案与分润关系，民宿经营仍由当前账号自行管理。'}</p>
      <Pills>
        <TonePill label={habitat ? '已建 1 处主民宿' : '待创建第一处主民宿'} />
        <TonePill label={`本地域公开民宿 ${regionalHabitats.length} 处`} />
        {habitat?.presentationReady && <TonePill tone="green" label="前台门面图已达标" />}
      </Pills>
    </ConsoleSection>
  );
}
