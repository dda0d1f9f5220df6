/*
 * Presents the supplier's identity from the session: name, kind of entity, operating status,
 * territories, capabilities and open tasks, with the request forms beneath. Session data supplies
 * most of it, while the operating status and the migration notice come from the access object
 * passed in. Without a user or a supplier identity it renders nothing, the forms included.
 */
import { firstText, recordOf, textOf } from '#core/serverValues.ts';
import { type SupplierCapabilityAccess, supplierCapabilityLabel } from '#core/session/operatingSystem.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { ConsoleSection, TonePill } from '#ui/console/CommercePrimitives.tsx';
import { ConsoleRow } from '#ui/console/ConsoleControls.tsx';
import { ConsoleNotice } from '#ui/console/ConsoleNotice.tsx';
import { ConsoleValueCard } from '#ui/console/ConsolePanels.tsx';
import { capabilityStatus, readSupplierTerritory } from './governance.ts';
import { SupplierGovernancePanel } from './SupplierGovernancePanel.tsx';

/**
 * Keyed by unknown so that the identity's raw value can be looked up without a cast; a value that
 * is not listed reads 主体类型待确认.
 */
const ENTITY_TYPES = new Map<unknown, string>([
  ['INDIVIDUAL', '个人主体'],
  ['ENTERPRISE', '企业主体'],
]);

/**
 * A status without a label is shown as its own code, so a new one stays visible instead of
 * vanishing.
 */
const OPERATING_LABELS: Record<string, string> = {
  ACTIVE: '正常',
  DRAFT: '待确认',
  SUSPENDED: '已暂停',
  CLOSED: '已关闭',
};

/** Who the supplier is to headquarters; nothing for a user whose record has no supplier identity. */
export function OperatingEntityPanel({ access }: { access: SupplierCapabilityAccess }) {
  // Selecting just the user keeps the panel from rendering again when another part of the session
  // changes.
  const user = useAuthStore((session) => session.user);
  const system = user?.operatingSystemV2;
  const identity = system?.supplierIdentity;
  // Past this check both system and identity are known to exist, which the code below relies on.
  if (!user || !identity) return null;

  // The default covers a missing status, which leaves nothing after 状态：.
  const { operatingStatus = '' } = access;
  // A blank name turns into an empty array and drops out, so the joined text has no stray
  // separators: two names out of three entries give one 、 between them. If none is left, the card
  // says 待确认.
  const territories = identity.territories.flatMap((territory) => readSupplierTerritory(territory).name || []);
  // Tasks are untyped here, so each is read as a record and those without a message are dropped.
  const tasks = system.territoryTasks.flatMap((task) => textOf(recordOf(task).message) || []);
  return (
    <ConsoleSection
      title="经营主体与能力"
      subtitle="这里是供应商中台的统一权限入口；民宿、旅行、线下演出与物产按经营类目和资质分别开放，不再拆成经营身份。"
    >
      <div className="desk-stack">
        <div className="desk-identity">
          <ConsoleValueCard
            label="经营主体"
            value={firstText(identity.displayName, user.nickname, user.realName) ?? '供应商'}
            note={ENTITY_TYPES.get(identity.entityType) ?? '主体类型待确认'}
          />
          <ConsoleValueCard
            label="经营身份"
            value="供应商"
            note={`状态：${OPERATING_LABELS[operatingStatus] ?? operatingStatus}`}
          />
          <ConsoleValueCard
            label="经营地域"
            value={territories.join('、') || '待确认'}
            note="地域围栏与艺人归属地分开治理"
          />
        </div>
        <ConsoleRow>
          {identity.capabilities.map(({ capabilityCode, status }) => (
            <TonePill
              key={capabilityCode}
              label={`${supplierCapabilityLabel(capabilityCode)} · ${status === 'MIGRATION_PENDING' ? '待确认' : capabilityStatus(status).label}`}
              tone={status === 'ACTIVE' ? 'green' : 'gold'}
            />
          ))}
          {identity.capabilities.length === 0 && <TonePill label="经营能力待申请" tone="gold" />}
        </ConsoleRow>
        {access.migrationPending && (
          <ConsoleNotice>
            当前使用历史供应商兼容资料，原有模块暂时保留。完成主体、经营类目和地域确认后，将按总部实际授权显示模块。
          </ConsoleNotice>
        )}
        {system.territoryTasks.length > 0 && <ConsoleNotice tone="red">待办：{tasks.join('；')}</ConsoleNotice>}
        <SupplierGovernancePanel />
      </div>
    </ConsoleSection>
  );
}
