import { readPicture } from '#supplier/listings/evidence/readPicture.ts';
import { PictureSlot } from '#ui/files/PictureSlot.tsx';
import { TextField } from '#ui/form/fields.tsx';

interface ShowPictureProps {
  title: string;
  hint?: string;
  alt: string;
  addressLabel: string;
  uploadText: string;
  address: string;
  onChange: (address: string) => void;
}

/** A picture that is uploaded or named by its address. */
export function ShowPicture({ addressLabel, uploadText, address, onChange, ...slot }: ShowPictureProps) {
  // Megabytes of text in an input slow down every key pressed on the page.
  const isUploaded = address.startsWith('data:');
  return (
    <PictureSlot
      {...slot}
      url={address.trim()}
      emptyText="暂无图片"
      chooseText={uploadText}
      onPick={(file) => readPicture(file, onChange)}
      onRemove={isUploaded ? () => onChange('') : undefined}
    >
      <TextField
        label={addressLabel}
        hidesLabel={addressLabel === slot.title}
        placeholder={isUploaded ? '已上传，填写地址可替换' : '/assets/images/performances/...'}
        value={isUploaded ? '' : address}
        onChange={onChange}
      />
    </PictureSlot>
  );
}
