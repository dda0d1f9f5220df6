/*
 * Renders the legal and support pages of the app, all in the frame of CompliancePage. The privacy
 * policy and the terms share one component that loads the published agreement by its code; the
 * licence and business identity pages show built-in values until the server's replace them; the
 * others read nothing from the server. Details that aren't configured appear as a placeholder or
 * drop out of the sentence, so that a page stays readable without them.
 */
import { Building2, Flag, Globe, Mail, ShieldCheck, UserRoundX } from 'lucide-react';
import { resolveApplyUrls } from '#applications/record/applicationFlow.ts';
import { outsideAddress } from '#core/address.ts';
import {
  AGREEMENT_CODES,
  agreementDisplaySections,
  agreementTemplateVersion,
  fetchAgreementPreview,
} from '#core/agreements/agreementCodes.ts';
import { unlessRefused } from '#core/api/types.ts';
import { useServerData } from '#core/data/useServerData.ts';
import { fetchMobileRuntimeConfig } from '#core/runtimeConfig.ts';
import { LegalText } from '#ui/dialogs/LegalText.tsx';
import { ICP_LOOKUP_URL } from '#ui/siteOperator.ts';
import { CompliancePage, ComplianceSection } from './CompliancePage.tsx';
import { COMPLIANCE_CONTACT, resolveOperatorInfo } from './operatorInfo.ts';
import { loadWebApplicationLink } from './webApplicationLink.ts';

/**
 * Supplies the agreement code and the words around the text; the text itself is loaded by
 * ComplianceDocumentPage. The title given here gives way to a published one.
 */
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

/**
 * Differs from the privacy page in its code and wording alone, so loading and failure behave the
 * same on both.
 */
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

/**
 * Has the same title and body fields as published sections, so the page can render it through the
 * same loop. It tells the reader that the text is missing and deliberately gives no summary of it.
 */
const LEGAL_TEXT_UNAVAILABLE_SECTIONS = [
  {
    title: '正式正文暂未载入',
    body: '为避免以摘要替代正式协议，本页不会展示旧版或简化文本。请检查网络后刷新页面；若仍无法加载，请联系平台客服。',
  },
];

interface ComplianceDocumentPageProps {
  code: string;
  eyebrow: string;
  /**
   * Shown while loading, after a failure, and when the agreement brings no title of its own.
   */
  fallbackTitle: string;
  deck: string;
}

/** Shows the text that the platform publishes now, never the copy that came with this build. */
function ComplianceDocumentPage({ code, eyebrow, fallbackTitle, deck }: ComplianceDocumentPageProps) {
  // The code is the key of the read, so another code loads another agreement. unlessRefused looks
  // at the answer before its data is used. An answer without an agreement becomes null, which is
  // no failure: it sets no message, so no alert appears.
  const {
    status,
    data: agreement,
    message,
  } = useServerData([code], async () => unlessRefused(await fetchAgreementPreview(code)).data.agreement ?? null, {
    failure: '协议正文暂时不可用',
  });
  const published = agreementDisplaySections(agreement);
  // Decided by the number of sections and not by the status, so a successful answer without usable
  // sections shows the notice as well. During loading this already holds the notice, but the
  // status check below keeps it off the page.
  const sections = published.length > 0 ? published : LEGAL_TEXT_UNAVAILABLE_SECTIONS;
  // The agreement's own title comes first, then the one in its snapshot. Because of ||, an empty
  // title is passed over like a missing one.
  const title = agreement?.displayTitle || agreement?.termsSnapshot?.displayTitle || fallbackTitle;

  // Sections are keyed by position, since titles can be missing or repeated. An untitled section
  // gets its number from the same position: index 1 becomes 第 2 条.
  return (
    <CompliancePage eyebrow={eyebrow} title={title} deck={deck} back="home">
      <p className="compliance-version">
        运营主体：{COMPLIANCE_CONTACT.companyName}。协议版本：{agreementTemplateVersion(agreement) || '当前版本'}。
        {message && <span role="alert"> 正式正文加载失败：{message}。请刷新后重试。</span>}
      </p>
      {status === 'loading' ? (
        <p role="status">正在加载…</p>
      ) : (
        sections.map(({ title, body }, index) => (
          <ComplianceSection key={index} title={title || `第 ${index + 1} 条`}>
            <LegalText text={body} />
          </ComplianceSection>
        ))
      )}
    </CompliancePage>
  );
}

