/*
 * Draws the commerce console: a header strip, a menu and the section that is open. The page loads
 * the dashboard once and passes it and the action runner down through contexts, while the open
 * section is state of Sections below it. Menu and cards change that state without touching the
 * address. The product review is the exception, as it lies on a page of its own and is reached by
 * a link.
 */
import { useEffect, useMemo, useRef, useState } from 'react';
import { Link, useSearchParams } from 'react-router';
import { SectionBodies } from '#hq/kit/SectionBodies.tsx';
import { SideMenu } from '#hq/kit/SideMenu.tsx';
import { scrollToPane } from '#hq/kit/scrollToPane.ts';
import { ActionsContext, useActionRunner } from '#ui/console/actions.tsx';
import { ConsoleFrame } from '#ui/console/ConsoleFrame.tsx';
import { ConsoleLoading } from '#ui/console/ConsoleNotice.tsx';
import { useCompactLayout } from '#ui/console/useCompactLayout.ts';
import { SURFACE_NAMES } from '#ui/labels.ts';
import './commerce.css';
import { type Count, deriveTaskCounts } from './counts.ts';
import { type CommerceDashboardData, DashboardContext, useCommerceDashboardData } from './dashboard.ts';
import { OpenSectionContext, PRODUCT_REVIEW_PATH } from './destinations.ts';
import { commerceConsoleMenu } from './menu.ts';
import { SECTION_BODIES, type SectionId } from './sections.ts';

/**
 * Sections that the address may open with ?section=. Any other value, or none, leads to the tasks.
 */
const ADDRESSABLE: SectionId[] = ['overview', 'reconciliation', 'aftersales', 'agreements', 'relations'];

const MENU_HEADER = (
  <>
    <strong className="commerce-menu-title">商务中台</strong>
    <p className="hq-muted">先处理有明确动作的待办，再查看资金、经营和历史资料。</p>
  </>
);

export function CommerceDashboardPage() {
  const dashboard = useCommerceDashboardData();
  const actions = useActionRunner({ reload: dashboard.reload, tellsBy: 'alert' });
  // True only until a pass has set the refresh time, so it does not follow each running read; a
  // later reload need not replace the sections with the loading text.
  const loading = !dashboard.lastRefreshedAt;
  return (
    <ConsoleFrame
      title={SURFACE_NAMES.hqTradeConsole}
      subtitle="先处理待办，再进入产品、订单、资金或协议。没有明确动作的资料统一排在后面。"
    >
      <div className="commerce-console">
        <HeaderStrip productReviewCount={loading ? 0 : deriveTaskCounts(dashboard).productReviewCount} />
        <DashboardContext value={dashboard}>
          <ActionsContext value={actions}>
            <Sections dashboard={dashboard} isLoading={loading} />
          </ActionsContext>
        </DashboardContext>
      </div>
    </ConsoleFrame>
  );
}

/** Knows which section is open. The page does not: with its contexts, every long list would be drawn anew. */
function Sections({ dashboard, isLoading }: { dashboard: CommerceDashboardData; isLoading: boolean }) {
  const [query] = useSearchParams();
  // The address is read for the first render only. Later choices live in this state, and a changed
  // query does not move the section.
  const [section, setSection] = useState(() => ADDRESSABLE.find((id) => id === query.get('section')) ?? 'tasks');
  const isCompact = useCompactLayout(900);
  const content = useTopInView(section);
  // The opening section's file comes beside the first pass, not after it.
  useEffect(() => void SECTION_BODIES[section].Body.preload(), [section]);

  // Its counts go through every list, and a press changes none of them.
  const menus = useMemo(() => commerceConsoleMenu(dashboard), [dashboard]);

  if (isLoading) return <ConsoleLoading text="正在回收电商中枢数据..." />;
  return (
    <SideMenu
      label="商务中台"
      header={MENU_HEADER}
      menus={menus}
      activeMenu={section}
      onSelect={(id) => id !== 'products' && setSection(id)}
      isCompact={isCompact}
    >
      <div ref={content} className="commerce-content">
        <OpenSectionContext value={setSection}>
          <SectionBodies table={SECTION_BODIES} active={section} />
        </OpenSectionContext>
      </div>
    </SideMenu>
  );
}

/**
 * Null means that the count could not be read and is said so; zero adds nothing; 3 gives " · 3
 * 项待处理" and the urgent look. During the first pass the page hands in 0, so that no failure is
 * announced too early.
 */
function HeaderStrip({ productReviewCount: count }: { productReviewCount: Count }) {
  return (
    <nav className="commerce-strip" aria-label="总部商务中台分区">
      <span className="hq-muted">当前</span>
      <strong aria-current="page">商务中台</strong>
      <Link to={PRODUCT_REVIEW_PATH} className={count ? 'is-urgent' : undefined}>
        产品审核{count === null ? ' · 数量未能读取' : count > 0 && ` · ${count} 项待处理`}
      </Link>
    </nav>
  );
}

/** A newly chosen section is seen from its top. Where that is well in view already, the page holds still. */
function useTopInView(section: SectionId) {
  const content = useRef<HTMLDivElement>(null);
  // Starts with the opening section, so the page does not scroll by itself when it is first shown.
  const shown = useRef(section);
  useEffect(() => {
    // A ref is used because remembering the section must not cause another render. It is updated
    // only when there is a pane to scroll to.
    if (shown.current === section || !content.current) return;
    shown.current = section;
    scrollToPane(content.current, { behavior: 'smooth', block: 'start' });
  }, [section]);
  return content;
}
