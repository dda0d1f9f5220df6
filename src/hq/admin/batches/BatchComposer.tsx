/*
 * Draws the form in which a governance batch is put together: people to confirm, assets to assign
 * to suppliers, and a summary from which a preview is made. It keeps no state of its own. The
 * values come from the caller, each edit goes up as a partial change, and BatchComposer merges
 * that into the latest values. Both choosing sections write to the same composition, and the rules
 * for selecting come from composition.ts.
 */
import { dotted } from '#core/texts.ts';
import { ActionButton } from '#ui/console/actions.tsx';
import { ConsoleSection } from '#ui/console/CommercePrimitives.tsx';
import { ConsoleRow } from '#ui/console/ConsoleControls.tsx';
import { ConsoleNotice } from '#ui/console/ConsoleNotice.tsx';
import { ConsoleNote } from '#ui/console/ConsolePanels.tsx';
import { formatDateTime } from '#ui/dateTime.ts';
import { SelectField, TextAreaField, TextField } from '#ui/form/fields.tsx';
import { PREVIEW } from './batchActions.ts';
import { type GovernanceCandidates, rolesLine, type UnassignedAsset, userIdentityLine } from './candidates.ts';
import {
  assetKey,
  type Composition,
  chooseAssetSupplier,
  chosenSupplierId,
  chosenUserIds,
  toggleArtistCandidate,
} from './composition.ts';
import type { GovernanceDesk } from './useGovernanceBatches.ts';

/**
 * Shared by both choosing sections. `set` takes only the fields that change, so neither section
 * has to know of the other's.
 */
interface ChoosingProps {
  candidates: GovernanceCandidates;
  values: Composition;
  set: (changes: Partial<Composition>) => void;
}

interface CandidateCheckCardProps {
  checked: boolean;
  title: string;
  description: string;
  meta: string;
  onChange: () => void;
}

/**
 * The label encloses the checkbox, so a click anywhere on the card toggles it. Whether it is
 * checked is up to the parent; the card only reports the click.
 */
function CandidateCheckCard({ checked, title, description, meta, onChange }: CandidateCheckCardProps) {
  return (
    <label className="dark-choice batch-candidate">
      <input type="checkbox" checked={checked} onChange={onChange} />
      <strong>{title}</strong>
      <span className="hq-muted">{description}</span>
      <span className="hq-muted">{meta}</span>
    </label>
  );
}

function ArtistChoices({ candidates, values, set }: ChoosingProps) {
  // Worked out from the values together with the current candidates. The count in the header and
  // the ticks on the cards both use this list, so they cannot disagree.
  const chosen = chosenUserIds(values, candidates);
  return (
    <ConsoleSection
      title="A. 已实名、尚无Quenlo身份的候选"
      subtitle={`共 ${candidates.artistCandidates.length} 人；必须由 Ludrak 按真实身份逐人确认。`}
      summaryLabel={`已选 ${chosen.length}`}
    >
      <div className="hq-stack">
        <div className="batch-scroll batch-candidates">
          {candidates.artistCandidates.map((user) => (
            <CandidateCheckCard
              key={user.id}
              checked={chosen.includes(user.id)}
              title={userIdentityLine(user)}
              description={`现有身份 ${rolesLine(user.roles)} · 注册 ${formatDateTime(user.createdAt)}`}
              meta={`作品 ${user.videoCount} · 图文 ${user.imageStoryCount}`}
              onChange={() => set(toggleArtistCandidate(values, user.id))}
            />
          ))}
        </div>
        <TextAreaField
          label="本批Quenlo身份认定依据"
          rows={2}
          maxLength={500}
          value={values.artistBasis}
          onChange={(artistBasis) => set({ artistBasis })}
        />
      </div>
    </ConsoleSection>
  );
}

/**
 * The status has a '--' for when it is empty, while the two ids are passed with their label only
 * if present, so no label appears without its id.
 */
const assetLine = ({ targetType, status, principalId, managerUserId }: UnassignedAsset) =>
  dotted(
    targetType,
    status || '--',
    principalId && `历史主理人 ${principalId}`,
    managerUserId && `管理人 ${managerUserId}`,
  );

