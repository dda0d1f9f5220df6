/*
 * Lets the user add files to one list of a form and take them out again. The form owns the values:
 * picked files are read into texts, and each change goes up as a function of the latest values.
 * The component keeps just the last failure and whether a reading is under way, during which the
 * input is closed.
 */
import { use, useState } from 'react';
import { browserFeedback } from '#ui/browser/browserFeedback.ts';
import { FileInputField } from '#ui/files/FileInputField.tsx';
import { PickedFiles } from '#ui/files/PickedFiles.tsx';
import { mergeUniqueCapped, readPickedFiles } from './materials.ts';
import { PageFileReadings, useFileReadings } from './useFileReadings.ts';

/** One of a form's lists of files. */
export interface MaterialList<Path extends string> {
  /**
   * The key of this list in the form's values; errors and changes are tied to it.
   */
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
  /**
   * Takes a function and not a new list, because reading files takes time and the values may have
   * changed before it ends.
   */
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
  const [failure, setFailure] = useState('');
  // `ApplicationPage` puts its own `watch` into this context, and its buttons wait for the
  // readings it knows of.
  const readings = useFileReadings(use(PageFileReadings));
  // Returns this list alone; the cast is there because TypeScript types a computed key too
  // loosely.
  const changeList = (change: (latest: string[]) => string[]) =>
    onChange((latest) => ({ [path]: change(latest[path]) }) as Record<Path, string[]>);

  async function add(files: File[]) {
    // A full list takes nothing more. False tells the caller that nothing was added, as it does
    // after a failure.
    if (urls.length >= cap) return false;
    setFailure('');
    try {
      const picked = await readPickedFiles(files, values);
      // Merges into the latest list, not the `urls` of this render, and hands the cap on again:
      // the list may have grown since the check above.
      changeList((latest) => mergeUniqueCapped(latest, picked, cap));
      return true;
    } catch (error) {
      // The error's own words come first. Something thrown that is no `Error`, or has an empty
      // message, gets the text of the list.
      const reason = (error instanceof Error && error.message) || readFailure;
      // In some web views nobody sees the browser's dialog.
      setFailure(reason);
      browserFeedback.alert(reason);
      return false;
    }
  }

  // Goes by place and not by value: removing 1 from three files leaves those at 0 and 2.
  const remove = (index: number) => changeList((latest) => latest.filter((_, place) => place !== index));
  return (
    <div className={urls.length > 0 ? 'application-materials is-held' : 'application-materials'}>
      <FileInputField
        {...{ path, label, hidesLabel, accept }}
        required
        error={failure}
        // What is still being read counts for nothing yet.
        disabled={disabled || readings.areUnderWay}
        chooseText={readings.areUnderWay ? '正在读取…' : chooseText(urls.length)}
        help={urls.length === 0 && emptyText}
        onFiles={(files) => readings.watch(add(files))}
      >
        <PickedFiles urls={urls} nameOf={(place) => `${label} ${place}`} onRemove={disabled ? undefined : remove} />
      </FileInputField>
    </div>
  );
}
