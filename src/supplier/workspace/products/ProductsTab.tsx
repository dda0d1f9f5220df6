/*
 * Shows the products tab: the start of a new product, the editor while one is open, and the list
 * of the supplier's own products and older routes. What is being edited comes from the
 * EditorOpening, and the loaded lists come from the sources; here the two are matched by version
 * id. Scrolling and focus follow the editor as it opens and closes. The list holds the fold state
 * for all its cards, so that an area is open in one product at a time.
 */
import { Plus } from 'lucide-react';
import { useEffect, useLayoutEffect, useRef, useState } from 'react';
import { type EditorOpening, productOf, scrollToTop } from '#supplier/workspace/editor/useEditorOpening.ts';
import { ProductEditor, StepDialog } from '#supplier/workspace/lateParts.ts';
import { unreadText } from '#supplier/workspace/unreadText.ts';
import type { WorkspaceSources } from '#supplier/workspace/useSupplierWorkspace.ts';
import type { VersionWorkflow } from '#supplier/workspace/workflow/useVersionWorkflow.ts';
import { ConsoleSection } from '#ui/console/CommercePrimitives.tsx';
import { ConsoleButton } from '#ui/console/ConsoleControls.tsx';
import { ConsoleNote } from '#ui/console/ConsolePanels.tsx';
import { LegacyTravelRouteCard } from './LegacyTravelRouteCard.tsx';
import type { Area } from './ProductUpkeep.tsx';
import './products.css';
import { mayBeEditedAgain } from './productStanding.ts';
import { SupplierProductCard } from './SupplierProductCard.tsx';

interface ProductsTabProps {
  sources: WorkspaceSources;
  editor: EditorOpening;
  workflow: VersionWorkflow;
}

export function ProductsTab({ sources, editor, workflow }: ProductsTabProps) {
  const { opening, requests } = editor;
  const products = sources.products.data;
  const version = opening?.version;
  // Stays undefined for a new product, whose opening has no version, and while the products aren't
  // loaded.
  const product = products?.find(({ versions }) => versions.some(({ id }) => id === version?.id));
  // The same version as the loaded list has it, whose status may have moved on since the editor
  // was opened. isOver below is judged by this status, and a version no longer in the list counts
  // as having an empty one. Until the list is loaded, or without a version, isOver is false.
  const stored = product?.versions.find(({ id }) => id === version?.id);
  // Fetches the editor and the step dialog once the tab is mounted, so that the first press
  // needn't wait for their code. The results aren't used here, hence the void.
  useEffect(() => {
    void ProductEditor.preload();
    void StepDialog.preload();
  }, []);

  // The editor is several screens long: once it is gone, the window would stand at the foot of the page.
  const list = useRef<HTMLDivElement>(null);
  // A ref rather than state, because remembering this must not cause another render. It starts as
  // false, so showing the tab for the first time doesn't scroll.
  const wasOpen = useRef(false);
  // A layout effect runs before the browser paints, so the page isn't first seen at its old
  // position.
  useLayoutEffect(() => {
    if (wasOpen.current && !opening) {
      list.current?.scrollIntoView({ block: 'start' });
      // The focused control went away with the editor, so focus moves to the list. It has a
      // tabIndex of -1, which lets code focus it without adding a Tab stop, and preventScroll
      // leaves the position set above alone.
      list.current?.focus({ preventScroll: true });
    }
    // Must come after the comparison, which needs the value from the run before.
    wasOpen.current = opening !== null;
  }, [opening]);

  const form = useRef<HTMLDivElement>(null);
  useLayoutEffect(() => {
    // Zero means that nothing has been asked for yet, as on the first render. The effect depends
    // on this number and not on the opening, so a further request brings the form into view even
    // if the opening stays the same.
    if (requests === 0) return;
    scrollToTop(form.current);
    // Else the next Tab would lead back down to the pressed button.
    form.current?.focus({ preventScroll: true });
  }, [requests]);

  return (
    <>
      <ConsoleSection
        title="产品管理"
        subtitle="先处理已有产品；只有新建、复制或编辑时才展开完整表单。"
        action={
          <ConsoleButton tone="gold" solid icon={Plus} disabled={workflow.busy} onClick={editor.startNewProduct}>
            新建产品
          </ConsoleButton>
        }
      >
        <p className="workspace-note">已发布产品可在下方直接“复制为新产品”，系统会保留原产品并生成独立草稿。</p>
      </ConsoleSection>
      {opening && (
        <>
          <WaysToChange />
          <div ref={form} className="workspace-part" tabIndex={-1}>
            <ProductEditor
              key={opening.key}
              opening={opening}
              product={product}
              isOver={Boolean(products && version) && !mayBeEditedAgain(stored?.status ?? '')}
              workflow={workflow}
              onClose={editor.closeEditor}
              onDiscard={() => editor.dropProduct(productOf(opening))}
            />
          </div>
        </>
      )}
      <div ref={list} className="workspace-part" tabIndex={-1}>
        <OwnProducts sources={sources} workflow={workflow} />
      </div>
    </>
  );
}

