/*
 * Lets an operator correct the stored profile of one user for one application kind and saves it
 * whole. useProfileForm holds the typed texts beside the stored ones they started from, and
 * profileFormOf picks the noun and the fields for the kind. The place fields and the table write
 * into the same texts, which then go to updateOperatingProfile together with what was seen.
 */
import { PlaceFields } from '#hq/admin/users/PlaceFields.tsx';
import { useProfileForm } from '#hq/admin/users/useProfileForm.tsx';
import { useDialogAction } from '#hq/admin/users/userDecision.ts';
import { targetLine } from '#hq/admin/users/userLabels.ts';
import { DarkSurface } from '#hq/kit/DarkSurface.tsx';
import { ConsoleFormDialog } from '#ui/console/ConsoleFormDialog.tsx';
import { ConsoleNotice } from '#ui/console/ConsoleNotice.tsx';
import { FieldTable } from '#ui/form/FieldTable.tsx';
import { type OperatingProfileDialogState, updateOperatingProfile } from './operatingProfile.ts';
import { profileFormOf } from './profileForms.ts';

interface OperatingProfileDialogProps {
  /** From the latest read of the user. */
  opening: OperatingProfileDialogState;
  onClose: () => void;
}

export function OperatingProfileDialog({ opening, onClose }: OperatingProfileDialogProps) {
  // User and kind together, as in "u SUPPLIER", because one user can have profiles of different
  // kinds.
  const about = `${opening.targetUser.id} ${opening.applicationKind}`;
  const { seen, texts, setTexts, noticeFor, ...form } = useProfileForm('operating profile', about, opening.texts);
  const write = useDialogAction(updateOperatingProfile, onClose);
  const { noun, fields } = profileFormOf(opening.applicationKind);
  // A field of blanks counts as empty: "  " trims to "". The reason is among the fields, so it is
  // demanded here too.
  const isReady = texts.territoryCode !== '' && fields.every(({ path, required }) => !required || texts[path].trim());
  // Moves the required flag into the label, so 联系电话 reads 联系电话（必填）. The notice below takes the
  // plain fields and shows labels without the suffix.
  const captioned = fields.map(({ required, ...field }) =>
    required ? { ...field, label: `${field.label}（必填）` } : field,
  );

  // On submit, seen and texts must follow the spread of opening: opening.texts are the stored
  // texts and would otherwise replace the typed ones.
  return (
    <DarkSurface>
      <ConsoleFormDialog
        title={`更新${noun}档案`}
        subtitle={targetLine(opening.targetUser)}
        width="min(680px, 100%)"
        ignoresBackdrop
        write={{ ...write, isPending: form.isSending }}
        submitLabel={`保存${noun}档案更新`}
        busyLabel="正在保存…"
        submitDisabled={!isReady}
        onSubmit={() => form.send(() => write.submit({ ...opening, seen, texts }))}
        onClose={onClose}
        onDiscard={form.discard}
      >
        <ConsoleNotice tone="green">
          本次只更新已认定身份的档案与所在地，不重复赋权，不自动改变供应商经营能力或已批准地域围栏。
        </ConsoleNotice>
        <PlaceFields form={texts} onChange={setTexts} />
        <FieldTable fields={captioned} values={texts} onChange={setTexts} />
        {noticeFor(fields)}
      </ConsoleFormDialog>
    </DarkSurface>
  );
}
