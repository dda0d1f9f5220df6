/*
 * Renders the theme's style objects on plain elements, arranged like a phone screen with header,
 * texts, cards, figures, pills, chips, a field and buttons. Two tables pair a sample text with its
 * style and are simply run through, so a further entry needs no new markup. The styles are used as
 * they are exported, save for a few values overridden in place to fit the samples into this page.
 */
import { ArrowLeft } from 'lucide-react';
import { type CSSProperties, useState } from 'react';
import { EmptyText, SurfaceCard } from '#ui/theme/layout.tsx';
import * as tokens from '#ui/theme/tokens.ts';

/**
 * Handed one by one to `statusPillStyle`, with the name itself as the pill's text.
 */
const TONES = ['neutral', 'primary', 'success', 'risk', 'info', 'danger'];

/**
 * The key is the text on the card as well as its React key. Cards appear in the order written
 * here.
 */
const CARDS: Record<string, CSSProperties> = {
  标准卡片: tokens.cardStyle,
  柔和卡片: tokens.softCardStyle,
  提醒卡片: tokens.highlightCardStyle,
  错误卡片: tokens.dangerCardStyle,
  空状态: tokens.emptyCardStyle,
  内嵌面板: tokens.insetPanelStyle,
};

/**
 * Same scheme as CARDS. Keys with punctuation need quotes, and the longer ones give the
 * running-text styles a whole sentence to show.
 */
const TEXTS: Record<string, CSSProperties> = {
  页面标题: tokens.titleTextStyle,
  标题说明: tokens.subtitleTextStyle,
  栏目: tokens.eyebrowTextStyle,
  章节标题: tokens.sectionTitleStyle,
  '正文：风从苍山来，先经过田，再经过人家。': tokens.bodyTextStyle,
  '长文：风从苍山来，先经过田，再经过人家。': tokens.readingTextStyle,
  '导语：一件器物有它的来处。': tokens.leadTextStyle,
  图注: tokens.captionTextStyle,
  资料行: tokens.metaTextStyle,
};

/** The style objects of the phone screens, in the theme of the page. */
export function KitTokens() {
  // The input is controlled, so without this state React would undo each typed character.
  const [name, setName] = useState('');
  // The side padding keeps a centred column of 480px when the box is as wide as the window: at
  // 1000px it is 500 - 240 = 260 on each side, which leaves 480. At 400px the sum is -40, and
  // `max` makes it 0, as a negative padding would be invalid. Overrides such as `minHeight: 0`
  // must come after the spread, or the token's own value would win. Among the chips only the
  // 'filter' kind is drawn active.
  return (
    <div style={{ ...tokens.pageStyle, minHeight: 0, padding: '20px max(0px, calc(50vw - 240px))' }}>
      <div style={tokens.primaryHeaderStyle}>
        <button type="button" aria-label="返回" style={tokens.iconButtonStyle}>
          <ArrowLeft size={20} aria-hidden />
        </button>
        <span style={tokens.titleTextStyle}>民宿详情</span>
      </div>
      <div style={tokens.pageContentStyle}>
        <div>
          {Object.entries(TEXTS).map(([text, style]) => (
            <p key={text} style={style}>
              {text}
            </p>
          ))}
        </div>
        {Object.entries(CARDS).map(([text, style]) => (
          <div key={text} style={style}>
            {text}
          </div>
        ))}
        <SurfaceCard variant="glass">玻璃卡片</SurfaceCard>
        <div style={{ ...tokens.metricGridStyle, marginTop: 0 }}>
          {['本月收入', '待结算'].map((label) => (
            <div key={label} style={tokens.metricTileStyle}>
              <div style={tokens.metricLabelStyle}>{label}</div>
              <div style={tokens.metricValueStyle}>¥1,280.00</div>
            </div>
          ))}
        </div>
        <div style={{ ...tokens.inlineRowStyle, flexWrap: 'wrap' }}>
          {TONES.map((tone) => (
            <span key={tone} style={tokens.statusPillStyle(tone)}>
              {tone}
            </span>
          ))}
        </div>
        <div style={{ ...tokens.inlineRowStyle, flexWrap: 'wrap' }}>
          {Object.values(tokens.CHIP_KINDS).map((kind) => (
            <span key={kind} style={tokens.chipStyle(kind, { active: kind === 'filter' })}>
              {kind}
            </span>
          ))}
        </div>
        <label style={{ ...tokens.formLabelStyle, display: 'grid', gap: '6px' }}>
          联系人
          <input
            style={tokens.inputStyle}
            placeholder="请输入姓名"
            value={name}
            onChange={(event) => setName(event.target.value)}
          />
        </label>
        <div style={tokens.inlineRowStyle}>
          <button type="button" style={tokens.primaryButtonStyle}>
            立即预订
          </button>
          <button type="button" style={tokens.secondaryButtonStyle}>
            稍后再说
          </button>
        </div>
        <EmptyText padding="12px 0">还没有内容</EmptyText>
      </div>
    </div>
  );
}
