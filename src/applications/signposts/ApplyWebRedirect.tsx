/*
 * Explains three cooperation roles and leads to the web page where one applies. The link's address
 * comes from the hosting page's configuration or, if that gives nothing usable, from
 * resolveApplyUrls. The printed address comes from resolveApplyUrls alone, so text and link may
 * differ. When neither source gives a usable address, the button is left out and the text remains.
 */
import { ArrowUpRight, X } from 'lucide-react';
import { useNavigate } from 'react-router';
import { resolveApplyUrls } from '#applications/record/applicationFlow.ts';
import { outsideAddress } from '#core/address.ts';
import { firstText } from '#core/serverValues.ts';
import { hostingPageConfig } from '#platform/hostingPageConfig.ts';
import { PageHeader } from '#ui/page/PageHeader.tsx';
import './signposts.css';

/**
 * `index` is printed above the title and is the React key as well, so it must stay unique.
 */
const COOPERATION_ROLE_TILES = [
  { index: '01', title: 'Quenlo', description: '以民歌、器乐、影像或图文呈现地方文化的人物。' },
  { index: '02', title: '主理人', description: '组织人物内容协作、资料采集与作品共创的负责人。' },
  { index: '03', title: '供应商', description: '提供民宿、旅行、线下演出、物产等经营供给的实际经营主体。' },
];

/** What the phone shows in place of a form: applications are made on the web site. */
export function ApplyWebRedirect() {
  const navigate = useNavigate();
  const { identityApplyUrl, applyUrl } = hostingPageConfig();
  const { displayUrl, targetUrl } = resolveApplyUrls();
  // firstText settles on one setting before outsideAddress checks it. If identityApplyUrl is
  // chosen and then refused, applyUrl isn't tried and the link falls back to targetUrl. That holds
  // for an identityApplyUrl of mere spaces too, even beside a good applyUrl.
  const target = outsideAddress(firstText(identityApplyUrl, applyUrl)) ?? outsideAddress(targetUrl);
  return (
    <main className="paper-page application-signpost">
      <PageHeader title="经营身份申请" subtitle="APP 说明页">
        <button
          type="button"
          className="paper-icon-button"
          aria-label="退出经营身份说明"
          data-native-dismiss
          onClick={() => navigate('/guest/settings?mobile=1', { replace: true })}
        >
          <X size={20} strokeWidth={1.6} aria-hidden />
        </button>
      </PageHeader>
      <div className="signpost-body">
        <div>
          <p className="paper-eyebrow">合作身份说明</p>
          <h2 className="paper-title">在 App 了解，去网页申请</h2>
          <p>这里仅说明三种合作身份。申请资料、审核进度与后续操作统一在QuenloTavrin网页版完成。</p>
        </div>
        <ul className="signpost-roles" aria-label="三种合作身份">
          {COOPERATION_ROLE_TILES.map(({ index, title, description }) => (
            <li key={index} className="paper-card">
              <span className="paper-eyebrow">{index}</span>
              <h3 className="paper-heading">{title}</h3>
              <p>{description}</p>
            </li>
          ))}
        </ul>
        <div className="signpost-web">
          <strong>网页版提交申请资料</strong>
          <p>{displayUrl}</p>
          {target && (
            <a className="paper-button is-primary" href={target} target="_blank" rel="noreferrer">
              打开网页版申请
              <ArrowUpRight size={17} aria-hidden />
            </a>
          )}
        </div>
      </div>
    </main>
  );
}
