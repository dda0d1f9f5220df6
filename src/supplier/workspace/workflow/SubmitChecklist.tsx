/*
 * Lists what keeps a version from being submitted, grouped under headings with their counts, and
 * scrolls itself into view when it appears. If qualifications are among the issues, it offers a
 * button that leads to them.
 */
import type { Checklist } from '#supplier/workspace/editor/useEditorOpening.ts';
import { ConsoleButton } from '#ui/console/ConsoleControls.tsx';
import { describeSubmitIssue, groupSubmitIssues } from './submitIssues.ts';

/** A ref for what is found out far down the page, and said at its top. */
export const showFromTop = (element: HTMLElement | null) => void element?.scrollIntoView({ block: 'start' });

export function SubmitChecklist({
  checklist,
  onQualifications,
}: {
  /**
   * Brings the category along with the issues, because the codes in their messages are put into
   * words by category.
   */
  checklist: Checklist;
  /**
   * Called from the button that is there only while a group has the code `QUALIFICATION`.
   */
  onQualifications: () => void;
}) {
  const groups = groupSubmitIssues(checklist.submitIssues);
  return (
    <section ref={showFromTop} className="workspace-checklist" aria-label="提交前完整检查">
      <h2>提交前完整检查</h2>
      {groups.map(({ code, title, issues }) => (
        <div key={code}>
          <h3>{`${title} · ${issues.length} 项`}</h3>
          <ul>
            {issues.map((issue, index) => (
              <li key={index}>{`• ${describeSubmitIssue(issue, checklist.issueCategory)}`}</li>
            ))}
          </ul>
        </div>
      ))}
      {groups.some(({ code }) => code === 'QUALIFICATION') && (
        <ConsoleButton tone="gold" onClick={onQualifications}>
          前往完善资质与账户
        </ConsoleButton>
      )}
    </section>
  );
}
