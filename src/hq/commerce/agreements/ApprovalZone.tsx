/*
 * Gathers the agreements awaiting a decision into one column per family. Group counts decide the
 * summary, the badges and whether the columns appear, while the lists supply the rows. A row
 * combines the party, its remarks and the decision buttons, which work out for themselves what the
 * status permits.
 */
import { statusTone } from '#hq/commerce/formats.ts';
import { ConsoleSection, TonePill } from '#ui/console/CommercePrimitives.tsx';
import { ConsoleRow } from '#ui/console/ConsoleControls.tsx';
import { ConsoleNote, ConsoleSectionHeader } from '#ui/console/ConsolePanels.tsx';
import { LongList } from '#ui/list/LongList.tsx';
import { AgreementDecisions } from './AgreementDecisions.tsx';
import type { AgreementMirror } from './agreement.ts';
import { agreementStatusLabel, partyName, waitingLines, waitingRemarks } from './agreementTexts.ts';
import { type AgreementGroups, FamilyList, useAgreementGroups } from './familyLists.tsx';

/**
 * The families listed here are also the ones summed for the zone, so adding a column changes the
 * total with it.
 */
const COLUMNS = [
  { family: 'supplier', title: '待确认供应商协议', emptyText: '当前没有待确认的供应商协议。' },
  { family: 'seller', title: '待确认历史经营协议', emptyText: '当前没有待确认的历史经营协议。' },
  { family: 'host', title: '待确认Tavrin线下履约协议', emptyText: '当前没有待确认的民宿协议。' },
  { family: 'principal', title: '待处理主理人旅行协议', emptyText: '当前没有待处理的主理人经营协议解除申请。' },
] as const;

export function ApprovalZone() {
  // Undefined means that the total cannot be given, which differs from 0. Zero replaces the
  // columns with a note; undefined keeps them, so that readable families can still be handled.
  const count = useAgreementGroups(...COLUMNS.map(({ family }) => family))?.pendingAgreementCount;
  return (
    <ConsoleSection
      title="协议待审批区"
      subtitle="需要平台明确确认、驳回或解除的协议都集中放在这里；没有待审批时，这个板块会保持留空。"
      collapsible
      summaryLabel={count === undefined ? '未能全部读取' : `待处理 ${count} 项`}
    >
      {count === 0 ? (
        <ConsoleNote dashed>当前没有待审批协议，后续新的协议申请或解除申请会直接出现在这里。</ConsoleNote>
      ) : (
        <div className="agreement-columns">
          {COLUMNS.map((column) => (
            <Column key={column.family} {...column} />
          ))}
        </div>
      )}
    </ConsoleSection>
  );
}

function Column({ family, title, emptyText }: (typeof COLUMNS)[number]) {
  // Counted for this family alone, so a failed read elsewhere does not remove the badge. A count
  // of 0 still shows one, in the neutral tone.
  const count = useAgreementGroups(family)?.pendingAgreementCount;
  // Shared by both lists of a column. An agreement with an empty id takes its position as the key.
  const rowsOf = (agreements: AgreementMirror[]) => (
    <LongList className="hq-stack">
      {agreements.map((agreement, index) => (
        <WaitingRow key={agreement.id || index} agreement={agreement} />
      ))}
    </LongList>
  );

  // Called with the family's groups. A supplier with no new agreement and one request to end gets
  // the empty text, then the caption and that row; for a principal the same request is the main
  // list, without a caption.
  function body({ pending, terminationRequests }: AgreementGroups) {
    // A principal's agreement never waits to be confirmed, so the requests to end one are the column's own list.
    const [own, further] = family === 'principal' ? [terminationRequests, []] : [pending, terminationRequests];
    return (
      <>
        {own.length > 0 ? rowsOf(own) : <p className="hq-muted">{emptyText}</p>}
        {further.length > 0 && (
          <>
            <p className="agreement-caption">待处理解除申请</p>
            {rowsOf(further)}
          </>
        )}
      </>
    );
  }

  return (
    <section aria-label={title}>
      <ConsoleSectionHeader
        title={title}
        badge={count !== undefined && <TonePill label={`${count} 份待处理`} tone={count > 0 ? 'gold' : 'neutral'} />}
      />
      <FamilyList family={family}>{body}</FamilyList>
    </section>
  );
}

function WaitingRow({ agreement }: { agreement: AgreementMirror }) {
  const { family, status } = agreement;
  // Marks a request to end where it shares a column with agreements to be confirmed. The
  // principal's column lists nothing but such requests, so the mark would distinguish nothing
  // there.
  const isSetApart = status === 'TERMINATION_PENDING_REVIEW' && family !== 'principal';
  return (
    <article
      className={isSetApart ? 'agreement-waiting is-ending' : 'agreement-waiting'}
      aria-label={partyName(agreement)}
    >
      <header>
        <h4>{partyName(agreement)}</h4>
        <TonePill label={agreementStatusLabel(status)} tone={statusTone(status)} />
      </header>
      <div>
        {waitingLines(agreement).map((line) => (
          <p key={line} className="hq-muted">
            {line}
          </p>
        ))}
        {waitingRemarks(agreement).map((remark) => (
          <p key={remark} className="agreement-remark">
            {remark}
          </p>
        ))}
      </div>
      <ConsoleRow>
        <AgreementDecisions agreement={agreement} />
      </ConsoleRow>
    </article>
  );
}
