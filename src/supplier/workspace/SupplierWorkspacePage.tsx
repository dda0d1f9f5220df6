/*
 * Lays out the supplier's workspace around a single hook, which holds the chosen tab, the editor,
 * the workflow and what was read from the server. The page hands parts of that state down and
 * sends choices back through the hook's functions. The action runner is shared by context with
 * everything inside, the workflow dialogs included. Product and qualification tabs are both
 * mounted throughout, and the chosen tab decides which one is visible and which category the
 * common picker changes.
 */
import { RotateCw } from 'lucide-react';
import { Link } from 'react-router';
import { ActionNotice, ActionsContext } from '#ui/console/actions.tsx';
import { ConsoleSection, TonePill } from '#ui/console/CommercePrimitives.tsx';
import { ConsoleFrame } from '#ui/console/ConsoleFrame.tsx';
import { ConsoleNotice } from '#ui/console/ConsoleNotice.tsx';
import { CategoryPicker } from './CategoryPicker.tsx';
import { scrollToTop } from './editor/useEditorOpening.ts';
import { QualificationsTab } from './lateParts.ts';
import { ProductsTab } from './products/ProductsTab.tsx';
import { unreadText } from './unreadText.ts';
import { useSupplierWorkspace, type WorkspaceSources } from './useSupplierWorkspace.ts';
import { SubmitChecklist, showFromTop } from './workflow/SubmitChecklist.tsx';
import { WorkflowDialogs } from './workflow/WorkflowDialogs.tsx';
import './workspace.css';

/**
 * Taken from the hook itself, so that the props of the parts below follow whatever it returns.
 */
type Workspace = ReturnType<typeof useSupplierWorkspace>;

/**
 * The first entry of each pair is the tab's value in the state and also the key into the section
 * texts below, so a new tab needs its texts there too.
 */
const TABS = [
  ['products', '产品管理'],
  ['qualifications', '资质与账户'],
] as const;

/**
 * These codes go to the editor as product categories and are compared with its current one, so
 * they must match the codes of the picker.
 */
const QUICK_ENTRIES = [
  ['GOODS_PREPACKAGED_FOOD', '物产'],
  ['GOODS_CULTURAL_CREATIVE', '文创'],
] as const;

const CATEGORY_SECTIONS = {
  products: {
    title: '选择产品类目',
    subtitle:
      '产品治理覆盖境内旅行、线下演出、民宿、预包装食品与文创工艺品。生鲜、水产、散装及非预包装食品只保留数据位置，不开放创建。',
  },
  qualifications: {
    title: '选择资质类目',
    subtitle: '经营资质与供应商协议在这里按主体统一管理；类目附件覆盖该类目全部产品，结算附件只在平台结算准入时处理。',
  },
};

const BOUNDARIES = [
  ['证照不公开', '身份证、授权书、银行结算、完整证照文件和内部审核材料只在受权中台使用。'],
  ['事实与主体对应', '经营主体、许可、食品标签、行程或演出场次依据发生关键变化时重新审核。'],
  ['五类产品统一治理', '境内旅行、线下演出、民宿、预包装食品与文创工艺品均从本页进入修改、下架和归档审核。'],
];

