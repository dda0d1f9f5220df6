/*
 * Draws the form fields of a video work from a draft that it doesn't keep itself: each edit leaves
 * through `onChange` as a partial change and shows only once the caller passes a new draft back.
 * Which rows appear is worked out anew at each render from the draft's format and from
 * `isCreator`. The packaging rules come from the same functions that `videoSubmissionOf` uses, so
 * that what is offered here and what is submitted can't drift apart.
 */
import { Film } from 'lucide-react';
import type { ReactNode } from 'react';
import { cutText } from '#core/texts.ts';
import { FileChoice } from '#ui/browser/FileChoice.tsx';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';
import {
  AESTHETIC_PROFILES,
  CONTENT_CATEGORIES,
  CONTENT_FORMATS,
  isPackagingOffered,
  LONGEST_VIDEO_TITLE,
  PACKAGING_MODES,
  packagingModeOf,
  type VideoDraft,
} from './videoDraft.ts';

interface VideoFieldsProps {
  draft: VideoDraft;
  /**
   * Undefined until a film is taken; from then on the tile plays the film instead of showing the
   * icon, and its label says that one is chosen.
   */
  previewUrl: string | undefined;
  isCreator: boolean;
  /**
   * The result is ignored, so an async picker fits as well; it has to report its own failures.
   */
  onPick: (file: File) => unknown;
  /**
   * Gets only the fields that changed, so the receiver has to merge them. `changeVideoDraft` does
   * this and also resets the packaging choice when the format is no longer MV_PROGRAM.
   */
  onChange: (changes: Partial<VideoDraft>) => void;
}

export function VideoFields({ draft, previewUrl, isCreator, onPick, onChange }: VideoFieldsProps) {
  // Depends on the format alone: somebody who isn't a creator still gets the lyric row for an
  // MV_PROGRAM, with a hint in place of the packaging buttons.
  const isProgram = draft.contentFormat === 'MV_PROGRAM';
  // Asks for the effective mode, not for `draft.packagingChoice`: with AUTO_STYLE in the draft but
  // `isCreator` false the mode is DIRECT_MASTER, and the style row stays hidden.
  const isStyled = packagingModeOf(draft, isCreator) === 'AUTO_STYLE';
  return (
    <>
      <div className="publish-film">
        <FileChoice
          className="publish-tile"
          accept="video/*"
          label={previewUrl ? '选择视频，已选一个' : '选择视频'}
          onChoose={([file]) => onPick(file)}
        >
          {previewUrl ? (
            <video src={previewUrl} autoPlay muted loop playsInline />
          ) : (
            <>
              <Film size={28} strokeWidth={1.3} aria-hidden="true" />
              选择视频
            </>
          )}
        </FileChoice>
        <TitleField text={draft.text} onChange={(text) => onChange({ text })} />
      </div>

      <Row label="内容格式">
        <Choices
          labels={CONTENT_FORMATS}
          chosen={draft.contentFormat}
          onChoose={(contentFormat) => onChange({ contentFormat })}
        />
      </Row>
      <Row label="内容类目">
        <Choices
          labels={CONTENT_CATEGORIES}
          chosen={draft.contentCategory}
          onChoose={(contentCategory) => onChange({ contentCategory })}
        />
      </Row>
      <Row label="可见范围" hint="素材提交后统一进入平台审核，审核通过后由平台发布。" />
      <Row label="是否需要风格化包装">
        {isPackagingOffered(draft, isCreator) ? (
          <Choices
            labels={PACKAGING_MODES}
            chosen={draft.packagingChoice}
            onChoose={(packagingChoice) => onChange({ packagingChoice })}
          />
        ) : (
          <p className="publish-hint">
            {isProgram
              ? '当前只有Quenlo人物或Tavrin的授权素材进入平台审核后，才可进入风格化包装。'
              : 'V-log 一期不进入统一包装，合规通过后直接进入平台审核。'}
          </p>
        )}
      </Row>
      {isProgram && (
        <Row
          label="歌词大意"
          hint={isStyled ? '标题会生成题签；歌词大意为空时不生成后续感受字幕卡。' : '成品直审时选填。'}
        >
          <textarea
            className="paper-input"
            aria-label="歌词大意"
            rows={4}
            placeholder={
              isStyled
                ? '请填写歌词大意。标题会生成片头题签；歌词大意会生成后续大字幕卡；不做自动歌词识别。'
                : '可选填写，便于平台审核时理解节目内容。'
            }
            value={draft.lyricSummary}
            onChange={(event) => onChange({ lyricSummary: event.target.value })}
          />
        </Row>
      )}
      {isStyled && (
        <Row label="影像风格" hint="第一期只做整条时间线包装：统一影调、构图与大字幕，不改动演唱时间线。">
          <Choices
            labels={AESTHETIC_PROFILES}
            chosen={draft.aestheticProfile}
            onChoose={(aestheticProfile) => onChange({ aestheticProfile })}
          />
        </Row>
      )}
    </>
  );
}

/**
 * The counter leaves out spaces at both ends, and it may run past the limit while a composition is
 * going on, because that text is passed on uncut.
 */
function TitleField({ text, onChange }: { text: string; onChange: (text: string) => void }) {
  const { titlePlaceholder } = useI18n().copy.publish;
  // Both ways out of a composition matter: plain typing is cut at once, and composed text is cut
  // when the composition ends. Without the second call an overlong composed title could stay in
  // the draft.
  const keep = (typed: string) => onChange(cutText(typed, LONGEST_VIDEO_TITLE));
  return (
    <div className="publish-film-title">
      <textarea
        className="paper-input"
        aria-label="标题"
        placeholder={titlePlaceholder}
        value={text}
        // The letters that an input method shows while it composes are more than the characters they become.
        onChange={({ target, nativeEvent }) =>
          'isComposing' in nativeEvent && nativeEvent.isComposing ? onChange(target.value) : keep(target.value)
        }
        onCompositionEnd={(event) => keep(event.currentTarget.value)}
      />
      <span>
        {text.trim().length}/{LONGEST_VIDEO_TITLE}
      </span>
    </div>
  );
}

/**
 * The legend names the whole group of buttons, while a text field inside still needs its own
 * `aria-label`. Children are optional, since the visibility row consists of a hint only; an absent
 * or empty hint draws nothing.
 */
function Row({ label, hint, children }: { label: string; hint?: string; children?: ReactNode }) {
  return (
    <fieldset className="publish-row">
      <legend className="publish-label">{label}</legend>
      {children}
      {hint && <p className="publish-hint">{hint}</p>}
    </fieldset>
  );
}

/**
 * `Value` is inferred from the keys of the label table, so a `chosen` value that the table lacks
 * doesn't compile, and `onChoose` hands back that same union instead of a plain string.
 */
interface ChoicesProps<Value extends string> {
  labels: Record<Value, string>;
  chosen: Value;
  onChoose: (value: Value) => void;
}

/**
 * Buttons follow the key order of `labels`. The cast is needed because `Object.keys` is typed as
 * `string[]`. A press on the button that is already chosen calls `onChoose` again with the same
 * value, so the receiver must bear repeats.
 */
function Choices<Value extends string>({ labels, chosen, onChoose }: ChoicesProps<Value>) {
  return (
    <div className="publish-choices">
      {(Object.keys(labels) as Value[]).map((value) => (
        <button
          key={value}
          type="button"
          className="paper-choice"
          aria-pressed={value === chosen}
          onClick={() => onChoose(value)}
        >
          {labels[value]}
        </button>
      ))}
    </div>
  );
}
