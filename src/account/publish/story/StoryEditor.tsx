/*
 * Edits a story draft that the caller owns: its pictures, opening texts, sections, references and
 * closing texts. Every edit is passed up as a function from the previous draft to the next, so an
 * edit made during a slow file read is not overwritten by it. Images and sections are paired by
 * index, and replacing or removing a picture addresses it by that index. The field tables drive
 * `Fields`, which renders the inputs and reports one changed text at a time.
 */
import { Image, ImagePlus } from 'lucide-react';
import { failureMessage } from '#core/api/types.ts';
import { browserFeedback } from '#ui/browser/browserFeedback.ts';
import { FileChoice } from '#ui/browser/FileChoice.tsx';
import { readFileAsDataUrl } from '#ui/browser/fileReaders.ts';
import { askConfirmation } from '#ui/dialogs/askConfirmation.tsx';
import { ReferencePicker } from './ReferencePicker.tsx';
import { MOST_PICTURES, type StorySection } from './storyBody.ts';
import {
  addImages,
  addReference,
  changeSection,
  removeImage,
  removeReference,
  replaceImage,
  type StoryDraft,
  type StoryImage,
  shownSections,
} from './storyDraft.ts';

/** A field's name, its placeholder, and its rows where it has more than one. */
type FieldWords = readonly [name: string, placeholder: string, rows?: number];

/**
 * The keys are those of `StoryDraft`. `satisfies` checks each entry but keeps the literal keys,
 * from which `Fields` knows the texts it needs.
 */
const OPENING_FIELDS = {
  title: ['图文标题', '图文标题，例如：兴安河的麻雀'],
  deck: ['导语', '导语：选填。可以用一小段话把读者带入现场。', 2],
  quote: ['题引摘句', '题引摘句：选填。不会自动从正文摘取；只有填写在这里的文字，才会生成正文上方的引文卡片。', 3],
} satisfies Record<string, FieldWords>;

const CLOSING_FIELDS = {
  annotations: ['注解', '注解：可用“标题：内容”，多条注解之间空一行。', 3],
  culturalTags: ['文化标签', '文化标签：民歌、家谱、布里亚特蒙古族'],
  relatedPeople: ['相关人物', '相关人物：杨晚秋、苏和、诺敏'],
} satisfies Record<string, FieldWords>;

/**
 * Tying the keys to `StorySection` makes the compiler report a section field without words here,
 * or words for an unknown field.
 */
const FIRST_SECTION_FIELDS = {
  title: ['小标题', '小标题，选填。例如：婚宴之夜'],
  body: ['正文', '正文：可以是一段话，也可以是一首诗。', 5],
  caption: ['图注', '首图图注 / 封面侧语，选填', 2],
} satisfies Record<keyof StorySection, FieldWords>;

const LATER_SECTION_FIELDS = {
  title: ['小标题', '段落小标题，选填。例如：祝福的歌——《乌斯因道》'],
  body: ['正文', '本段正文：与这张图一起展示。', 5],
  caption: ['图注', '图注 / 侧语，选填', 2],
} satisfies Record<keyof StorySection, FieldWords>;

interface StoryEditorProps {
  draft: StoryDraft;
  onChange: (change: (draft: StoryDraft) => StoryDraft) => void;
}

