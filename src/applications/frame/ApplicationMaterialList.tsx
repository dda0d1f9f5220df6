import { useState } from 'react';
import { browserFeedback } from '#ui/browser/browserFeedback.ts';
import { FileInputField } from '#ui/files/FileInputField.tsx';
import { PickedFiles } from '#ui/files/PickedFiles.tsx';
import { mergeUniqueCapped, readPickedFiles } from './materials.ts';

/** One of a form's lists of files. */
export interface MaterialList<Path extends string> {
  path: Path;
  /** Also names its entries, with their places. */
  label: string;
  hidesLabel?: boolean;
  accept: string;
  cap: number;
  chooseText: (count: number) => string;
  emptyText: string;
  readFailure?: string;
}

interface ApplicationMaterialListProps<Path extends string> {
  list: MaterialList<Path>;
  values: Record<Path, string[]>;
  onChange: (change: (values: Record<Path, string[]>) => Partial<Record<Path, string[]>>) => void;
  disabled: boolean;
}

export function ApplicationMaterialList<Path extends string>({
  list,
  values,
  onChange,
  disabled,
}: ApplicationMaterialListProps<Path>) {
  const {
    path,
    label,
    hidesLabel,
    accept,
    cap,
    chooseText,
    emptyText,
    readFailure = '材料读取失败，请重新挑选。',
  } = list;
  const urls = values[path];
  const [readings, setReadings] = useState(0);
  const changeList = (change: (latest: string[]) => string[]) =>
    onChange((latest) => ({ [path]: change(latest[path]) }) as Record<Path, string[]>);

  async function add(files: File[]) {
    setReadings((count) => count + 1);
    try {
      const picked = await readPickedFiles(files);
      changeList((latest) => mergeUniqueCapped(latest, picked, cap));
    } catch (error) {
      browserFeedback.alert((error instanceof Error && error.message) || readFailure);
    }
    setReadings((count) => count - 1);
  }

  const remove = (index: number) => changeList((latest) => latest.filter((_, place) => place !== index));
  return (
    <div className={urls.length > 0 ? 'application-materials is-held' : 'application-materials'}>
      <FileInputField
        {...{ path, label, hidesLabel, accept, disabled }}
        required
        chooseText={readings > 0 ? '正在读取…' : chooseText(urls.length)}
        help={urls.length === 0 && emptyText}
        onFiles={add}
      >
        <PickedFiles urls={urls} nameOf={(place) => `${label} ${place}`} onRemove={disabled ? undefined : remove} />
      </FileInputField>
    </div>
  );
}
