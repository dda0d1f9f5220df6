/*
 * Lists the relations that wait for a decision by headquarters, each with a button to approve and
 * one to reject it. The requirements come from the dashboard, and their wording, in the rows as in
 * the approval question, comes from relationRequirementText. The two decisions share their key,
 * subject and expected facts, and differ in question, path, body and failure text.
 */
import { dotted } from '#core/texts.ts';
import { useDashboard } from '#hq/commerce/dashboard.ts';
import { decision } from '#hq/commerce/decision.ts';
import { ActionButton, note, trimmedReason } from '#ui/console/actions.tsx';
import { asShown } from '#ui/console/asShown.ts';
import { ConsoleSection, TonePill } from '#ui/console/CommercePrimitives.tsx';
import { ConsoleRow } from '#ui/console/ConsoleControls.tsx';
import { ConsoleNote, ConsoleSectionHeader } from '#ui/console/ConsolePanels.tsx';
import { freshData } from '#ui/console/freshData.ts';
import { ReadBlock } from '#ui/console/ReadBlock.tsx';
import { formatDateTime } from '#ui/dateTime.ts';
import { LongList } from '#ui/list/LongList.tsx';
import { executePath, loadRelationRequirements, type RelationRequirement, rejectPath } from './relationRequirement.ts';
import { relationRequirementText } from './relationRequirementText.ts';
import './relations.css';

/**
 * Serves as the subject of both decisions and as the name of a requirement in asShown.
 */
const subject = ({ quenloName, principalName }: RelationRequirement) => dotted(quenloName, principalName);

/**
 * Approving and rejecting one requirement run under the same key, for example 'relation:r1', so
 * they count as one piece of work. Separate keys would treat them as unrelated. The facts are the
 * same texts that the row draws.
 */
const ON_REQUIREMENT = {
  key: ({ id }: RelationRequirement) => `relation:${id}`,
  subject,
  expects: asShown(loadRelationRequirements, { nameOf: subject, facts: relationRequirementText }),
};

const approveRelationshipRequirement = decision({
  ...ON_REQUIREMENT,
  // The question differs between establishing and ending a relation, so it is built from the
  // requirement and asked at once. The rejection has one fixed question and passes its asking
  // function uncalled.
  ask: (requirement: RelationRequirement) =>
    note(relationRequirementText(requirement).approveQuestion, '已核对双方身份、协议确认记录和关系对象。')(),
  path: executePath,
  // An approval sends its text as note, a rejection as reason. The two field names are not
  // interchangeable.
  body: (answer) => ({ note: answer }),
  failure: '协作关系审核失败',
});

const rejectRelationshipRequirement = decision({
  ...ON_REQUIREMENT,
  ask: trimmedReason('请填写驳回原因', '关系对象、身份状态或确认信息需要补充核对。'),
  path: rejectPath,
  body: (reason) => ({ reason }),
  failure: '驳回协作关系申请失败',
});

export function RelationsSection() {
  const { relationshipAgreementRequirements: source } = useDashboard();
  // Stays undefined without fresh data, and then no pill is shown. Zero is a real count and gets a
  // neutral pill, so the test below is on undefined and not on truthiness.
  const count = freshData(source)?.length;
  // The note for an empty queue depends on requirements that were read, so a failed read does not
  // claim that nothing is waiting.
  return (
    <ConsoleSection
      title="协作关系审核"
      subtitle="这里只有双方已经分别确认、现在等待平台作出决定的关系事项。审核通过后才正式建立或解除。"
      action={count !== undefined && <TonePill label={`${count} 项待处理`} tone={count > 0 ? 'red' : 'neutral'} />}
    >
      <ReadBlock source={source} label="协作关系审核" onlyFresh>
        {(requirements) => (
          <LongList first={5} className="hq-stack">
            {requirements.length === 0 && <ConsoleNote dashed>当前没有等待平台审核的协作关系。</ConsoleNote>}
            {requirements.map((requirement, index) => (
              <RelationRequirementRow key={requirement.id || index} requirement={requirement} />
            ))}
          </LongList>
        )}
      </ReadBlock>
    </ConsoleSection>
  );
}

function RelationRequirementRow({ requirement }: { requirement: RelationRequirement }) {
  // The reason is empty for a relation being established, which leaves its line out below. An
  // ending without a reason carries a text that says so.
  const { title, quenloName, principalName, agreementName, reason, approveLabel } =
    relationRequirementText(requirement);
  // Both buttons act on the same requirement, whose id gives them their common key. The time of
  // the last update is shown as the moment when both sides had confirmed.
  return (
    <article className="hq-relation hq-stack" aria-label={`${title} ${quenloName} ${principalName}`}>
      <ConsoleSectionHeader title={title} badge={<TonePill label="双方已确认，等待平台审核" tone="red" />} />
      <div>
        <p>
          Quenlo：<strong>{quenloName}</strong>
        </p>
        <p>
          主理人：<strong>{principalName}</strong>
        </p>
        <p>协议：{agreementName}</p>
        <p>双方确认完成：{formatDateTime(requirement.updatedAt)}</p>
        {reason && <p>解除原因：{reason}</p>}
      </div>
      <ConsoleRow>
        <ActionButton action={approveRelationshipRequirement} on={requirement} tone="gold" solid>
          {approveLabel}
        </ActionButton>
        <ActionButton action={rejectRelationshipRequirement} on={requirement} tone="red">
          驳回并说明原因
        </ActionButton>
      </ConsoleRow>
    </article>
  );
}
