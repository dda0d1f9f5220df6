/*
 * Lists the agreements on record by family and hands a chosen one to the caller, which opens the
 * dialog. The zone and its lists start folded, and each level has its own count, so an unreadable
 * family is visible without opening it. Rows offer the same decisions as the approval zone, which
 * is how an agreement can be ended without a request.
 */
import { CollapsiblePanel } from '#hq/commerce/CollapsiblePanel.tsx';
import { ConsoleSection } from '#ui/console/CommercePrimitives.tsx';
import { ConsoleButton, ConsoleRow } from '#ui/console/ConsoleControls.tsx';
import { ConsoleNote } from '#ui/console/ConsolePanels.tsx';
import { LongList } from '#ui/list/LongList.tsx';
import { AgreementDecisions } from './AgreementDecisions.tsx';
import { MirrorStatus } from './AgreementMirrorModal.tsx';
import type { AgreementMirror } from './agreement.ts';
import { mirrorDetails, partyName } from './agreementTexts.ts';
import { FamilyList, useAgreementGroups } from './familyLists.tsx';

/**
 * Sets the order of the lists and the families in the total. It includes some that have no
 * approval column, such as artist and binding.
 */
const LISTS = [
  { family: 'artist', title: 'Quenlo授权协议', emptyText: '暂无Quenlo协议留档。' },
  { family: 'seller', title: '历史经营协议', emptyText: '暂无历史经营协议留档。' },
  { family: 'host', title: 'Tavrin线下履约协议', emptyText: '暂无民宿协议留档。' },
  { family: 'principalDistribution', title: '主理人分销协议', emptyText: '暂无主理人分销协议留档。' },
  { family: 'principal', title: '主理人旅行协议', emptyText: '暂无主理人经营协议留档。' },
  { family: 'binding', title: 'Tavrin、主理人与平台三方协议', emptyText: '暂无三方协议留档。' },
  { family: 'supplier', title: '供应商协议', emptyText: '暂无供应商协议留档。' },
] as const;

interface Opening {
  /**
   * Receives the whole agreement and not its id, so the dialog needs no further lookup.
   */
  onOpen: (agreement: AgreementMirror) => void;
}

export function MirrorZone({ onOpen }: Opening) {
  // Without a total the label says that not everything could be read; a number would suggest that
  // the record is complete.
  const count = useAgreementGroups(...LISTS.map(({ family }) => family))?.agreementMirrorCount;
  return (
    <ConsoleSection
      title="协议镜像区"
      subtitle="这里保留所有正式协议的签约镜像，包括Quenlo、历史经营、Tavrin、主理人分销、主理人旅行、Tavrin、主理人与平台三方协议以及供应商协议。镜像里显示的是签约当时的模板版本。"
      collapsible
      defaultOpen={false}
      summaryLabel={count === undefined ? '未能全部读取' : `留档 ${count} 份`}
    >
      <div className="hq-stack">
        {LISTS.map((list) => (
          <AgreementMirrorList key={list.family} {...list} onOpen={onOpen} />
        ))}
      </div>
    </ConsoleSection>
  );
}

/**
 * An empty history gets a note and not an empty list. A family that could not be read is left to
 * FamilyList, so the note does not stand in for a failure.
 */
function AgreementMirrorList({ family, title, emptyText, onOpen }: (typeof LISTS)[number] & Opening) {
  // Separate from the zone's total: this list can say 3 份 while the zone has no figure because
  // another family failed.
  const count = useAgreementGroups(family)?.agreementMirrorCount;
  return (
    <CollapsiblePanel
      title={title}
      subtitle="这里保留已经签过、已生效、已解除或等待解除确认的协议留档。先看列表，再点开某一份进入完整协议镜像。"
      defaultOpen={false}
      badge={count === undefined ? '未能读取' : `${count} 份`}
    >
      <FamilyList family={family}>
        {({ history }) =>
          history.length === 0 ? (
            <ConsoleNote dashed>{emptyText}</ConsoleNote>
          ) : (
            <LongList className="agreement-mirrors">
              {history.map((agreement, index) => (
                <MirrorRow key={agreement.id || index} agreement={agreement} onOpen={onOpen} />
              ))}
            </LongList>
          )
        }
      </FamilyList>
    </CollapsiblePanel>
  );
}

/**
 * The separator follows each detail but the last, so three details get two dots and a single one
 * gets none. The details are also the keys, so two equal texts in a row would clash.
 */
function MirrorRow({ agreement, onOpen }: { agreement: AgreementMirror } & Opening) {
  return (
    <article aria-label={partyName(agreement)}>
      <div>
        <header>
          <h4>{partyName(agreement)}</h4>
          <MirrorStatus agreement={agreement} />
        </header>
        <p className="hq-muted agreement-details">
          {mirrorDetails(agreement).map((detail, index, { length }) => (
            <span key={detail}>
              {detail}
              {index < length - 1 && ' · '}
            </span>
          ))}
        </p>
        {agreement.adminNotes && <p className="agreement-remark">{agreement.adminNotes}</p>}
      </div>
      <ConsoleRow>
        <ConsoleButton onClick={() => onOpen(agreement)}>查看协议镜像</ConsoleButton>
        <AgreementDecisions agreement={agreement} />
      </ConsoleRow>
    </article>
  );
}
