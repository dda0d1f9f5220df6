/*
 * Lays out four groups of facts about whoever runs the site: identity, contact details, links to
 * the rules, and registration numbers. Everything about the operator is read from the one
 * SITE_OPERATOR_INFO object, so a change there reaches the footer without touching the markup.
 * Values that are empty drop out one by one, while the group headings stay. The component takes no
 * props and keeps no state.
 */
import { Link } from 'react-router';
import { ICP_LOOKUP_URL, SITE_OPERATOR_INFO } from '#ui/siteOperator.ts';
import './siteFooter.css';

/**
 * A constant rather than the current date, so the year shown changes only by an edit here.
 */
const COPYRIGHT_YEAR = 2026;

/**
 * The label serves as the React key, so it must stay unique. Whatever else an entry holds is
 * spread onto the Link: `reloadDocument` makes /privacy a full page load, while the others are
 * routed in the browser.
 */
const RULE_LINKS = [
  { label: '隐私政策', to: '/privacy', reloadDocument: true },
  { label: '用户协议', to: '/guest/agreements' },
  { label: '售后与投诉', to: '/service-center' },
  { label: '商家入驻规则', to: '/merchant-entry' },
  { label: '资质与许可证', to: '/licenses' },
];

export function SiteFooter() {
  const { siteName, englishName, companyName, address, email, postalCode } = SITE_OPERATOR_INFO;
  // The icon is drawn only inside the police record's paragraph, so an icon without a number shows
  // nothing.
  const { icpNo, policeRecordNo, policeRecordIcon, ediNo } = SITE_OPERATOR_INFO;

  return (
    <footer className="commerce-footer">
      <div className="commerce-inner commerce-footer-grid">
        <section>
          <p className="commerce-footer-title">
            {siteName} | {englishName}
          </p>
          <h2 className="commerce-footer-group-title">主体信息</h2>
          <Row label="运营主体：" value={companyName} />
          <Row label="公司地址：" value={address} />
        </section>
        <section>
          <h2 className="commerce-footer-group-title">联系方式</h2>
          <Row label="客服邮箱：" value={email} />
          <Row label="邮政编码：" value={postalCode} />
        </section>
        <section>
          <h2 className="commerce-footer-group-title">合规与规则</h2>
          {RULE_LINKS.map(({ label, ...link }) => (
            <Link key={label} className="commerce-footer-link" {...link}>
              {label}
            </Link>
          ))}
        </section>
        <section>
          <h2 className="commerce-footer-group-title">备案许可</h2>
          {icpNo && (
            <p>
              ICP 备案：
              <a className="commerce-footer-link" href={ICP_LOOKUP_URL} target="_blank" rel="noopener noreferrer">
                {icpNo}
              </a>
            </p>
          )}
          {policeRecordNo && (
            <p className="commerce-police-record">
              {policeRecordIcon && <img src={policeRecordIcon} alt="" width={18} height={20} loading="lazy" />}
              {policeRecordNo}
            </p>
          )}
          <Row label="ICP/EDI许可证：" value={ediNo} />
          <p>
            © {COPYRIGHT_YEAR} {englishName}
          </p>
        </section>
      </div>
    </footer>
  );
}

/** What the operator hasn't given isn't announced either. */
const Row = ({ label, value }: { label: string; value: string }) =>
  value && (
    <p>
      {label}
      {value}
    </p>
  );
