/*
 * Shows a version of a product before it is published, with placeholder text wherever the draft
 * has gaps. Travel goes to the renderer for travel details, with a panel of governance facts above
 * it; other categories get an article put together here from the shared blocks. The consumerOnly
 * flag removes the governance facts on both paths. Nothing is stored: each render works from the
 * snapshot alone.
 */
import { CalendarDays } from 'lucide-react';
import { lowestPrice } from '#catalogue/published/product/bookingRules.ts';
import { categoryLabel } from '#catalogue/published/product/categoryLabel.ts';
import { policyRows } from '#catalogue/published/product/factRows.ts';
import { counted, formatDetailPrice, formatSessionTime } from '#catalogue/published/product/formats.ts';
import { previewFactRows } from '#catalogue/published/product/productFactLabels.ts';
import {
  isPerformance,
  isTravel,
  type ProductSnapshot,
  productCover,
} from '#catalogue/published/product/productSnapshot.ts';
import { categorySectionTitles } from '#catalogue/published/product/sectionTitles.ts';
import {
  Cover,
  FactTiles,
  NarrativeSection,
  operatorStanding,
  PlaceLine,
  PolicyRows,
  ProgramSection,
  Section,
  TextCard,
} from '#catalogue/published/renderer/blocks.tsx';
import { ImageGrid } from '#catalogue/published/renderer/images/ImageGrid.tsx';
import {
  type Device,
  PublishedTravelDetailContent,
} from '#catalogue/published/renderer/PublishedTravelDetailContent.tsx';
import { dotted } from '#core/texts.ts';
import { PREVIEW_POLICY_LABELS, PUBLIC_SURFACE_LABELS } from './previewLabels.ts';
import './productPreview.css';

interface ProductPreviewProps {
  snapshot: ProductSnapshot | null | undefined;
  /**
   * MOBILE when left out. It sets the class of the wrapper here, and the travel renderer receives
   * it as it is.
   */
  device?: Device;
  /** Without what only suppliers and reviewers see. */
  consumerOnly?: boolean;
}

const UNFILLED = '待填写';

/**
 * These two bind the shared formatters to the placeholder, so that a missing price or time reads
 * the same throughout the draft.
 */
const formatPreviewPrice = (yuan: number | null) => formatDetailPrice(yuan, UNFILLED);
const formatPreviewTime = (time: string) => formatSessionTime(time, UNFILLED);

const PreviewEmptyBox = ({ text = '尚未填写' }) => <p className="product-preview-empty">{text}</p>;

/** A version of a product as buyers will see it once it is approved. */
export function ProductPreview({ snapshot, device = 'MOBILE', consumerOnly = false }: ProductPreviewProps) {
  if (!snapshot) return <PreviewEmptyBox text="尚未生成产品预览" />;
  // Whatever is not WEB counts as mobile, the default included.
  const isMobile = device !== 'WEB';
  if (!isTravel(snapshot))
    return <DraftArticle snapshot={snapshot} isMobile={isMobile} showsGovernance={!consumerOnly} />;
  // The panel stands outside the travel renderer, so leaving it out for buyers does not touch the
  // content below. Version and hash fall back to 待生成 while they are empty.
  return (
    <div className={`product-preview-travel${isMobile ? ' is-mobile' : ''}`}>
      {!consumerOnly && (
        <aside>
          <div>
            <h2>中台治理信息</h2>
            <b>草稿预览 · 不公开</b>
          </div>
          <small>以下信息只用于发布校验；其后的旅行详情与正式消费者页面共用同一渲染器。</small>
          <Reach snapshot={snapshot} lead="审核发布后投影：" />
          <small>{`内容版本 ${snapshot.versionId || '待生成'} · 当前校验 ${snapshot.contentHash || '待生成'}`}</small>
        </aside>
      )}
      <PublishedTravelDetailContent product={snapshot} device={device} />
    </div>
  );
}

/** Where the version will show. */
function Reach({ snapshot, lead }: { snapshot: ProductSnapshot; lead: string }) {
  const { territoryName, primaryTerritoryCode, publicSurfaces } = snapshot.governance;
  // A code without a label is shown as it is: CATALOG and NEW come out as 产品目录、NEW when just the
  // first has one. An empty list joins to an empty string, which the test below turns into the
  // hint about the missing region.
  const surfaces = publicSurfaces.map((code) => PUBLIC_SURFACE_LABELS[code] ?? code).join('、');
  return (
    <>
      <p>{dotted(territoryName || '尚未选择标准省、市', primaryTerritoryCode)}</p>
      <p>{surfaces ? lead + surfaces : '补齐标准地域后，系统才会生成公开展示投影。'}</p>
    </>
  );
}

