/*
 * Draws three kinds of entry for one AI project: an asset pack with its selection button, a job,
 * and a past review. The cards keep no state of their own and show what readProject has prepared,
 * where an empty text stands for a missing value; hence the many fallbacks such as "--". Only the
 * pack card leads to a request, by handing the project and its pack key to toggleAssetPack.
 */
import { GivenPills, JsonBlock } from '#hq/admin/ai/AiParts.tsx';
import { driftTone } from '#hq/admin/ai/tones.ts';
import { ActionButton } from '#ui/console/actions.tsx';
import { formatDateTime } from '#ui/dateTime.ts';
import type { AiAssetPack, AiJob, AiProject } from './project.ts';
import { toggleAssetPack } from './projectActions.ts';

/**
 * The action gets the whole project and not just the pack, because it works out the next selection
 * from all the packs. Without a key there is nothing to toggle, and selectedKeysOf skips such
 * packs, so the button is disabled.
 */
export function AssetPackCard({ project, pack }: { project: AiProject; pack: AiAssetPack }) {
  const { packKey, isSelected } = pack;
  return (
    <article className="ai-pack" aria-label={packKey}>
      <header>
        <strong>{packKey}</strong>
        <GivenPills
          pills={[
            ['', pack.assetLayer, 'blue'],
            ['', pack.modality],
            ['', isSelected ? '已选用' : '', 'green'],
          ]}
        />
        <ActionButton
          action={toggleAssetPack}
          on={{ ...project, packKey }}
          tone={isSelected ? 'green' : 'neutral'}
          disabled={!packKey}
        >
          {isSelected ? '取消定版' : '设为定版'}
        </ActionButton>
      </header>
      <JsonBlock value={pack.payload} />
    </article>
  );
}

/**
 * Keeps both positions readable when one is missing: an empty key with version "v2" gives "-- /
 * v2".
 */
const pair = (one: string, other: string) => `${one || '--'} / ${other || '--'}`;

/**
 * readJob leaves drift null for jobs other than TRUTH_GUARD, so the last paragraph appears for
 * those alone. The Ethnic line depends on the key: a version without a key is not shown.
 */
export function AiJobCard({ job }: { job: AiJob }) {
  const { drift } = job;
  return (
    <article className="console-inset">
      <div className="dark-title">
        <strong>{job.jobType}</strong>
        <GivenPills pills={[['', job.modality || 'MIXED']]} />
      </div>
      <p>{pair(job.provider, job.model)}</p>
      <p>Prompt：{job.promptVersion || '--'}</p>
      <p>Matrix：{pair(job.matrixKey, job.matrixVersion)}</p>
      {job.ethnicMatrixKey && <p>Ethnic：{pair(job.ethnicMatrixKey, job.ethnicMatrixVersion)}</p>}
      <p>
        {job.fallback && `Fallback：${job.fallback} · `}状态：{job.status} · 完成于 {formatDateTime(job.completedAt)}
      </p>
      {drift && (
        <p className="ai-drift">
          <GivenPills pills={[['审美漂移 ', drift.riskLevel || 'LOW', driftTone(drift.riskLevel)]]} />
          {drift.note}
        </p>
      )}
    </article>
  );
}

export function ReviewEntry({ reviewStatusLabel, updatedAt, decisionNote }: AiProject['reviews'][number]) {
  return (
    <article className="console-inset">
      <div className="dark-title">
        <strong>{reviewStatusLabel}</strong>
        <span>{formatDateTime(updatedAt)}</span>
      </div>
      <p>{decisionNote || '无备注'}</p>
    </article>
  );
}