export function SupplierWorkspacePage() {
  const workspace = useSupplierWorkspace();
  const { sources, loadFailure, editor, workflow, workspaceTab, qualification } = workspace;
  const showsProducts = workspaceTab === 'products';

  // Coming from a failed check, the supplier lands on the category the issues belong to, which may
  // differ from the one last chosen there. Without a checklist that earlier choice stays.
  function goToQualifications() {
    workspace.setWorkspaceTab('qualifications');
    if (editor.checklist) workspace.chooseQualificationCategory(editor.checklist.issueCategory);
    scrollToTop();
  }

  // The page's own action notice gives way while a workflow dialog is open, since the message
  // belongs where the supplier is working. The qualifications tab is keyed by its category:
  // choosing another mounts it anew, whereas switching tabs only hides it.
  return (
    <ActionsContext value={workspace.runner}>
      <div className="supplier-workspace">
        <ConsoleFrame
          title="供应商经营中台"
          subtitle="产品、订单、结算和资质统一从这里进入；首页只突出当前状态和下一步。"
        >
          <Entries workspace={workspace} />
          <ConsoleSection {...CATEGORY_SECTIONS[workspaceTab]}>
            <CategoryPicker
              value={showsProducts ? editor.category : qualification.categoryCode}
              onChange={showsProducts ? editor.chooseProductCategory : workspace.chooseQualificationCategory}
            />
            <TradeStanding capabilities={sources.commerceCapabilities} />
          </ConsoleSection>
          {!workflow.dialog && <ActionNotice />}
          {loadFailure && (
            <div ref={showFromTop} className="workspace-load-failure">
              <ConsoleNotice tone="red">{loadFailure}</ConsoleNotice>
            </div>
          )}
          {editor.checklist && <SubmitChecklist checklist={editor.checklist} onQualifications={goToQualifications} />}
          {/* Both stay, with all that is typed in them. */}
          <div hidden={!showsProducts}>
            <ProductsTab sources={sources} editor={editor} workflow={workflow} />
          </div>
          <div hidden={showsProducts}>
            <QualificationsTab
              key={qualification.categoryCode}
              form={qualification}
              choose={workspace.chooseQualification}
              sources={sources}
            />
          </div>
          <ConsoleSection
            title="平台边界"
            subtitle="页面公开展示实际经营主体及必要核验摘要，平台不冒充经营主体，也不替代其履约与开票责任。"
          >
            <div className="workspace-columns">
              {BOUNDARIES.map(([title, text]) => (
                <div key={title} className="workspace-box">
                  <h3>{title}</h3>
                  <p>{text}</p>
                </div>
              ))}
            </div>
          </ConsoleSection>
        </ConsoleFrame>
      </div>
      <WorkflowDialogs workflow={workflow} />
    </ActionsContext>
  );
}

/**
 * The quick entries are shortcuts into the products tab, so one shows as pressed only while that
 * tab is open, even if its category is still the editor's.
 */
function Entries({ workspace }: { workspace: Workspace }) {
  const { workspaceTab, setWorkspaceTab, editor, sources } = workspace;
  return (
    <div className="workspace-entries">
      <nav aria-label="供应商经营入口" className="console-choice">
        {TABS.map(([tab, label]) => (
          <button key={tab} type="button" aria-pressed={tab === workspaceTab} onClick={() => setWorkspaceTab(tab)}>
            {label}
          </button>
        ))}
        <Link className="console-button" to="/web/supplier/legacy?tab=orders">
          订单与售后
        </Link>
        <Link className="console-button" to="/web/supplier/legacy?tab=reconciliation">
          结算对账
        </Link>
        <button type="button" aria-busy={sources.isReloading} onClick={workspace.refresh}>
          <RotateCw size={15} aria-hidden />
          刷新
        </button>
      </nav>
      <nav aria-label="物产与文创快捷入口" className="console-choice">
        {QUICK_ENTRIES.map(([code, label]) => (
          <button
            key={code}
            type="button"
            aria-pressed={workspaceTab === 'products' && editor.category === code}
            onClick={() => {
              // The tab is set along with the category because the click may come from the
              // qualifications, where the product category would change out of sight.
              setWorkspaceTab('products');
              editor.chooseProductCategory(code);
            }}
          >
            {label}
          </button>
        ))}
      </nav>
    </div>
  );
}

/**
 * Web and iOS are judged separately, each by its own mode. Until the capabilities have been read,
 * a single pill gives their reading state, so that an unknown standing is not shown as closed
 * trade.
 */
function TradeStanding({ capabilities }: { capabilities: WorkspaceSources['commerceCapabilities'] }) {
  // Only the exact value 'TRANSACTION' counts as open. A missing or unfamiliar mode falls to the
  // closed label, so trade is never announced by mistake.
  const pill = (mode: unknown, open: string, closed: string) =>
    mode === 'TRANSACTION' ? <TonePill label={open} tone="green" /> : <TonePill label={closed} tone="gold" />;
  return (
    <>
      <p className="workspace-trade">
        {capabilities.data ? (
          <>
            {pill(capabilities.data.webMode, 'Web 交易已开放', 'Web 展示＋咨询')}
            {pill(capabilities.data.iosMode, 'iOS 交易已开放', 'iOS 展示＋咨询')}
          </>
        ) : (
          <TonePill label={unreadText(capabilities)} />
        )}
        交易能力以服务端状态为准。
      </p>
      <p className="workspace-box">
        法定许可与持续经营合规核验是发布前长期规则。公测邀请期内，只有经平台识别的受邀供应商可在系统显示的截止时间前先提交产品审核；产品事实可以并行审核，但法定经营条件和收款能力通过前不能发布或开放交易。自主注册供应商不适用该例外。
      </p>
    </>
  );
}
