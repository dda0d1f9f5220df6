/*
 * Shows one group of picture slots with a count of the filled ones and a note field below. It
 * keeps no state: pictures and note come in as props, and changes go out through the two
 * callbacks.
 */
import { FormSection } from '#supplier/listings/FormSection.tsx';
import { PictureSlot, PictureSlots } from '#ui/files/PictureSlot.tsx';
import { TextAreaField } from '#ui/form/fields.tsx';
import { readPicture } from './readPicture.ts';
import type { EvidenceSlot } from './slots.ts';

interface EvidenceSlotGroupProps {
  title: string;
  hint: string;
  slots: readonly EvidenceSlot[];
  /**
   * Matched to slots by position; it may be shorter, and a missing entry shows as an empty slot.
   */
  items: readonly string[];
  /** A slot was filled, or emptied with the empty text. `withSlot` makes the new list. */
  onSlotChange: (index: number, url: string) => void;
  note: string;
  notePlaceholder: string;
  onNoteChange: (note: string) => void;
}

export function EvidenceSlotGroup({ title, hint, slots, items, onSlotChange, ...text }: EvidenceSlotGroupProps) {
  // Empty texts don't count: ['a', '', 'b'] over six slots gives 2 / 6.
  const count = (
    <span className="listing-count">
      {items.filter(Boolean).length} / {slots.length} 张
    </span>
  );
  // readPicture calls back only once the file has been read, so a refused or unreadable file
  // leaves the slot's present picture in place.
  return (
    <FormSection title={title} hint={hint} badge={count}>
      <PictureSlots>
        {slots.map(([label, hint], index) => (
          <PictureSlot
            key={label}
            title={`${index + 1}. ${label}`}
            hint={hint}
            url={items[index] ?? ''}
            emptyText="该范例位暂未上传"
            chooseText={items[index] ? '替换该张图片' : '上传这张范例位图片'}
            onPick={(file) => readPicture(file, (url) => onSlotChange(index, url))}
            onRemove={() => onSlotChange(index, '')}
          />
        ))}
      </PictureSlots>
      <p className="listing-note">每个位置只保留 1 张，按范例位交证据即可。</p>
      <TextAreaField
        label="文字补充"
        rows={3}
        placeholder={text.notePlaceholder}
        value={text.note}
        onChange={text.onNoteChange}
      />
    </FormSection>
  );
}
