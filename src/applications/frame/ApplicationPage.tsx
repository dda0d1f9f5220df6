/*
 * Frames an application form: header, banner, the sections given as children, and a bar with
 * notices and buttons. The state comes from `form`, and the page derives from it when the fields
 * are closed and when saving or submitting is possible. Readings of files in the sections report
 * to the page through context, so the buttons wait for them. `ApplicationSection` is the building
 * block for the children and takes no part in that state.
 */
import { Check, CircleAlert, CircleCheck, Clock3 } from 'lucide-react';
import { type ReactNode, useId } from 'react';
import { Link, useLocation, useNavigate } from 'react-router';
import { loginPathWithNext } from '#core/loginPath.ts';
import { goBackOrFallback } from '#core/navigation.ts';
import { ActionBar } from '#ui/page/ActionBar.tsx';
import { PageHeader } from '#ui/page/PageHeader.tsx';
import { PageNotice } from '#ui/page/PageNotice.tsx';
import './applicationPage.css';
import { ReadFailure } from './ReadFailure.tsx';
import { type ApplicationFormState, STATUS_FIELD } from './useApplicationForm.ts';
import { PageFileReadings, useFileReadings } from './useFileReadings.ts';

/**
 * The keys are the names a banner may use; `ApplicationBanner` derives the type of its icon from
 * them.
 */
const BANNER_ICONS = { check: CircleCheck, waiting: Clock3, warning: CircleAlert };

/** How an application stands. */
export interface ApplicationBanner {
  tone: 'success' | 'notice' | 'warning' | 'alert';
  icon: keyof typeof BANNER_ICONS;
  title: string;
  description: string;
  footnote?: string;
}

interface ApplicationPageProps {
  /**
   * Asks for just the parts it uses, so a form can pass its whole state or an object with these
   * members.
   */
  form: Pick<
    ApplicationFormState,
    | 'noteTyping'
    | 'onFile'
    | 'isReading'
    | 'isSaving'
    | 'isDraftRefused'
    | 'isInterrupted'
    | 'isSubmitting'
    | 'told'
    | 'saveApplicationDraft'
  >;
  /** Beside the frame's own, for a form with a stylesheet. */
  className?: string;
  title: string;
  heading?: string;
  intro: string;
  banner: ApplicationBanner | null;
  /**
   * Closes both buttons and marks the body. The fieldset doesn't go by it, so the sections need to
   * be told of the lock by the form that renders them.
   */
  isLocked: boolean;
  /** Left out, the page has no buttons. */
  submitLabel?: string;
  onSubmit: () => unknown;
  closingNote?: string;
  /** `ApplicationSection`s. */
  children: ReactNode;
}

export function ApplicationPage({
  form,
  className = '',
  title,
  heading,
  intro,
  banner,
  isLocked,
  submitLabel,
  onSubmit,
  closingNote,
  children,
}: ApplicationPageProps) {
  const { noteTyping, onFile, isReading, isSaving, isSubmitting, told, saveApplicationDraft } = form;
  const navigate = useNavigate();
  // Handed to the login link, so that the user comes back to this page. The link replaces the
  // history entry, which keeps the expired visit out of the way of going back.
  const location = useLocation();
  // Its `watch` goes down to the file lists through `PageFileReadings`, and its `areUnderWay`
  // comes back into `isBusy`.
  const fileReadings = useFileReadings();
  // Closes both buttons. Saving is held back during a reading as well, since a file still being
  // read is not yet among the values.
  const isBusy = isLocked || isReading || isSaving || isSubmitting || fileReadings.areUnderWay;
  // A failed read of the application's state stops submitting but not saving a draft, so what was
  // typed can still be kept while the user tries again.
  const canSubmit = !isBusy && !onFile.message;
  // The fieldset closes its fields only while submitting or after the session ran out. It listens
  // to clicks as well as changes, because a button, such as one that removes a file, fires no
  // change event. The bar also appears without a `submitLabel` if the state couldn't be read, so
  // that the retry stays within reach.
  return (
    <main className={`paper-page application-page ${className}`.trim()} data-identity-application-surface="platform">
      <PageHeader title={title} backLabel="返回身份申请中心" onBack={() => goBackOrFallback(navigate, '/Apply')} />
      <div className={isLocked ? 'application-body is-locked' : 'application-body'}>
        <div className="application-opening" data-field={STATUS_FIELD}>
          {heading && <h2 className="paper-title">{heading}</h2>}
          <p>{intro}</p>
          {banner && <Banner {...banner} />}
        </div>
        {/*
          What is typed while films go up would stand in the locked form as if it had been sent, and after a session that
          ran out, what waits for the login would be replaced by it.
        */}
        <fieldset
          className="application-sections"
          role="none"
          disabled={isSubmitting || form.isInterrupted}
          onChange={noteTyping}
          onClick={noteTyping}
        >
          <PageFileReadings value={fileReadings.watch}>{children}</PageFileReadings>
        </fieldset>
        {closingNote && <p className="application-note">{closingNote}</p>}
      </div>
      {(submitLabel || onFile.message) && (
        <ActionBar className="application-actions">
          <ReadFailure what="申请状态读取失败" message={onFile.message} retryLabel="重新读取" onRetry={onFile.reload} />
          <PageNotice tone={told?.tone}>{told?.text}</PageNotice>
          <PageNotice>
            {form.isDraftRefused && '这台设备没能存下草稿，可能是图片或视频太大。已填内容仍在本页，请先不要离开。'}
          </PageNotice>
          <PageNotice
            action={
              <Link replace to={loginPathWithNext(location)}>
                重新登录
              </Link>
            }
          >
            {form.isInterrupted && '登录已失效。请不要刷新页面，重新登录后可接着刚才的内容填写。'}
          </PageNotice>
          {submitLabel && (
            <>
              <button type="button" className="paper-button" disabled={isBusy} onClick={saveApplicationDraft}>
                保存草稿
              </button>
              <button type="button" className="paper-button is-primary" disabled={!canSubmit} onClick={onSubmit}>
                {canSubmit && <Check size={17} aria-hidden />}
                {submitLabel}
              </button>
            </>
          )}
        </ActionBar>
      )}
    </main>
  );
}

/**
 * Has the role 'status', so a screen reader can announce a change of standing without moving the
 * focus; the icon is hidden from it as mere decoration.
 */
function Banner({ tone, icon, title, description, footnote }: ApplicationBanner) {
  const Icon = BANNER_ICONS[icon];
  return (
    <div className={`application-banner is-${tone}`} role="status">
      <Icon size={20} strokeWidth={1.8} aria-hidden />
      <strong>{title}</strong>
      <p>{description}</p>
      {footnote && <small>{footnote}</small>}
    </div>
  );
}

interface ApplicationSectionProps {
  /** Left out where the content brings its own. */
  title?: string;
  /**
   * Stands inside the header, so it is shown only together with a title.
   */
  hint?: ReactNode;
  className?: string;
  children: ReactNode;
}

export function ApplicationSection({ title, hint, className = '', children }: ApplicationSectionProps) {
  // Ties the section to its heading. It is generated because a page holds several sections and a
  // fixed id would repeat; without a title there is no heading to point to.
  const id = useId();
  return (
    <section className={`application-section ${className}`.trim()} aria-labelledby={title && id}>
      {title && (
        <header>
          <h2 id={id} className="paper-heading">
            {title}
          </h2>
          {hint && <p className="application-note">{hint}</p>}
        </header>
      )}
      {children}
    </section>
  );
}
