/*
 * Keeps what is typed into the agreement templates while newer copies arrive from the server.
 * Edits are held by template type through useTyped, and a template without an entry shows its
 * saved draft. While rendering, each edited template is compared with the draft its edit last saw,
 * and follow takes in a draft that differs. For that it gets a way to split a draft into named
 * fields and to join them again.
 */
import { isSame } from '#core/isSame.ts';
import { textOf } from '#core/serverValues.ts';
import { useTyped } from '#core/session/useTyped.ts';
import { type FollowedForm, follow, isEdited, startedFrom } from '#hq/kit/followedForm.ts';
import type { AgreementSection, AgreementTemplate, AgreementTemplateDraft } from './template.ts';

type Edits = Readonly<Record<string, FollowedForm<AgreementTemplateDraft>>>;

const NONE: Edits = {};

/** A template without sections of its own shows the usual ones. */
export const sectionsOf = ({ defaultSections }: AgreementTemplate, { displaySections }: AgreementTemplateDraft) =>
  displaySections.length > 0 ? displaySections : defaultSections;

const TITLE = '协议标题';

/** By the names of the fields. */
const seamsOf = (template: AgreementTemplate) => ({
  // Numbers start at 1, so the second section becomes '第 2 节标题' and '第 2 节正文'. Where the draft has
  // no sections the defaults are split, and joining the fields then makes them the draft's own.
  split: (draft: AgreementTemplateDraft): Record<string, string> => ({
    [TITLE]: draft.displayTitle,
    ...Object.fromEntries(
      sectionsOf(template, draft).flatMap(({ title, body }, index) => [
        [`第 ${index + 1} 节标题`, title],
        [`第 ${index + 1} 节正文`, body],
      ]),
    ),
  }),
  // Reading stops at the first number without a heading field, so the fields must run without a
  // gap: with headings 1 and 3, only section 1 comes back. An empty heading still counts, since
  // only its key is asked for.
  join({ [TITLE]: displayTitle, ...texts }: Record<string, unknown>): AgreementTemplateDraft {
    const displaySections: AgreementSection[] = [];
    for (let number = 1; `第 ${number} 节标题` in texts; number += 1) {
      displaySections.push({ title: textOf(texts[`第 ${number} 节标题`]), body: textOf(texts[`第 ${number} 节正文`]) });
    }
    return { displayTitle: textOf(displayTitle), displaySections };
  },
});

/** One that holds nothing of its own any more ends. */
const withEdit = (edits: Edits, { type }: AgreementTemplate, edit: FollowedForm<AgreementTemplateDraft>): Edits => {
  // The key has to go and not merely become undefined, because the hook's isEdited asks whether it
  // is present.
  const { [type]: _, ...others } = edits;
  return isEdited(edit) ? { ...others, [type]: edit } : others;
};

/** What was typed into the templates, laid over what colleagues save meanwhile. */
export function useTemplateDrafts(templates: readonly AgreementTemplate[] = []) {
  const [edits, setEdits] = useTyped('agreement templates', NONE, {
    isUnsaved: (edits) => Object.values(edits).some(isEdited),
  });

  // With nothing to follow, reduce hands back the same object, and the comparison below relies on
  // that identity.
  const followed = templates.reduce((latest, template) => {
    const edit = latest[template.type];
    if (!edit || isSame(edit.seen, template.draft)) return latest;
    return withEdit(latest, template, follow(edit, template.draft, seamsOf(template)));
  }, edits);
  // This runs during rendering, so it must come to rest; without the check each render would set
  // the state again.
  if (followed !== edits) setEdits(followed);

  const editOf = ({ type, draft }: AgreementTemplate) => edits[type] ?? startedFrom(draft);
  return {
    isEdited: ({ type }: AgreementTemplate) => type in edits,
    editOf,
    change: (template: AgreementTemplate, typed: AgreementTemplateDraft) =>
      setEdits((latest) => withEdit(latest, template, { ...editOf(template), typed })),
    /** What is read next is this text in the server's own spelling, no colleague's. */
    markSaved: ({ type }: AgreementTemplate) =>
      setEdits((latest) => {
        // The entry stays, with the typed text as its new base, so that the next draft read is
        // compared with what was saved. A template without an entry is left alone.
        const edit = latest[type];
        return edit ? { ...latest, [type]: { ...edit, base: edit.typed } } : latest;
      }),
  };
}

export type TemplateDrafts = ReturnType<typeof useTemplateDrafts>;
