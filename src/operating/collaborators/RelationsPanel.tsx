/*
 * Lists the principal's relations and opens the dialogs for unbinding and for proposing a
 * territory. Rows only report clicks; the panel remembers which relation or target was picked, and
 * a non-null value is what renders the matching dialog. Closing sets it back to null. The
 * relations themselves come from the page's state and are not changed here.
 */
import { useState } from 'react';
import { Link } from 'react-router';
import { dotted } from '#core/texts.ts';
import { useActions } from '#ui/console/actions.tsx';
import { ConsoleSection, TonePill } from '#ui/console/CommercePrimitives.tsx';
import { ConsoleButton } from '#ui/console/ConsoleControls.tsx';
import { ConsoleNote } from '#ui/console/ConsolePanels.tsx';
import { type CollaboratorRelation, type PrincipalCollaboratorState, relationTone } from './collaboratorState.ts';
import { CONTENT_AGREEMENTS_PATH } from './PrincipalContentTabs.tsx';
import { TerritoryProposalDialog, UnbindDialogs } from './RelationDialogs.tsx';

const HINT =
  '绑定不会转移Quenlo账号、作品或收益的归属。建立关系前，主理人和Quenlo必须分别确认《Quenlo—主理人协作关系确认书》（系统编号 A06），再由平台核验并完成关系登记；解除关系时使用单独的关系解除确认书。';

export function RelationsPanel({ state: { relations, territoryCode } }: { state: PrincipalCollaboratorState }) {
  const { tell } = useActions();
  // Keeps the relation as it was when clicked, not just its id. A refreshed list therefore doesn't
  // swap the data under an open dialog or close it.
  const [unbinding, setUnbinding] = useState<CollaboratorRelation | null>(null);
  const [proposedTo, setProposedTo] = useState<CollaboratorRelation['target'] | null>(null);
  // Used only for its length: with three relations of which two have canSubmitMaterials, the pill
  // says 2.
  const submittable = relations.filter(({ canSubmitMaterials }) => canSubmitMaterials);

  // The target's id becomes part of the request's address, so without one the dialog isn't opened
  // and the notice says the action isn't complete. The button itself stays enabled in that case.
  function openTerritoryProposal({ target }: CollaboratorRelation) {
    if (target.id) setProposedTo(target);
    else tell({ tone: 'red', text: '当前操作尚未完成。' });
  }

  // Rows are keyed by relation type and id together, so relations of different types may share an
  // id without being mixed up by React.
  return (
    <ConsoleSection
      title="我的协作艺人"
      subtitle={HINT}
      action={<TonePill tone="green" label={`${submittable.length} 位可提交`} />}
    >
      {relations.length === 0 ? (
        <ConsoleNote dashed>
          还没有协作艺人。可在右侧按当前地域选择已认证的独立Quenlo人物，并发起协作关系确认。
        </ConsoleNote>
      ) : (
        <ul>
          {relations.map((relation) => (
            <RelationRow
              key={`${relation.relationType} ${relation.id}`}
              relation={relation}
              hasTerritory={territoryCode !== ''}
              onPropose={() => openTerritoryProposal(relation)}
              onUnbind={() => setUnbinding(relation)}
            />
          ))}
        </ul>
      )}
      {unbinding && <UnbindDialogs relation={unbinding} onClose={() => setUnbinding(null)} />}
      {proposedTo && (
        <TerritoryProposalDialog
          target={proposedTo}
          territoryCode={territoryCode}
          onClose={() => setProposedTo(null)}
        />
      )}
    </ConsoleSection>
  );
}

/**
 * The row gets hasTerritory, not the code, because it only has to enable the proposal button and
 * explain why it is disabled.
 */
interface RelationRowProps {
  relation: CollaboratorRelation;
  hasTerritory: boolean;
  onPropose: () => void;
  onUnbind: () => void;
}

/**
 * Two buttons depend on flags read from the server: submitting work needs canSubmitMaterials and
 * unbinding needs canUnbind. The row doesn't derive either from the status, so a status shown as
 * active doesn't by itself bring a button.
 */
function RelationRow({ relation, hasTerritory, onPropose, onUnbind }: RelationRowProps) {
  // The pill prefers the server's label, then the raw status, then 处理中 when both are empty. The
  // agreement line is left out when its label is empty.
  const { target, status, statusLabel, agreementStatusLabel } = relation;
  // Holds the keys of running actions. Unbinding uses the relation's id as its key, so only the
  // row concerned shows as busy.
  const { busyKeys } = useActions();
  return (
    <li className="collaborators-relation">
      <div>
        <h3>
          {target.name} <TonePill tone={relationTone(status)} label={statusLabel || status || '处理中'} />
        </h3>
        <p>{dotted(target.roleLine, target.locationLabel)}</p>
        {agreementStatusLabel && (
          <p className={relation.requiresAgreementResign ? 'is-red' : 'is-gold'}>{agreementStatusLabel}</p>
        )}
      </div>
      <div className="console-row">
        <ConsoleButton
          disabled={!hasTerritory}
          title={hasTerritory ? undefined : '主理人需先完成自己的地域认定，才能向协作Quenlo人物提出地域建议。'}
          onClick={onPropose}
        >
          建议运营地域
        </ConsoleButton>
        {relation.canSubmitMaterials && (
          <Link
            className="console-button is-solid"
            data-tone="gold"
            to={`/guest/publish?from=principal-collaborators&targetAuthorId=${encodeURIComponent(target.id)}`}
          >
            为TA提交作品
          </Link>
        )}
        {relation.canUnbind && (
          <ConsoleButton tone="red" busy={busyKeys.has(relation.id)} onClick={onUnbind}>
            解绑
          </ConsoleButton>
        )}
        <Link className="console-button" to={CONTENT_AGREEMENTS_PATH}>
          查看协议
        </Link>
      </div>
    </li>
  );
}