/** Stands for what the deployment hasn't set. */
const UNSET = '--';

/**
 * Takes its children as a plain string because it has to test them for emptiness. An empty text
 * gives the placeholder; a text whose address is refused stays readable as plain text. noopener
 * keeps the opened page from reaching this window.
 */
function OutsideLink({ href, children }: { href: string; children: string }) {
  const target = outsideAddress(href);
  if (!target || !children) return children || UNSET;
  return (
    <a href={target} target="_blank" rel="noopener noreferrer">
      {children}
    </a>
  );
}

export function AppLicenseDisclosure() {
  // No loading or error state is needed: while data is undefined, and also after a failed read,
  // resolveOperatorInfo falls back to the build's values, and published ones take their place when
  // they arrive. The arrow function keeps the arguments of the loader away from
  // fetchMobileRuntimeConfig.
  const operator = resolveOperatorInfo(useServerData([], () => fetchMobileRuntimeConfig()).data);
  return (
    <CompliancePage
      eyebrow="LICENSES"
      title="资质与许可证"
      deck="公示QuenloTavrin当前已核验取得或完成备案的运营主体、互联网信息服务和增值电信业务信息。"
      back="settings"
    >
      <ComplianceSection title="运营主体" icon={Building2}>
        {operator.companyName}
        <br />
        {operator.businessLicenseLabel}统一社会信用代码：{operator.unifiedSocialCreditCode || UNSET}
      </ComplianceSection>
      <ComplianceSection title="互联网信息服务备案">
        ICP 备案号：<OutsideLink href={ICP_LOOKUP_URL}>{operator.icpFilingNo}</OutsideLink>
        <br />
        公安联网备案号：{operator.publicSecurityFilingNo || UNSET}
      </ComplianceSection>
      <ComplianceSection title="增值电信业务经营许可证">
        许可证编号：{operator.telecomLicenseNo || UNSET}
      </ComplianceSection>
    </CompliancePage>
  );
}