function WaysToChange() {
  return (
    <ConsoleSection
      title="修改产品怎么选"
      subtitle="先判断只是改日期，还是修改产品内容；不要为延长预约时间走完整产品重审。"
    >
      <div className="workspace-columns">
        <p className="workspace-box is-green">
          <b>只改班期或预约截止：</b>
          到下方对应产品使用相应入口；名额、库存或销售状态也走各自的日常维护入口。核对前后值后立即生效并留档，不重新提交产品审核，也不触发协议签署。
        </p>
        <p className="workspace-box is-gold">
          <b>修改行程、规格、规则或产品内容：</b>
          继续使用“修改内容／规格”并重新审核。产品页面只处理产品事实；供应商主体的一次性类目协议统一在“资质与账户”管理，不为本产品重复签署。
        </p>
      </div>
    </ConsoleSection>
  );
}

/**
 * Tells two kinds of empty list apart: loaded without products, which invites the supplier to
 * create one, and not loaded, which unreadText explains. Older routes that aren't loaded count as
 * none, and their section is then left out.
 */
function OwnProducts({ sources, workflow }: Omit<ProductsTabProps, 'editor'>) {
  const { products, qualifications } = sources;
  const legacyRoutes = sources.legacyRoutes.data ?? [];
  // For each area, the one product that has it open.
  const [unfolded, setUnfolded] = useState<Partial<Record<Area, string>>>({});
  return (
    <ConsoleSection
      title="我的产品"
      subtitle="默认只显示状态和下一步；班期、名额、价格、销售开关及下架归档在需要时展开。"
    >
      <div className="workspace-stack">
        {!products.data?.length && (
          <ConsoleNote dashed>
            {products.data ? '尚未创建产品。点击上方“新建产品”开始。' : unreadText(products)}
          </ConsoleNote>
        )}
        {products.data?.map((product) => (
          <SupplierProductCard
            key={product.id}
            product={product}
            qualifications={qualifications}
            workflow={workflow}
            foldOf={(area) => {
              const isOpen = unfolded[area] === product.id;
              // Replaces only this area's entry. With 'price' open in product A, toggling it in B
              // stores B's id, which folds A; toggling B again stores undefined and folds both.
              // Other areas keep their product.
              return { isOpen, toggle: () => setUnfolded({ ...unfolded, [area]: isOpen ? undefined : product.id }) };
            }}
          />
        ))}
        {legacyRoutes.length > 0 && (
          <details className="workspace-fold">
            <summary>{`历史旅行产品（旧流程）· ${legacyRoutes.length} 个`}</summary>
            <div className="workspace-stack">
              <p className="workspace-note">
                这里只保留尚未迁移的历史线路，默认收起；每条线路仍按当前经营主体隔离，可单独修改或申请归档。
              </p>
              {legacyRoutes.map((route) => (
                <LegacyTravelRouteCard key={route.id} route={route} workflow={workflow} />
              ))}
            </div>
          </details>
        )}
      </div>
    </ConsoleSection>
  );
}
