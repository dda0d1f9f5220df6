/*
 * Displays the AI overview that readOverview has prepared: number tiles, a readiness card for each
 * module with the travel gate after them, and the advice packs for headquarters. It is display
 * only, with no state and no requests. Missing texts arrive empty and get their substitutes here,
 * so wording for absent data belongs in these components and not in the reader.
 */
import { JsonBlock } from '#hq/admin/ai/AiParts.tsx';
import { readinessTone } from '#hq/admin/ai/tones.ts';
import { StatTileGrid } from '#hq/kit/StatTileGrid.tsx';
import { ConsoleSection, TonePill } from '#ui/console/CommercePrimitives.tsx';
import { ConsoleCard, ConsoleGrid } from '#ui/console/ConsoleCard.tsx';
import type { AiOverview, AiRuntimeReadiness, ModuleReadiness } from './overview.ts';

/**
 * The facts that apply to every module fall back to "--", while those that only some have, such as
 * the vision model or the search timeout, are passed on as they are. An empty missingEnv joins to
 * an empty text and so reads "无". The pill's tone comes from the raw status, even where the label
 * says UNKNOWN.
 */
function RuntimeReadinessCard({ module }: { module: ModuleReadiness }) {
  return (
    <ConsoleCard
      title={module.title}
      badge={<TonePill label={module.status || 'UNKNOWN'} tone={readinessTone(module.status)} />}
      facts={[
        ['模式：', module.mode || '--'],
        ['类型：', module.providerType || '--'],
        ['Provider：', module.providerName || '--'],
        ['Model：', module.model || '--'],
        ['Generate Model：', module.generateModel],
        ['Vision Model：', module.visionModel],
        ['超时：', module.timeoutMs || '--'],
        ['搜索超时：', module.searchTimeoutMs],
        ['Key 来源：', module.apiKeySource],
        ['缺失：', module.missingEnv.join(' / ') || '无'],
      ]}
    >
      <p className="hq-muted">{module.note || '当前未返回说明。'}</p>
    </ConsoleCard>
  );
}

/**
 * The pill follows ready alone, and the blockers are listed whatever it says. The closing sentence
 * needs both conditions: with ready true and one blocker left, the pill reads READY but the
 * sentence is withheld.
 */
function TravelGateCard({ ready, note, blockers }: AiRuntimeReadiness['travelPrelaunch']) {
  return (
    <ConsoleCard
      title="Travel 预发门槛"
      badge={<TonePill label={ready ? 'READY' : 'BLOCKED'} tone={ready ? 'green' : 'red'} />}
    >
      <p className="hq-muted">{note || '当前未返回预发门槛说明。'}</p>
      {blockers.map((blocker) => (
        <p key={blocker}>- {blocker}</p>
      ))}
      {ready && blockers.length === 0 && <p>外部依赖条件已齐备。</p>}
    </ConsoleCard>
  );
}

/** The server's report: its figures, how ready each module is, and what it advises headquarters. */
export function RuntimeOverview({ overview: { figures, runtimeReadiness, adminProject } }: { overview: AiOverview }) {
  // The titles can serve as keys because they come from a fixed table with distinct entries, not
  // from the server. A pack may lack an id, in which case its packKey identifies it.
  return (
    <>
      <StatTileGrid items={figures} />
      <ConsoleSection title="预发 Runtime Readiness">
        <ConsoleGrid>
          {runtimeReadiness.modules.map((module) => (
            <RuntimeReadinessCard key={module.title} module={module} />
          ))}
          <TravelGateCard {...runtimeReadiness.travelPrelaunch} />
        </ConsoleGrid>
      </ConsoleSection>
      <ConsoleSection
        title="管理端 AI 建议"
        subtitle={adminProject.reviewSummary || '当前管理端 AI 仅输出只读建议，不直接执行后台动作。'}
      >
        <ConsoleGrid emptyText="当前没有管理端建议包">
          {adminProject.assetPacks.map(({ id, packKey, assetLayer, payload }) => (
            <article key={id || packKey} className="hq-stack">
              <div className="dark-title">
                <h3>{packKey}</h3>
                {assetLayer && <TonePill label={assetLayer} tone="blue" />}
              </div>
              <JsonBlock value={payload} />
            </article>
          ))}
        </ConsoleGrid>
      </ConsoleSection>
    </>
  );
}
