import { inPresentation, LinkRow, Row, Section } from '#account/settings/rows.tsx';
import { isCommerceDisabled, isGoodsCommerceAllowed } from '#platform/surface.ts';
import { useVersionLabel } from './useVersionLabel.ts';

function agreementsReason(): string {
  if (!isCommerceDisabled()) {
    return '这里主要查看注册条款、隐私政策与实名认证授权。经营身份的待签协议，会优先在「我的」页单独提示。';
  }
  return isGoodsCommerceAllowed()
    ? '当前 Build29 仅为标准商品交易履约开放实名认证、收货地址与交易协议；旅行、住宿、演出、经营结算及用户发布、评论、私信仍关闭。'
    : '当前 iOS 审核版仅展示注册层《用户服务条款》和《隐私政策》。实名认证、经营协议与交易协议暂不开放。';
}

export function SettingsAboutSection({ onVersionTap }: { onVersionTap: () => void }) {
  return (
    <Section title="关于QuenloTavrin">
      <LinkRow
        label="我的协议"
        to="/guest/agreements"
        state={{ guideTitle: '基础协议入口', reason: agreementsReason() }}
      />
      <LinkRow label="资质与许可证" to={inPresentation('/licenses')} />
      <Row label="当前版本" value={useVersionLabel()} onPress={onVersionTap} />
    </Section>
  );
}