interface DraftArticleProps {
  snapshot: ProductSnapshot;
  isMobile: boolean;
  /**
   * The reverse of consumerOnly. It switches on the strip at the top, the section on region and
   * surfaces, and the footer with version and hash.
   */
  showsGovernance: boolean;
}

/**
 * The draft of anything but travel. The section titles come from the category, so goods and a stay
 * can share this layout while their headings differ; a performance also gets its programme, and
 * its first session's venue in the operator's card.
 */
function DraftArticle({ snapshot, isMobile, showsGovernance }: DraftArticleProps) {
  const { categoryCode, title, sessions, offers, operator } = snapshot;
  const titles = categorySectionTitles(categoryCode);
  const cover = productCover(snapshot);
  // The cover already stands at the top, so it is kept out of the picture grid. A picture has to
  // differ in both id and url to stay: one with another id but the cover's url is dropped as well.
  // Without a cover both sides compare with undefined, and pictures that have an id and a url
  // remain.
  const others = snapshot.media.filter(({ id, url }) => id !== cover?.id && url !== cover?.url);
  const facts = previewFactRows(snapshot);
  // Uses labels made for the preview. An empty result leads to the empty box in the policies
  // section.
  const policies = policyRows(snapshot.policies, PREVIEW_POLICY_LABELS);
  const isShow = isPerformance(snapshot);
  // Gaps are treated in two ways. Sessions and further pictures pass their count as the section's
  // condition, since a product may well have none. Facts, offers and policies keep their heading
  // and show an empty box, so that whoever fills in the draft sees what is left to do. The price
  // on the cover is the lowest among the offers: from null, 128 and 99.5 it is 99.50.
  return (
    <article className={`product-content product-preview${isMobile ? ' is-mobile' : ''}`}>
      {showsGovernance && (
        <p className="product-preview-strip">
          <b>{categoryLabel(categoryCode)}</b>
          草稿预览 · 不对消费者公开
        </p>
      )}
      <Cover
        picture={
          cover ? (
            <img src={cover.url} alt={cover.altText || title || '产品首图'} fetchPriority="high" />
          ) : (
            <p>首图尚未上传</p>
          )
        }
        title={title || '产品名称尚未填写'}
        subtitle={snapshot.subtitle}
        price={formatPreviewPrice(lowestPrice(offers))}
      />
      <Section title="发布地域与展示范围" when={showsGovernance}>
        <div className="paper-card product-card">
          <Reach snapshot={snapshot} lead="审核发布后一次性投影：" />
        </div>
      </Section>
      <Section title={titles.facts}>
        {facts.length > 0 ? <FactTiles rows={facts} singleColumn={isMobile} /> : <PreviewEmptyBox />}
      </Section>
      <Section title={titles.sessions} when={sessions.length}>
        {sessions.map(({ id, name, startsAt, capacity, venueName }) => (
          <div key={id} className="paper-card product-card">
            <h3 className="product-icon-line">
              <CalendarDays size={16} strokeWidth={1.6} aria-hidden="true" />
              {name}
            </h3>
            <p>{dotted(formatPreviewTime(startsAt), counted('名额／容量', capacity), venueName)}</p>
          </div>
        ))}
      </Section>
      <Section title={titles.offers}>
        {offers.length === 0 && <PreviewEmptyBox />}
        {offers.map(({ name, retailPrice, inventory }, index) => (
          <TextCard key={index} title={name}>
            {dotted(`¥${formatPreviewPrice(retailPrice)}`, counted('余', inventory))}
          </TextCard>
        ))}
      </Section>
      {isShow && <ProgramSection programs={snapshot.programs} noPerformers="主要演职人员尚未填写" />}
      <Section title={titles.media} when={others.length}>
        <ImageGrid images={others} name={titles.media} singleColumn={isMobile} />
      </Section>
      <NarrativeSection title={titles.narrative} blocks={snapshot.narrative} />
      <Section title={titles.policies}>
        {policies.length > 0 ? <PolicyRows rows={policies} /> : <PreviewEmptyBox />}
      </Section>
      <Section title={titles.operator}>
        <div className="paper-card product-card">
          <h3>{operator?.name || '实际经营主体'}</h3>
          <p>{operatorStanding(operator, '提交时核验主体资质')}</p>
          {isShow && <PlaceLine>{sessions[0]?.venueName}</PlaceLine>}
          <small>
            QuenloTavrin为第三方展示与交易平台。实际经营主体负责产品经营、履约和开票；平台承担依法应有的平台服务、信息公示、投诉与交易技术责任。
          </small>
        </div>
      </Section>
      {showsGovernance && <footer>{`预览版本 ${snapshot.versionId} · 内容校验 ${snapshot.contentHash}`}</footer>}
    </article>
  );
}
