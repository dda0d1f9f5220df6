/*
 * Brings together one category's agreements, its document types, the editor for the chosen type
 * and the list of saved papers. The parent holds the form that says which category and type are
 * shown, and this tab asks for another through choose. The saved papers come from the workspace
 * sources, cut down to the category and shared by the type buttons, the editor and the list. Each
 * listed paper can be handed in for review from its own row.
 */
import { qualificationLabel } from '#catalogue/published/governance/qualifications.ts';
import { reviewStatusLabel } from '#catalogue/published/governance/reviewStatus.ts';
import { categoryLabel } from '#catalogue/published/product/categoryLabel.ts';
import { reviewTone } from '#supplier/workspace/products/productStanding.ts';
import { RequestButton } from '#supplier/workspace/RequestButton.tsx';
import { ReviewNote } from '#supplier/workspace/ReviewNote.tsx';
import { unreadText } from '#supplier/workspace/unreadText.ts';
import type { WorkspaceSources } from '#supplier/workspace/useSupplierWorkspace.ts';
import { perform } from '#supplier/workspace/workspaceAction.ts';
import { CARRIED_OUT, useActions } from '#ui/console/actions.tsx';
import { ConsoleSection, TonePill } from '#ui/console/CommercePrimitives.tsx';
import { ConsoleNote } from '#ui/console/ConsolePanels.tsx';
import { AttachmentsSection } from './AttachmentsSection.tsx';
import { QualificationEditor } from './QualificationEditor.tsx';
import { QualificationTypes } from './QualificationTypes.tsx';
import './qualifications.css';
import {
  emptyQualificationForm,
  kindOf,
  loadSupplierQualifications,
  type QualificationForm,
  type SupplierQualification,
  submitQualification,
} from './supplierQualification.ts';

interface QualificationsTabProps {
  /** Of the category and the type that are uploaded now. */
  form: QualificationForm;
  choose: (change: (shown: QualificationForm) => QualificationForm) => void;
  sources: WorkspaceSources;
}

/** All about one category; another category is another tab. */
export function QualificationsTab({ form, choose, sources }: QualificationsTabProps) {
  const runner = useActions();
  const { categoryCode } = form;
  // Stays undefined while the papers are unread, which differs from an empty list: the list below
  // says "nothing saved" for the one and gives the unread text for the other.
  const stored = sources.qualifications.data?.filter((held) => held.categoryCode === categoryCode);
  const unread = unreadText(sources.qualifications);

  /** Only in place of the form that is shown now: a save may end after another has been begun. */
  const startAfresh = (type?: string) =>
    choose((shown) => (kindOf(shown) === kindOf(form) ? emptyQualificationForm(categoryCode, type) : shown));

  // A press on the type already shown is ignored, as starting afresh would replace its form. A red
  // notice belongs to the form being left and is cleared; other notices stay, such as that of a
  // save just done.
  function chooseQualificationType(type: string) {
    if (type === form.qualificationType) return;
    if (runner.notice?.tone === 'red') runner.tell(null);
    startAfresh(type);
  }

  // The key gives each category and type an editor of its own. Without it, React would keep the
  // old instance, with its state, when the type changes.
  return (
    <>
      <AttachmentsSection categoryCode={categoryCode} requirements={sources.agreementRequirements} />
      <ConsoleSection
        title={`${categoryLabel(categoryCode)} · 经营许可与合规`}
        subtitle="按下方名称逐项上传。一个位置只放一种证照；同一证照的正反面或附页可以一起上传。"
      >
        <QualificationTypes
          {...{ categoryCode, stored, unread }}
          chosen={form.qualificationType}
          onChoose={chooseQualificationType}
        />
        <QualificationEditor key={kindOf(form)} initial={form} stored={stored} onSaved={() => startAfresh()} />
      </ConsoleSection>
      <ConsoleSection
        title="已保存的资质与合规材料"
        subtitle="草稿由供应商提交；平台核验通过后才能用于相应类目的产品发布。平台在线声明会作为内部经营确认留档，不作为政府许可证展示。"
      >
        {stored?.length ? (
          <ul className="saved-qualifications">
            {stored.map((qualification) => (
              <SavedQualification key={qualification.id} {...qualification} />
            ))}
          </ul>
        ) : (
          <ConsoleNote dashed>{stored ? '尚未保存经营许可或合规材料。' : unread}</ConsoleNote>
        )}
      </ConsoleSection>
    </>
  );
}

/**
 * A status that is not listed gets no button, so a paper that is pending or approved can't be
 * handed in from here.
 */
const SUBMIT_LABELS: Readonly<Partial<Record<string, string>>> = {
  DRAFT: '提交审核',
  CHANGES_REQUIRED: '提交审核',
  REVERIFICATION_DUE: '提交复核',
};

/** Until it is handed in again. */
const ANSWERED = ['CHANGES_REQUIRED', 'REJECTED', 'SUSPENDED', 'REVERIFICATION_DUE'];

/**
 * One saved paper with its status. The note and the button follow separate lists: a rejected or
 * suspended paper shows the note without a button, a draft the button without a note, and one with
 * changes required shows both.
 */
function SavedQualification({ id, categoryCode, qualificationType, holderName, ...review }: SupplierQualification) {
  const { status, reviewNote } = review;
  const runner = useActions();
  const submit = () =>
    perform(runner, {
      send: () => submitQualification(id),
      // Settles by a fresh read whether the paper was handed in when the request itself leaves
      // that open. Only a pending status proves it; a paper that is gone or has any other status
      // gives undefined, which claims nothing.
      async findOut() {
        const now = (await loadSupplierQualifications()).find((qualification) => qualification.id === id);
        return now?.status === 'PENDING_REVIEW' ? CARRIED_OUT : undefined;
      },
      subject: qualificationLabel(categoryCode, qualificationType),
      success: '经营许可／合规材料已提交平台审核',
      failure: '提交经营许可／合规材料失败',
    });
  return (
    <li>
      <div>
        <b>{`${categoryLabel(categoryCode)} · ${qualificationLabel(categoryCode, qualificationType)}`}</b>
        <p className="workspace-note">{holderName}</p>
        {ANSWERED.includes(status) && <ReviewNote text={reviewNote} />}
      </div>
      <TonePill label={reviewStatusLabel(status)} tone={reviewTone(status)} />
      {SUBMIT_LABELS[status] && (
        <RequestButton tone="gold" solid disabled={runner.isPending} onPress={submit}>
          {SUBMIT_LABELS[status]}
        </RequestButton>
      )}
    </li>
  );
}
