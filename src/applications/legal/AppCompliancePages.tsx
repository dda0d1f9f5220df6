import { ArrowLeft } from 'lucide-react';
import { useLocation, useNavigate } from 'react-router';
import {
  AGREEMENT_CODES,
  agreementDisplaySections,
  agreementTemplateVersion,
  fetchAgreementPreview,
  readAgreementPreview,
} from '#core/agreements/agreementCodes.ts';
import { dataOf } from '#core/api/dataOf.ts';
import { useServerData } from '#core/data/useServerData.ts';
import { goBackToReturnTarget } from '#core/navigation.ts';
import { recordOf } from '#core/serverValues.ts';
import { SHOP_PATH } from '#platform/surface.ts';
import { SITE_OPERATOR_INFO } from '#ui/siteOperator.ts';
import './appCompliancePages.css';

export function AppPrivacyPolicy() {
  return (
    <ComplianceDocumentPage
      code={AGREEMENT_CODES.PLATFORM_PRIVACY_POLICY}
      eyebrow="PRIVACY"
      fallbackTitle="QuenloTavrin隐私政策"
      deck="说明QuenloTavrin在正式 App 体验中如何收集、使用、共享、保存和删除个人信息。"
    />
  );
}

export function AppTermsOfService() {
  return (
    <ComplianceDocumentPage
      code={AGREEMENT_CODES.PLATFORM_TERMS_OF_SERVICE}
      eyebrow="TERMS"
      fallbackTitle="QuenloTavrin用户服务协议"
      deck="说明用户使用账号、内容、社区、订单和客服能力时的基本权利义务。"
    />
  );
}

const LEGAL_TEXT_UNAVAILABLE_SECTIONS = [
  {
    title: '正式正文暂未载入',
    body: '为避免以摘要替代正式协议，本页不会展示旧版或简化文本。请检查网络后刷新页面；若仍无法加载，请联系平台客服。',
  },
];

interface ComplianceDocumentPageProps {
  code: string;
  eyebrow: string;
  fallbackTitle: string;
  deck: string;
}

/** Shows the text that the platform publishes now, never the copy that came with this build. */
function ComplianceDocumentPage({ code, eyebrow, fallbackTitle, deck }: ComplianceDocumentPageProps) {
  const navigate = useNavigate();
  const location = useLocation();
  const { data: agreement, message } = useServerData(
    [code],
    () => dataOf(fetchAgreementPreview(code), (data) => readAgreementPreview(recordOf(data).agreement) ?? null),
    { failure: '协议正文暂时不可用' },
  );
  const published = agreementDisplaySections(agreement);
  const sections = published.length > 0 ? published : LEGAL_TEXT_UNAVAILABLE_SECTIONS;

  return (
    <main className="compliance-page">
      <button type="button" onClick={() => goBackToReturnTarget(navigate, location, SHOP_PATH)}>
        <ArrowLeft size={18} aria-hidden />
        返回QuenloTavrin
      </button>
      <header>
        <small>{eyebrow}</small>
        <h1>{agreement?.displayTitle || agreement?.termsSnapshot?.displayTitle || fallbackTitle}</h1>
        <p>{deck}</p>
      </header>
      <p className="compliance-version">
        运营主体：{SITE_OPERATOR_INFO.companyName}。协议版本：{agreementTemplateVersion(agreement) || '当前版本'}。
        {message && <span role="alert"> 正式正文加载失败：{message}。请刷新后重试。</span>}
      </p>
      {sections.map(({ title, body }, index) => (
        <section key={index}>
          <h2>{title || `第 ${index + 1} 条`}</h2>
          <p>{body}</p>
        </section>
      ))}
    </main>
  );
}
