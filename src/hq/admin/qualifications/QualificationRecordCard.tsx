/*
 * Draws one supplier qualification as a card with its holder, number, expiry, review note and
 * documents, and the actions open on it. RecordFrame supplies the article, heading and status pill
 * around any content and can also be drawn as empty. The card holds no state: a decision or a
 * reclassification goes up through the handlers together with the record, and the caller acts on
 * it.
 */
import type { ReactNode } from 'react';
import { isDay } from '#core/calendarDay.ts';
import { ConsoleButton } from '#ui/console/ConsoleControls.tsx';
import { parseDateValue } from '#ui/dateTime.ts';
import { DecisionButtons } from './DecisionButtons.tsx';
import { DocumentLinks } from './ProtectedArtifactLink.tsx';
import type { Decision, SupplierQualification } from './qualification.ts';
import { labelOf } from './reviewDecision.ts';
import { RecordStatusPill } from './statusPills.tsx';

export interface RecordHandlers {
  /**
   * Disables the decision and reclassification buttons while it is true.
   */
  busy: boolean;
  /** Without a record: on all that the report has pending. */
  onReview: (decision: Decision, item?: SupplierQualification) => void;
  onClassify: (item: SupplierQualification) => void;
}

interface RecordFrameProps {
  title: string;
  /**
   * Shown in small print after the title, and left out when undefined.
   */
  slotKind?: string;
  pill: ReactNode;
  isEmpty?: boolean;
  children: ReactNode;
}

export function RecordFrame({ title, slotKind, pill, isEmpty, children }: RecordFrameProps) {
  return (
    <article className={isEmpty ? 'qualification-record is-empty' : 'qualification-record'} aria-label={title}>
      <header>
        <h5>
          {title} {slotKind && <small className="hq-muted">{slotKind}</small>}
        </h5>
        {pill}
      </header>
      {children}
    </article>
  );
}

/** A day without a time belongs to no time zone. */
const expiryText = (expiresAt: string) =>
  isDay(expiresAt) ? expiresAt : (parseDateValue(expiresAt)?.toLocaleDateString('zh-CN') ?? '长期或未填写');

interface QualificationRecordCardProps extends RecordHandlers {
  item: SupplierQualification;
  /** Of the slot whose current record it is. An older record has none, and can't be decided here. */
  slotKind?: string;
}

/**
 * A slotKind opens the decision buttons, but just for a record in PENDING_REVIEW. Reclassification
 * doesn't depend on it: an older record offers that too, as long as it has a document.
 */
export function QualificationRecordCard({ item, slotKind, busy, onReview, onClassify }: QualificationRecordCardProps) {
  // Names are matched to documents by position. With two addresses and the names ["执照"], the
  // second link reads "查看材料 2", and an empty name falls back the same way.
  const { status, documentUrls, documentNames, reviewNote } = item;
  // An approved bank account proof in its slot reads "已留存" in place of the pill's usual label; an
  // older one keeps the usual label.
  const isKeptOnFile = slotKind && status === 'APPROVED' && item.qualificationType === 'SETTLEMENT_BANK_ACCOUNT_PROOF';
  const pill = <RecordStatusPill status={status} label={isKeptOnFile ? '已留存' : undefined} />;
  return (
    <RecordFrame title={labelOf(item)} slotKind={slotKind} pill={pill}>
      <div>
        <p>证照主体：{item.holderName || '未填写'}</p>
        <p>证照编号：{item.licenseNo || '未填写'}</p>
        <p>有效期至：{expiryText(item.expiresAt)}</p>
        {reviewNote && <p>审核说明：{reviewNote}</p>}
        {documentUrls.length === 0 ? (
          <p className="is-red">没有可查看的文件</p>
        ) : (
          <DocumentLinks
            documentUrls={documentUrls}
            labelOf={(index) => documentNames[index] || `查看材料 ${index + 1}`}
          />
        )}
      </div>
      {slotKind && status === 'PENDING_REVIEW' && (
        <div className="record-decision">
          <p className="hq-muted">
            <strong>审核此证照</strong> <span>只处理当前证照；其他资质是否缺失，不影响对这份证照作出结论。</span>
          </p>
          <DecisionButtons scope="item" busy={busy} onDecide={(decision) => onReview(decision, item)} />
        </div>
      )}
      {documentUrls.length > 0 && (
        <details>
          <summary>特殊维护（仅用于历史混装材料）</summary>
          <ConsoleButton disabled={busy} onClick={() => onClassify(item)}>
            纠正历史材料归类
          </ConsoleButton>
        </details>
      )}
    </RecordFrame>
  );
}
