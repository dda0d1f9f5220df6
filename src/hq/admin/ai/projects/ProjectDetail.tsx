/*
 * Lays out one AI project from its knowledge to its review history, with the action row under the
 * title. It keeps no state and draws everything from the project it is given, so a reread project
 * simply replaces what is shown. Values appear as pills or facts, often with the JSON they belong
 * to beneath. Changes start only in the action row and the asset pack cards, which is why both
 * receive the whole project.
 */
import type { ReactNode } from 'react';
import { type Given, GivenPills, JsonBlock } from '#hq/admin/ai/AiParts.tsx';
import { aiReviewTone, researchTone } from '#hq/admin/ai/tones.ts';
import { ConsoleSection } from '#ui/console/CommercePrimitives.tsx';
import { ConsoleFacts } from '#ui/console/ConsoleCard.tsx';
import { ConsoleSectionHeader } from '#ui/console/ConsolePanels.tsx';
import { formatDateTime } from '#ui/dateTime.ts';
import { ProjectActionRow } from './ProjectActionRow.tsx';
import { AiJobCard, AssetPackCard, ReviewEntry } from './ProjectEntries.tsx';
import { type AiProject, type AiStyleProfile, domainLabel, type KnowledgePack } from './project.ts';

const PACKS_HINT =
  '点击每个资产包右侧的按钮即可切换当前定版候选。`publish adapter` 会跟随这里的选中状态和最新审校记录变化。';

interface BlockProps {
  title: string;
  hint?: string;
  /** Said when there is nothing to show. */
  emptyText?: string;
  children?: ReactNode;
}

/**
 * Falsy children, such as null or false, give way to emptyText. An empty array is truthy and would
 * not, so a list that wants the sentence is guarded by its length where it is passed in, as the
 * style profiles and the reviews are. A list without that guard leaves just the heading when it is
 * empty.
 */
function Block({ title, hint, emptyText, children }: BlockProps) {
  return (
    <div className="hq-stack ai-block">
      <ConsoleSectionHeader title={title} subtitle={hint} />
      {children || <p className="hq-muted">{emptyText}</p>}
    </div>
  );
}

/**
 * Pills and facts treat gaps differently. A pill without a value disappears, while a fact keeps
 * its line and gets a substitute: a pack with no title reads 未命名知识包, and one with no citation
 * count reads 0 条. The confidence pill takes its tone from the research status and not from the
 * confidence itself.
 */
function Knowledge({ pack }: { pack: KnowledgePack }) {
  const { research } = pack;
  return (
    <>
      <GivenPills
        pills={[
          ['领域 ', domainLabel(pack.domainType), 'blue'],
          ['地域 ', pack.territoryCode],
          ['民族 ', pack.ethnicGroupKey, 'gold'],
          ['知识状态 ', pack.reviewStatus],
          pack.cacheHit ? ['', '命中知识缓存', 'green'] : ['', '新生成知识包', 'gold'],
          ['Research ', research.provider, 'blue'],
          ['检索 ', research.status, researchTone(research.status)],
          ['置信 ', research.confidence, researchTone(research.status)],
        ]}
      />
      <ConsoleFacts
        facts={[
          ['标题：', pack.title || '未命名知识包'],
          ['地点命中：', pack.places.join(' / ') || '无'],
          ['待平台补全：', pack.unresolvedLocations.join(' / ') || '无'],
          ['外部引文：', `${research.citationCount || 0} 条`],
          ['证据卡 / 警告：', `${research.evidenceCardCount || 0} / ${research.warningCount}`],
          ['Research 摘要：', research.summary || '当前未返回外部 research 摘要'],
        ]}
      />
      <JsonBlock value={pack.json} />
    </>
  );
}

/**
 * The space at the end of a prefix is part of the label, since GivenPills joins prefix and value
 * as they are. A style without a totem simply goes from 家族 on to 时气, so the list needs no
 * conditions.
 */