function AssetChoices({ candidates, values, set }: ChoosingProps) {
  const { assets, eligibleSuppliers, orphanCount } = candidates;
  // The count in the header and each select field ask this same function. An empty result means
  // that no supplier is chosen.
  const supplierOf = (asset: UnassignedAsset) => chosenSupplierId(values, candidates, asset);
  // The first option's empty value matches that empty result, so an unassigned asset shows 暂不认领,
  // and picking it hands an empty id to chooseAssetSupplier.
  const options = [
    { value: '', label: '暂不认领' },
    ...eligibleSuppliers.map(({ id, displayName, operatingStatus }) => ({
      value: id,
      label: `${displayName} · ${operatingStatus}`,
    })),
  ];
  // The header counts assets whose chosen id is not empty: 's1', '' and 's2' make 2. Without
  // eligible suppliers a note replaces the asset list, since there would be nothing to pick, but
  // the warning about orphans and the field for the basis remain. Rows are keyed by assetKey, not
  // by position, so a select field stays with its asset when the list changes.
  return (
    <ConsoleSection
      title="B. 历史经营资产待认领"
      subtitle="这里只处理当前 supplierId 为空的资产；已归属资产不能在此覆盖。"
      summaryLabel={`已指定 ${assets.filter(supplierOf).length}`}
    >
      <div className="hq-stack">
        {eligibleSuppliers.length === 0 ? (
          <ConsoleNote dashed>当前没有合规通过且可接管资产的供应商主体，请先完成供应商主体治理。</ConsoleNote>
        ) : (
          <ul className="batch-scroll dark-entries">
            {assets.map((asset) => (
              <li key={assetKey(asset)} className="batch-asset">
                <div>
                  <strong>{asset.name}</strong>
                  <p className="hq-muted">{assetLine(asset)}</p>
                </div>
                <SelectField
                  label={`${asset.name}的供应商`}
                  hidesLabel
                  options={options}
                  value={supplierOf(asset)}
                  onChange={(supplierId) => set(chooseAssetSupplier(values, asset, supplierId))}
                />
              </li>
            ))}
          </ul>
        )}
        {orphanCount > 0 && (
          <ConsoleNotice tone="danger">
            有 {orphanCount} 个旅行商品缺少 TravelRoute 业务记录，已从认领操作中隔离，须先修复结构。
          </ConsoleNotice>
        )}
        <TextAreaField
          label="本批资产认领依据"
          rows={2}
          maxLength={500}
          value={values.assetBasis}
          onChange={(assetBasis) => set({ assetBasis })}
        />
      </div>
    </ConsoleSection>
  );
}

/**
 * What the desk keeps for composing, plus the candidates, which are loaded data and not part of
 * the form.
 */
type BatchComposerProps = GovernanceDesk['composing'] & { candidates: GovernanceCandidates };

export function BatchComposer({ candidates, values, change, typed, onDone, batches }: BatchComposerProps) {
  // Hands `change` a function instead of finished values. Two edits in quick succession, say {
  // summary } and then { artistBasis }, are thus both kept, as the second builds on the first. The
  // merge is shallow: a field named in the changes is replaced whole.
  const set: ChoosingProps['set'] = (changes) => change((latest) => ({ ...latest, ...changes }));
  // The preview button gets the composition along with the candidates and the existing batches, so
  // the action can work from the same data as the screen. `typed` and `onDone` are passed through
  // untouched from the desk.
  return (
    <>
      <ArtistChoices candidates={candidates} values={values} set={set} />
      <AssetChoices candidates={candidates} values={values} set={set} />
      <ConsoleSection title="C. 生成只读预览">
        <div className="hq-stack">
          <TextField
            label="批次摘要"
            placeholder="例如：2026-07 第一批正式Quenlo身份与历史资产认领"
            help="预览会写入一份 DRAFT 审计记录，但不会改变用户身份、地域或资产归属。"
            maxLength={1000}
            value={values.summary}
            onChange={(summary) => set({ summary })}
          />
          <ConsoleRow>
            <ActionButton
              action={PREVIEW}
              on={{ composition: values, candidates, batches }}
              tone="gold"
              solid
              busyText="生成中…"
              typed={typed}
              onDone={onDone}
            >
              生成治理批次预览
            </ActionButton>
          </ConsoleRow>
        </div>
      </ConsoleSection>
    </>
  );
}
