/*
 * Lists the agreement templates and unfolds an editor beneath an entry on request. The templates
 * come from the dashboard and the typed text from the drafts passed through, so an entry keeps no
 * more than its own folding. Reading and its failures are left to ReadBlock.
 */
import { ChevronDown, ChevronUp } from 'lucide-react';
import { useState } from 'react';
import { useDashboard } from '#hq/commerce/dashboard.ts';
import { revisionLabel } from '#hq/commerce/formats.ts';
import { ConsoleSection, TonePill } from '#ui/console/CommercePrimitives.tsx';
import { ConsoleNote } from '#ui/console/ConsolePanels.tsx';
import { freshData } from '#ui/console/freshData.ts';
import { ReadBlock } from '#ui/console/ReadBlock.tsx';
import { formatDateTime } from '#ui/dateTime.ts';
import { AgreementTemplateEditor } from './AgreementTemplateEditor.tsx';
import { type AgreementTemplate, titleOf } from './template.ts';
import type { TemplateDrafts } from './useTemplateDrafts.ts';

export function TemplateCatalogue({ drafts }: { drafts: TemplateDrafts }) {
  const { agreementTemplates } = useDashboard();
  // Undefined when there is no fresh data, and then the label reports a failed read; an empty
  // catalogue counts as 0 and gets its own note.
  const count = freshData(agreementTemplates)?.length;
  return (
    <ConsoleSection
      title="正式协议目录"
      subtitle="这里查看十八份正式协议的统一正文、版本和哈希。平台不能直接覆盖确认稿；新版本须先完成治理、确认和发布。"
      collapsible
      summaryLabel={count === undefined ? '未能读取' : `${count} 类模板`}
    >
      <ReadBlock source={agreementTemplates} label="协议模板" onlyFresh>
        {(templates) =>
          templates.length === 0 ? (
            <ConsoleNote dashed>当前还没有正式协议目录数据。</ConsoleNote>
          ) : (
            <div className="agreement-templates">
              {templates.map((template, index) => (
                <CatalogueEntry key={template.type || index} template={template} drafts={drafts} />
              ))}
            </div>
          )
        }
      </ReadBlock>
    </ConsoleSection>
  );
}

/**
 * The order of the tests matters: a sealed template is called sealed even if it is also
 * customised. A save time is added to customised ones alone, and left out when absent.
 */
function stateLabel({ sealed, isCustomized, updatedAt }: AgreementTemplate): string {
  if (sealed) return '确认稿封版';
  if (!isCustomized) return '默认模板';
  return updatedAt ? `已自定义 · ${formatDateTime(updatedAt)}` : '已自定义';
}

/** Folded until it is asked for: twenty documents in full would bury the approvals that follow them. */
function CatalogueEntry({ template, drafts }: { template: AgreementTemplate; drafts: TemplateDrafts }) {
  // Read once, when the entry mounts: a template with unsaved text starts open, so that coming
  // back to the section shows it. Later edits do not move the fold, and folding leaves the text in
  // the drafts.
  const [isOpen, setOpen] = useState(drafts.isEdited(template));
  const Chevron = isOpen ? ChevronUp : ChevronDown;
  return (
    <>
      <button type="button" aria-expanded={isOpen} onClick={() => setOpen(!isOpen)}>
        <strong>{titleOf(template)}</strong>
        <span>
          <TonePill
            label={stateLabel(template)}
            tone={template.sealed || template.isCustomized ? 'green' : 'neutral'}
          />
          <TonePill label={`当前 ${revisionLabel(template.currentRevision)}`} tone="gold" />
          <Chevron size={16} aria-hidden />
        </span>
      </button>
      {isOpen && <AgreementTemplateEditor template={template} drafts={drafts} />}
    </>
  );
}