const stylePills = (style: AiStyleProfile): Given[] => [
  ['家族 ', style.styleFamily, 'gold'],
  ['图腾 ', style.totem, 'gold'],
  ['时气 ', style.timeClimate],
  ['镜头 ', style.lensGrammar],
  ['策略 ', style.facadeStrategy, 'blue'],
  ['强度 ', style.contentIntensity, 'blue'],
  ['地域 ', style.territoryCode],
  ['民族 ', style.ethnicGroupKey, 'gold'],
  ['矩阵 ', style.resolvedMatrixKey, 'blue'],
  ['民族矩阵 ', style.resolvedEthnicMatrixKey, 'gold'],
  ['版本 ', style.resolvedMatrixVersion],
  ['兜底 ', style.fallback, 'gold'],
];

/**
 * A missing json is still drawn, as the word null, because JsonBlock puts null in place of
 * undefined.
 */
function TaggedJson({ pills, json }: { pills: Given[]; json: unknown }) {
  return (
    <>
      <GivenPills pills={pills} />
      <JsonBlock value={json} />
    </>
  );
}

/**
 * The signature of the copy slots is cut to eight characters, so abcdef123456 would read abcdef12.
 * Their date is formatted only if there is one; otherwise the falsy value passes through and its
 * pill is left out.
 */
export function ProjectDetail({ project }: { project: AiProject }) {
  // Packs are keyed by packKey when they have no id, so the keys within the list need to differ by
  // one or the other.
  const { knowledgePack, styleProfiles, anchors, copySlots, publishAdapter, assetPacks, jobs, reviews } = project;
  return (
    <ConsoleSection title={project.title} subtitle={project.summary}>
      <div className="hq-stack">
        <GivenPills
          pills={[
            ['', domainLabel(project.domainType), 'blue'],
            ['', project.projectStatusLabel],
            ['', project.reviewStatusLabel, aiReviewTone(project.reviewStatus)],
          ]}
        />
        <ProjectActionRow project={project} />
      </div>

      <Block title="知识层" emptyText="当前项目尚未生成知识包，系统会在点击预览或刷新项目时自动补全。">
        {knowledgePack && <Knowledge pack={knowledgePack} />}
      </Block>

      <Block title="美学层 / 风格配置" emptyText="当前还没有风格配置">
        {styleProfiles.length > 0 &&
          styleProfiles.map((style) => <TaggedJson key={style.id} pills={stylePills(style)} json={style.json} />)}
      </Block>

      <Block title="矩阵运营入口">
        <ConsoleFacts
          inColumns
          facts={[
            ['当前地域锚点：', anchors.territoryCode],
            ['省级归属：', anchors.provinceCode],
            ['当前民族锚点：', anchors.ethnicGroupKey],
          ]}
        />
        <JsonBlock value={anchors.json} />
      </Block>

      <Block title="Travel 固定文案槽位" emptyText="当前项目尚未生成固定文案槽位">
        {copySlots && (
          <TaggedJson
            json={copySlots.json}
            pills={[
              ['', '固定槽位', 'gold'],
              ['签名 ', copySlots.factSignature.slice(0, 8)],
              ['生成 ', copySlots.generatedAt && formatDateTime(copySlots.generatedAt)],
            ]}
          />
        )}
      </Block>

      <Block title="发布槽位适配" emptyText="当前领域还没有生成发布适配层">
        {publishAdapter && (
          <TaggedJson
            json={publishAdapter.json}
            pills={[
              ['领域 ', publishAdapter.domainType, 'blue'],
              ['版本 ', publishAdapter.adapterVersion],
              ...publishAdapter.selectedPackKeys.map((key): Given => ['选用 ', key, 'green']),
            ]}
          />
        )}
      </Block>

      <Block title="资产包" hint={PACKS_HINT}>
        {assetPacks.map((pack) => (
          <AssetPackCard key={pack.id || pack.packKey} project={project} pack={pack} />
        ))}
      </Block>

      <div className="ai-history">
        <Block title="任务链">
          {jobs.map((job) => (
            <AiJobCard key={job.id} job={job} />
          ))}
        </Block>
        <Block title="审校记录" emptyText="当前还没有人工审校记录">
          {reviews.length > 0 && reviews.map((review) => <ReviewEntry key={review.id} {...review} />)}
        </Block>
      </div>
    </ConsoleSection>
  );
}
