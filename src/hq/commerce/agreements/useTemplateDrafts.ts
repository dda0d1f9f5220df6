import { useState } from 'react';
import type { AgreementTemplate, AgreementTemplateDraft } from './template.ts';

interface Edit {
  type: string;
  /** The stored text that it was made from. */
  base: string;
  draft: AgreementTemplateDraft;
}

const storedText = ({ draft }: AgreementTemplate) => JSON.stringify(draft);

/** What was typed into the templates. An edit ends only when the stored text of its own template changes. */
export function useTemplateDrafts(templates: readonly AgreementTemplate[] = []) {
  const [edits, setEdits] = useState<Edit[]>([]);
  const isOvertaken = ({ type, base }: Edit) =>
    templates.some((template) => template.type === type && storedText(template) !== base);
  if (edits.some(isOvertaken)) setEdits(edits.filter((edit) => !isOvertaken(edit)));

  const editOf = (template: AgreementTemplate) => edits.find(({ type }) => type === template.type);
  return {
    hasEdits: edits.length > 0,
    isEdited: (template: AgreementTemplate) => editOf(template) !== undefined,
    draftOf: (template: AgreementTemplate) => editOf(template)?.draft ?? template.draft,
    change(template: AgreementTemplate, draft: AgreementTemplateDraft) {
      const edit = { type: template.type, base: storedText(template), draft };
      const isUndone = JSON.stringify(draft) === edit.base;
      setEdits((before) => [...before.filter(({ type }) => type !== edit.type), ...(isUndone ? [] : [edit])]);
    },
  };
}

export type TemplateDrafts = ReturnType<typeof useTemplateDrafts>;