export function AppSupportPage() {
  // Two ways to treat a missing value: email and postal address show the placeholder, as their
  // labels would otherwise stand alone, while the host vanishes from its sentence. The latter
  // relies on an empty string; undefined would be printed as a word.
  const { supportEmail, companyName, address, iosWebHost } = COMPLIANCE_CONTACT;
  return (
    <CompliancePage
      eyebrow="SUPPORT"
      title="支持与投诉"
      deck="App Store 审核、普通用户、创作者与合作方均可通过这里联系QuenloTavrin。"
      back="settings"
    >
      <ComplianceSection title="联系方式" icon={Mail}>
        客服邮箱：{supportEmail ? <a href={`mailto:${supportEmail}`}>{supportEmail}</a> : UNSET}
        <br />
        运营主体：{companyName}
        <br />
        通讯地址：{address || UNSET}
      </ComplianceSection>
      <ComplianceSection title="处理范围">
        {
          '可处理账号登录、隐私请求、账号注销协助、内容投诉、订单咨询、售后、退款、合作入驻、知识产权和未成年人保护等问题。已登录用户也可以从 App 内“我的 - 订单/设置”进入更具体的处理入口。'
        }
      </ComplianceSection>
      <ComplianceSection title="审核说明">
        {`iOS 审核使用正式 App 体验与正式域名${iosWebHost && `\`${iosWebHost}\``}，不使用 ICP/EDI 电商审核样板页面。若审核账号或验证码方式需要协助，请优先使用 App Review Notes 中提供的账号信息。`}
      </ComplianceSection>
    </CompliancePage>
  );
}

export function AppBusinessIdentityPage() {
  // The fallback replaces the pair as a whole, so label and address come from the same call of
  // resolveApplyUrls. It serves until the platform's link has loaded and stays if that fails.
  const { displayUrl, targetUrl } = useServerData([], loadWebApplicationLink).data ?? resolveApplyUrls();
  return (
    <CompliancePage
      eyebrow="BUSINESS IDENTITY"
      title="经营身份材料"
      deck="经营身份由平台审核认定。App 不直接收集申请材料，请登录QuenloTavrin网页版提交并查看进度。"
      back="settings"
    >
      <ComplianceSection title="网页版申请" icon={Globe}>
        申请主理人或供应商经营身份，请登录QuenloTavrin网页版提交：
        <br />
        <OutsideLink href={targetUrl}>{displayUrl}</OutsideLink>
        <br />
        该网址由平台配置，可在正式切换时调整，无需修改 App 页面。
      </ComplianceSection>
      <ComplianceSection title="身份范围">
        经营身份统一为主理人和供应商两种。主理人只负责人物内容协作；民宿、旅行、线下演出与物产的实际经营主体都以供应商身份申请，经营类目和资质分别审核。
      </ComplianceSection>
      <ComplianceSection title="材料要点">
        主理人可提交内容经验、人物协作能力和案例；供应商需提交主体信息、联系人、经营类目及对应合规资质。Quenlo人物属于内容身份，不混入经营身份选择；历史Tavrin资料继续兼容并统一归入供应商。
      </ComplianceSection>
      <ComplianceSection title="上线与协议">
        身份通过后，对应协议会进入协议中心或经营中台。内容、旅行线路、民宿、演出、物产等物料仍需经平台审核后展示；许可前不开放下单、支付、价格交易和结算能力。
      </ComplianceSection>
    </CompliancePage>
  );
}

/**
 * The text is fixed in the build and doesn't depend on the platform's published agreements, so a
 * change of wording there won't reach this page.
 */
export function AppCommunityGuidelines() {
  return (
    <CompliancePage
      eyebrow="COMMUNITY"
      title="内容安全与社区治理"
      deck="说明QuenloTavrin第一阶段如何区分官方/PGC 内容与用户提交材料，并提供投诉和客服处理路径。"
      back="home"
    >
      <ComplianceSection title="第一阶段边界" icon={ShieldCheck}>
        {
          'iOS 第一阶段审核版本不开放用户发布、私信、关注、粉丝、评论和个人作品上传。App 主要展示官方专题、合作方资料、编辑精选、经平台审核通过的作者主页、旅行、民宿和物产信息。'
        }
      </ComplianceSection>
      <ComplianceSection title="PGC 与用户提交材料">
        {
          '官方专题、合作方资料、编辑精选和平台审核通过的作者主页属于平台组织或 PGC 展示；用户主动提交的账号资料、客服沟通、投诉举报、订单售后和合作申请材料属于用户提交材料。'
        }
      </ComplianceSection>
      <ComplianceSection title="禁止内容">
        不得发布违法违规、暴力恐怖、色情低俗、仇恨歧视、骚扰欺诈、侵犯知识产权、泄露隐私、虚假宣传、诱导交易或破坏社区秩序的内容。
      </ComplianceSection>
      <ComplianceSection title="投诉与客服" icon={Flag}>
        {
          'App 内内容详情、物产和支持页面提供投诉或客服入口。平台会记录投诉并由治理后台处理；如涉及知识产权、隐私、未成年人保护或交易争议，可通过支持页补充材料。'
        }
      </ComplianceSection>
      <ComplianceSection title="平台处理">
        平台可以根据投诉、风控或法律要求采取提醒、隐藏、下架、限制互动、冻结发布、封禁账号、保留证据或移交主管机关等措施。用户可通过支持页申请复核。
      </ComplianceSection>
    </CompliancePage>
  );
}

export function AppAccountDeletionGuide() {
  const { supportEmail } = COMPLIANCE_CONTACT;
  return (
    <CompliancePage
      eyebrow="ACCOUNT"
      title="账号注销与数据删除"
      deck="说明用户如何在 App 内发起账号注销，以及注销后的数据处理方式。"
      back="home"
    >
      <ComplianceSection title="App 内路径" icon={UserRoundX}>
        {
          '登录后进入“我的 - 设置 - 退出与账号注销”，点击“注销账号”。系统会进行两次确认，确认后关闭账号访问、清理公开资料、个人身份信息和社交痕迹。'
        }
      </ComplianceSection>
      <ComplianceSection title="保留范围">
        依法需要留存的订单、售后、争议、税务、审计、风控和安全记录会做最小化保留，不再用于普通个人资料展示。
      </ComplianceSection>
      <ComplianceSection title="人工协助">
        {`如果无法登录或注销通道异常，请通过支持邮箱${supportEmail && ` ${supportEmail} `}联系平台，并提供注册手机号、问题说明和可验证身份的信息。`}
      </ComplianceSection>
    </CompliancePage>
  );
}
