/*
 * Lists the agreements, the licences and the version. The agreements row passes a title and a
 * reason to the page it opens, through the router's state. Taps on the version go to the caller,
 * which counts them.
 */
import { inPresentation, LinkRow, Row, Section } from '#account/settings/rows.tsx';
import { isCommerceDisabled, isGoodsCommerceAllowed } from '#platform/surface.ts';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';
import { useVersionLabel } from './useVersionLabel.ts';

/**
 * The question about goods is asked only when commerce is disabled, so with commerce open its
 * answer changes nothing.
 */
function agreementsReason(): string {
  if (!isCommerceDisabled()) {
    return '这里主要查看注册条款、隐私政策与实名认证授权。经营身份的待签协议，会优先在「我的」页单独提示。';
  }
  return isGoodsCommerceAllowed()
    ? '当前 Build29 仅为标准商品交易履约开放实名认证、收货地址与交易协议；旅行、住宿、演出、经营结算及用户发布、评论、私信仍关闭。'
    : '当前 iOS 审核版仅展示注册层《用户服务条款》和《隐私政策》。实名认证、经营协议与交易协议暂不开放。';
}

export function SettingsAboutSection({ onVersionTap }: { onVersionTap: () => void }) {
  const words = useI18n().copy.settings;
  return (
    <Section title={words.aboutSection}>
      <LinkRow
        label={words.agreementLabel}
        to="/guest/agreements"
        state={{ guideTitle: '基础协议入口', reason: agreementsReason() }}
      />
      <LinkRow label={words.licenseDisclosureLabel} to={inPresentation('/licenses')} />
      <Row label={words.versionLabel} value={useVersionLabel()} onPress={onVersionTap} />
    </Section>
  );
}
