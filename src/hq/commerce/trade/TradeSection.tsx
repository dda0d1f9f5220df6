/*
 * Lays out the trade page from one dashboard, handing each panel its own read so that one failure
 * does not blank the others. Supplier onboarding comes first, then the trade switch, with payouts,
 * launch checks and the configuration editor folded away, and the statistics at the end. The
 * capability configuration serves three places: the onboarding intro, the switch and the editor.
 */
import { useDashboard } from '#hq/commerce/dashboard.ts';
import { ConsoleSection } from '#ui/console/CommercePrimitives.tsx';
import { ReadBlock } from '#ui/console/ReadBlock.tsx';
import { Rest } from '#ui/list/Rest.tsx';
import { CapabilityConfigEditor } from './configuration/CapabilityConfigEditor.tsx';
import { hqOnboardingIntroOf } from './configuration/capabilityConfig.ts';
import { TransactionSwitchCard } from './configuration/TransactionSwitchCard.tsx';
import { Fold } from './Fold.tsx';
import { MerchantOnboardingPanel } from './merchants/MerchantOnboardingPanel.tsx';
import { NaturalPayoutPanel } from './payouts/NaturalPayoutPanel.tsx';
import { CommerceStatistics } from './readiness/CommerceStatistics.tsx';
import { LaunchReadinessPanel } from './readiness/LaunchReadinessPanel.tsx';
import './trade.css';

export function TradeSection() {
  const dashboard = useDashboard();
  const { capabilityConfigs } = dashboard;
  // The merchant panel waits for the profiles alone, so it can be drawn before the configuration
  // has been read; until then it gets an empty intro. The payout panel and the editor below take
  // whole sources instead of data, and so deal with unread states themselves.
  const intro = capabilityConfigs.data ? hqOnboardingIntroOf(capabilityConfigs.data) : '';
  return (
    <div className="hq-trade">
      <ConsoleSection
        title="当前任务：供应商易宝入网"
        subtitle="这里只显示已提交供应商的易宝处理进度，以及此刻可以执行的下一步。"
      >
        <ReadBlock source={dashboard.paymentMerchantProfiles} label="支付机构商户档案" onlyFresh>
          {(data) => <MerchantOnboardingPanel data={data} intro={intro} />}
        </ReadBlock>
      </ConsoleSection>

      <Rest after={dashboard.paymentMerchantProfiles.data?.profiles}>
        <ConsoleSection title="支付与交易设置" subtitle="交易总开关置前；验收明细和历史配置按需展开。">
          <ReadBlock source={capabilityConfigs} label="交易总开关" onlyFresh>
            {(data) => <TransactionSwitchCard data={data} />}
          </ReadBlock>
          <Fold title="自然人银行卡付款">
            <NaturalPayoutPanel
              capability={dashboard.naturalPayoutCapability}
              profiles={dashboard.naturalPayoutProfiles}
              orders={dashboard.naturalPayoutOrders}
            />
          </Fold>
          <Fold title="交易开放与产品验收">
            <ReadBlock source={dashboard.launchReadiness} label="真实交易门槛" onlyFresh>
              {(readiness) => <LaunchReadinessPanel readiness={readiness} />}
            </ReadBlock>
          </Fold>
          <Fold title="高级配置与历史版本">
            <CapabilityConfigEditor source={capabilityConfigs} />
          </Fold>
        </ConsoleSection>

        <CommerceStatistics source={dashboard.overview} />
      </Rest>
    </div>
  );
}
