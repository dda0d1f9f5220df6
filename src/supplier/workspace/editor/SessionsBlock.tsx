/*
 * Edits the sessions of a draft, one fieldset each, with buttons to copy the last one or add a
 * blank one. Every change goes through `change` as a function of the latest draft and finds its
 * session by `clientKey`, while time errors are matched by position. Performances also get venue
 * fields and a file field for approval papers. The last remaining session has no remove button.
 */
import { Copy, Plus } from 'lucide-react';
import { isPerformance, isTravel } from '#catalogue/published/product/productSnapshot.ts';
import { PHASE1_CATEGORY_BY_CODE } from '#core/phase1Categories.ts';
import { Block } from '#supplier/workspace/Block.tsx';
import { addBlankSession, copyLastSession, removeSession } from '#supplier/workspace/draft/sessions.ts';
import {
  type ProductVersionDraft,
  type SessionDraft,
  sessionTimeErrors,
} from '#supplier/workspace/draft/versionDraft.ts';
import { checkQualificationFiles, DOCUMENT_TYPES } from '#supplier/workspace/qualifications/checkQualificationFiles.ts';
import { ConsoleButton, ConsoleRow } from '#ui/console/ConsoleControls.tsx';
import { FileInputField } from '#ui/files/FileInputField.tsx';
import { type Field, FieldTable } from '#ui/form/FieldTable.tsx';
import type { DraftCopy } from './DraftCopy.ts';

/**
 * Spread into `fieldsOf` for performances only; each path is a key of `SessionDraft`.
 */
const VENUE_FIELDS: Field<SessionDraft>[] = [
  { path: 'venueName', label: '演出场地', required: true },
  { path: 'venueAddress', label: '详细地址', required: true },
  { path: 'approvalReference', label: '批准／备案文号' },
];

/**
 * Both the label of the file field and the name under which its pick is passed to `pick`.
 */
const PAPERS = '本场批准或适用依据';

/**
 * `position` counts from one: the session at index 0 is labelled 班期／场次 1. For categories other
 * than travel, `help` of the end time is false, so no hint is given.
 */
const fieldsOf = (draft: ProductVersionDraft, position: number): Field<SessionDraft>[] => [
  { path: 'name', label: `班期／场次 ${position} 名称`, required: true },
  { path: 'startsAt', label: '开始时间', kind: 'datetime-local', required: true },
  {
    path: 'endsAt',
    label: '结束时间',
    kind: 'datetime-local',
    help: isTravel(draft) && '行程天数按北京时间自然日计算，开始日和结束日都计入。',
  },
  {
    path: 'bookingDeadlineAt',
    label: '预约截止',
    kind: 'datetime-local',
    required: true,
    help: '必须早于开始时间；请同时与页面填写的预订规则保持一致。',
  },
  { path: 'capacity', label: '总名额／容量', kind: 'number', min: 0, required: true },
  ...(isPerformance(draft) ? VENUE_FIELDS : []),
];

export function SessionsBlock(copy: DraftCopy) {
  const { values: draft, change } = copy;
  // A category code missing from the map, or one without a session label, falls back to the
  // general wording.
  const label = PHASE1_CATEGORY_BY_CODE.get(draft.categoryCode)?.sessionLabel ?? '班期／场次';
  return (
    <Block
      title={label}
      actions={
        <ConsoleRow>
          <ConsoleButton icon={Copy} onClick={() => change((latest) => copyLastSession(latest, Date.now()))}>
            复制上一班期及方案
          </ConsoleButton>
          <ConsoleButton icon={Plus} onClick={() => change((latest) => addBlankSession(latest, Date.now()))}>
            {`增加空白${label}`}
          </ConsoleButton>
        </ConsoleRow>
      }
    >
      {draft.sessions.map((session, index) => (
        <SessionOfferEditor key={session.clientKey} {...copy} session={session} index={index} />
      ))}
    </Block>
  );
}

/**
 * `index` must be the place in `draft.sessions`, unfiltered, because the time errors are looked up
 * by it.
 */
function SessionOfferEditor({
  values: draft,
  change,
  pick,
  session,
  index,
}: DraftCopy & { session: SessionDraft; index: number }) {
  const { clientKey } = session;
  // Turns an object such as `{ startsAt: 'm' }` into `[{ path: 'startsAt', message: 'm' }]`, the
  // form `FieldTable` takes. A session without an entry gets an empty list and no error style.
  const findings = Object.entries(sessionTimeErrors(draft)[index] ?? {}).map(([path, message]) => ({ path, message }));

  // Matching by key keeps a late change on its own session after others were added or removed. If
  // the session itself is gone, nothing matches and the rows stay as they are.
  const changeSession = (changed: (session: SessionDraft) => SessionDraft) =>
    change(({ sessions }) => ({ sessions: sessions.map((one) => (one.clientKey === clientKey ? changed(one) : one)) }));

  // A new choice replaces the earlier papers instead of adding to them.
  async function takePapers(files: File[]) {
    // A rejection here leaves the session untouched, with its former papers.
    const approvalDocumentUrls = await checkQualificationFiles(files);
    // The check takes time, so the result is spread over the latest session; using `session` would
    // undo what was typed meanwhile. URLs and names are set in one step so that they describe the
    // same files.
    changeSession((latest) => ({
      ...latest,
      approvalDocumentUrls,
      approvalDocumentNames: files.map(({ name }) => name),
    }));
  }

  return (
    <fieldset
      className={findings.length > 0 ? 'editor-row of-fields has-error' : 'editor-row of-fields'}
      aria-label={`班期／场次 ${index + 1}`}
    >
      <FieldTable fields={fieldsOf(draft, index + 1)} values={session} findings={findings} onChange={changeSession} />
      {isPerformance(draft) && (
        <FileInputField
          label={PAPERS}
          help="每个场次独立关联；最多 6 个文件，图片 5MB，PDF 10MB，合计 20MB。材料只供内部审核。"
          wide
          accept={DOCUMENT_TYPES}
          names={session.approvalDocumentNames}
          onFiles={(files) => pick(PAPERS, () => takePapers(files), '读取场次材料失败')}
        />
      )}
      {draft.sessions.length > 1 && (
        <ConsoleButton tone="red" onClick={() => change((latest) => removeSession(latest, clientKey))}>
          移除此班期及其方案
        </ConsoleButton>
      )}
    </fieldset>
  );
}
