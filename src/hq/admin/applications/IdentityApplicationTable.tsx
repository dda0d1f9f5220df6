/*
 * Lists the queued applications as a filterable table, with one row at a time opened to its
 * details. Filters and the open row are state of this component and are lost when it is unmounted.
 * Decisions aren't made here: approving, rejecting and opening the supplier's qualifications are
 * handed to the parent through callbacks, and the parent in turn says which rows are locked or
 * being approved. Whether a button is offered, and under which label, comes from the approve rule
 * for each application.
 */
import { ChevronDown, ChevronUp } from 'lucide-react';
import { useState } from 'react';
import { applicationChannelLabel } from '#applications/record/applicationFlow.ts';
import { firstCleanText } from '#core/texts.ts';
import { keepInPlace } from '#hq/kit/keepInPlace.ts';
import { personNameOf } from '#records/person/personName.ts';
import { TonePill } from '#ui/console/CommercePrimitives.tsx';
import { ConsoleButton, ConsoleRow } from '#ui/console/ConsoleControls.tsx';
import { ConsoleNote } from '#ui/console/ConsolePanels.tsx';
import { type ConsoleColumn, ConsoleTable } from '#ui/console/ConsoleTable.tsx';
import { formatDateTime } from '#ui/dateTime.ts';
import { SelectField } from '#ui/form/fields.tsx';
import {
  type ApplicationFilters,
  applicationLocation,
  applicationTitle,
  countEvidenceUrls,
  isCurrentSchemaSupplier,
  passesFilters,
} from './applicationRow.ts';
import { applicationApproveRule, approveButtonRule, qualificationProgressOf } from './approveRule.ts';
import { IdentityApplicationDetail } from './detail/IdentityApplicationDetail.tsx';
import type { QueuedApplication } from './queuedApplication.ts';
import './identityApplications.css';

/**
 * Apart from ALL, the label itself serves as the filter value, so rewording one here also changes
 * what passesFilters receives.
 */
const IDENTITY_OPTIONS = [
  { value: 'ALL', label: '全部身份' },
  ...['Quenlo', '主理人', '历史Tavrin', '供应商'].map((label) => ({ value: label, label })),
];

/**
 * The labels come from the function that fills the source column, so filter and rows use the same
 * words.
 */
const SOURCE_OPTIONS = [
  { value: 'ALL', label: '全部来源' },
  ...['WEB_SELF_APPLICATION', 'HQ_SEED_ONBOARDING', 'LEGACY_APPLICATION'].map((value) => ({
    value,
    label: applicationChannelLabel(value),
  })),
];

/** The first of these materials that a performer has filled in. */
const performerFact =
  (...names: string[]) =>
  ({ targetRole, materials }: QueuedApplication) => {
    // A dash says that the fact isn't asked of this role, while 未填写 below says that a performer
    // left it empty.
    if (targetRole !== 'ARTIST_BASIC') return <span className="hq-muted">--</span>;
    // The order of the names is the order of preference: with 'portfolio' and 'experience', the
    // experience is shown only when the portfolio has no text.
    const text = firstCleanText(...names.map((name) => materials[name])) || '未填写';
    // The cell may cut a long text, so the title carries all of it.
    return (
      <span className="is-cut" title={text}>
        {text}
      </span>
    );
  };

/** The stylesheet places them by their order. */
const FACT_COLUMNS: ConsoleColumn<QueuedApplication>[] = [
  { title: '身份', cell: (application) => <strong>{applicationTitle(application)}</strong> },
  {
    title: '来源',
    cell({ materials }) {
      const label = applicationChannelLabel(materials.submissionSource);
      // The tone hangs on the wording of the label: 平台种子入驻 starts with 平台 and turns gold, any
      // other start gives blue. Renaming a channel can therefore change its colour.
      return <TonePill label={label} tone={label.startsWith('平台') ? 'gold' : 'blue'} />;
    },
  },
  {
    title: '申请人',
    isHeader: true,
    cell: ({ user }) => (
      <div>
        {personNameOf(user) || '未命名用户'}
        <div className="hq-muted">{user.phone || '--'}</div>
      </div>
    ),
  },
  { title: '地域', cell: applicationLocation },
  { title: '民族', cell: performerFact('ethnicityLabel') },
  { title: '作品／背景', cell: performerFact('portfolio', 'experience') },
  { title: '入驻依据', cell: performerFact('reason') },
  { title: '审核证据', cell: ({ materials }) => `${countEvidenceUrls(materials)} 份` },
  { title: '状态', cell: ({ status }) => <TonePill label={status || 'PENDING'} tone="gold" /> },
  { title: '提交时间', cell: ({ createdAt }) => formatDateTime(createdAt), isFigure: true },
];