export function StoryEditor({ draft, onChange }: StoryEditorProps) {
  const changeTexts = (texts: Partial<StoryDraft>) => onChange((before) => ({ ...before, ...texts }));

  // Reads the files first and then applies `change` to the draft as it is by that time.
  // `Promise.all` makes a pick all or nothing: one unreadable file raises the alert and leaves the
  // draft as it was. The result is true only if at least one image was handed on.
  async function pickImages(files: File[], change: (draft: StoryDraft, images: StoryImage[]) => StoryDraft) {
    // `accept` is only a hint to the browser's file dialog, so the type is checked again. The cut
    // limits a single pick and does not count pictures already in the draft.
    const pictures = files.filter(({ type }) => type.startsWith('image/')).slice(0, MOST_PICTURES);
    try {
      const images = await Promise.all(
        pictures.map(async (file) => ({
          name: file.name,
          dataUrl: await readFileAsDataUrl(file, '图片读取失败，请重新选择。'),
        })),
      );
      onChange((before) => change(before, images));
      return images.length > 0;
    } catch (error) {
      browserFeedback.alert(failureMessage(error));
      return false;
    }
  }

  async function remove(index: number) {
    const question = `第 ${index + 1} 张图的小标题、正文和图注会一起删除。只换图片时，请点该段文字旁的图片。确定移除吗？`;
    // Blank text does not count: a section holding only spaces goes without a question, while one
    // with a caption asks first. A missing section counts as empty.
    const holdsText = Object.values(draft.sections[index] ?? {}).some((text) => text.trim());
    if (!holdsText || (await askConfirmation(question))) onChange((before) => removeImage(before, index));
  }

  // Section `index` shows `draft.images[index]`, or a placeholder where there is none. Replacing
  // uses just the first picked picture and keeps the draft unchanged when the filter in
  // `pickImages` has left none.
  return (
    <>
      <div className="publish-pictures">
        <FileChoice
          className="publish-tile"
          accept="image/*"
          multiple
          onChoose={(files) => pickImages(files, addImages)}
        >
          <ImagePlus size={24} strokeWidth={1.4} aria-hidden="true" />
          选择图片
        </FileChoice>
        {draft.images.map((image, index) => (
          <div key={index}>
            <Thumbnail image={image} index={index} />
            <button
              type="button"
              className="paper-icon-button"
              aria-label={`移除第 ${index + 1} 张图`}
              onClick={() => remove(index)}
            >
              <span>×</span>
            </button>
          </div>
        ))}
      </div>
      <Fields words={OPENING_FIELDS} texts={draft} onChange={changeTexts} />
      {shownSections(draft).map((section, index) => (
        <fieldset key={index} className="paper-card publish-section">
          <legend>
            {index === 0 ? '首图' : `第 ${index + 1} 张图`} / 第 {index + 1} 段
          </legend>
          {draft.images[index] ? (
            <FileChoice
              accept="image/*"
              label={`更换第 ${index + 1} 张图`}
              onChoose={(files) =>
                pickImages(files, (before, [image]) => (image ? replaceImage(before, index, image) : before))
              }
            >
              <Thumbnail image={draft.images[index]} index={index} />
              更换
            </FileChoice>
          ) : (
            <Thumbnail image={undefined} index={index} />
          )}
          <Fields
            words={index === 0 ? FIRST_SECTION_FIELDS : LATER_SECTION_FIELDS}
            texts={section}
            onChange={(texts) => onChange((before) => changeSection(before, index, texts))}
          />
        </fieldset>
      ))}
      <ReferencePicker
        chosen={draft.references}
        onChoose={(reference) => onChange((before) => addReference(before, reference))}
        onRemove={(reference) => onChange((before) => removeReference(before, reference))}
      />
      <Fields words={CLOSING_FIELDS} texts={draft} onChange={changeTexts} />
    </>
  );
}

function Thumbnail({ image, index }: { image: StoryImage | undefined; index: number }) {
  return (
    <div className="publish-thumbnail">
      {image ? <img src={image.dataUrl} alt={image.name} /> : <Image size={22} strokeWidth={1.4} aria-hidden="true" />}
      <span>{index === 0 ? '首图' : index + 1}</span>
    </div>
  );
}

/**
 * `NoInfer` leaves `words` as the one source of `Key`, so a whole `StoryDraft` can be given as
 * `texts` while changes stay limited to the named keys.
 */
interface FieldsProps<Key extends string> {
  words: Record<Key, FieldWords>;
  texts: NoInfer<Record<Key, string>>;
  onChange: (texts: NoInfer<Partial<Record<Key, string>>>) => void;
}

/**
 * Fields appear in the key order of `words`. Each change sends up a patch with one key, such as `{
 * title: 'A' }`, which the caller merges into its draft.
 */
function Fields<Key extends string>({ words, texts, onChange }: FieldsProps<Key>) {
  return (
    <div className="publish-fields">
      {(Object.keys(words) as Key[]).map((key) => {
        const [name, placeholder, rows] = words[key];
        // The row count picks the element: `title` has none and becomes an input, `deck` has 2 and
        // becomes a textarea two rows high.
        const Control = rows ? 'textarea' : 'input';
        return (
          // biome-ignore lint/a11y/noLabelWithoutControl: `Control` is its field.
          <label key={key} className="paper-field">
            {name}
            <Control
              name={key}
              placeholder={placeholder}
              rows={rows}
              value={texts[key]}
              onChange={(event) => onChange({ [key]: event.target.value } as Partial<Record<Key, string>>)}
            />
          </label>
        );
      })}
    </div>
  );
}