function detailHeading(application: QueuedApplication): string {
  if (isCurrentSchemaSupplier(application)) {
    return `同一供应商准入工单 · 主体、授权、协议与原始材料只读核对 · 经营资质 ${qualificationProgressOf(application)} 项已通过 · 全部通过后才能最终开通身份并转易宝入网`;
  }
  const { approveHint } = applicationApproveRule(application);
  // An empty hint adds nothing, not even the separator. It has to be a string: undefined would be
  // printed as a word.
  return `原始申请只读 · 证据默认仅限平台审核${approveHint && ` · ${approveHint}`}`;
}

interface IdentityApplicationTableProps {
  applications: readonly QueuedApplication[];
  /**
   * Locks both rejecting and approving; the materials and the supplier's qualifications can still
   * be opened.
   */
  isLocked: (application: QueuedApplication) => boolean;
  /**
   * Marks the approve button as busy. It is separate from the lock because a row can be locked for
   * other reasons, such as a rejection under way.
   */
  isApproving: (application: QueuedApplication) => boolean;
  onApprove: (application: QueuedApplication) => void;
  onReject: (application: QueuedApplication) => void;
  onOpenSupplierQualifications: (application: QueuedApplication) => void;
}

export function IdentityApplicationTable({ applications, ...decisions }: IdentityApplicationTableProps) {
  const [filters, setFilters] = useState<ApplicationFilters>({ identity: 'ALL', source: 'ALL' });
  // Holding a single id is what keeps details to one row: opening another replaces it, and
  // pressing the open one clears it.
  const [expandedId, setExpandedId] = useState<string>();
  // Stands after the state hooks, which React needs called in the same order on each render. The
  // filters thus also survive a queue that is empty for a while.
  if (applications.length === 0) return <ConsoleNote dashed>当前没有待审身份申请</ConsoleNote>;

  // Reads expandedId and the parent's current locks, so its column is put together anew on each
  // render, unlike the constant FACT_COLUMNS.
  function actionsOf(application: QueuedApplication) {
    // approveDisabled comes from the application's own state and isLocked from what the parent is
    // doing; either one disables approval, but only the lock disables rejection.
    const { approveLabel, approveDisabled, approveHint, showReject } = approveButtonRule(application);
    const isSupplier = isCurrentSchemaSupplier(application);
    const isExpanded = application.id === expandedId;
    const isLocked = decisions.isLocked(application);
    return (
      <div className="application-actions">
        <ConsoleButton
          data-identity-application-action="materials"
          icon={isExpanded ? ChevronUp : ChevronDown}
          aria-expanded={isExpanded}
          onClick={({ currentTarget }) =>
            keepInPlace(currentTarget, () => setExpandedId(isExpanded ? undefined : application.id))
          }
        >
          {isSupplier ? '准入总览' : '申请资料'}
        </ConsoleButton>
        {isSupplier && (
          <ConsoleButton
            data-identity-application-action="supplier-qualifications"
            tone="gold"
            onClick={() => decisions.onOpenSupplierQualifications(application)}
          >
            逐项审资质
          </ConsoleButton>
        )}
        {showReject && (
          <ConsoleButton tone="red" disabled={isLocked} onClick={() => decisions.onReject(application)}>
            驳回
          </ConsoleButton>
        )}
        <ConsoleButton
          tone="green"
          solid
          title={approveHint || undefined}
          busy={decisions.isApproving(application)}
          disabled={approveDisabled || isLocked}
          onClick={() => decisions.onApprove(application)}
        >
          {approveLabel}
        </ConsoleButton>
      </div>
    );
  }

  // Filtering leaves expandedId alone, so a row that was open when filtered out is open again once
  // it passes. The count above the table is of these rows, not of the whole queue.
  const listed = applications.filter((application) => passesFilters(application, filters));
  return (
    <div className="identity-applications hq-stack">
      <p className="console-inset is-gold">
        供应商本人申请按同一准入工单推进：核对经营主体与经办关系 → 查看原始申请和协议 → 逐项审核经营类目资质 →
        全部通过后最终开通供应商身份 →
        前往平台商务台由Quenlo发起易宝入网。实名认证只证明登录人身份，不替代经营主体、授权或资质审核。
      </p>
      <ConsoleRow>
        <SelectField
          label="按身份筛选"
          hidesLabel
          options={IDENTITY_OPTIONS}
          value={filters.identity}
          onChange={(identity) => setFilters({ ...filters, identity })}
        />
        <SelectField
          label="按来源筛选"
          hidesLabel
          options={SOURCE_OPTIONS}
          value={filters.source}
          onChange={(source) => setFilters({ ...filters, source })}
        />
        <p className="hq-muted">当前 {listed.length} 条</p>
      </ConsoleRow>
      <ConsoleTable
        label="待审身份申请"
        columns={[...FACT_COLUMNS, { title: '操作', cell: actionsOf }]}
        rows={listed}
        rowKey={({ id }) => id}
        emptyText="当前筛选条件下没有待审申请"
        detail={(application) =>
          application.id === expandedId && (
            <div className="application-detail hq-stack" data-identity-application-detail="expanded">
              <p className="hq-muted">{detailHeading(application)}</p>
              <IdentityApplicationDetail application={application} />
            </div>
          )
        }
      />
    </div>
  );
}
