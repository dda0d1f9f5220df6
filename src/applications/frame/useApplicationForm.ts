import { useCallback, useEffect, useEffectEvent, useState } from 'react';
import { useLocation, useNavigate } from 'react-router';
import { type RoleApplication, submitApplication, type TargetRole } from '#applications/record/roleApplication.ts';
import { useApplicationUpdates } from '#applications/record/useApplicationUpdates.ts';
import { isApiError } from '#core/api/types.ts';
import { useServerData } from '#core/data/useServerData.ts';
import { useWrite, type WriteFailure } from '#core/data/useWrite.ts';
import { isSame } from '#core/isSame.ts';
import { type ServerRecord, textOf } from '#core/serverValues.ts';
import { isAnotherSignedIn, useAuthStore } from '#core/session/sessionStore.ts';
import type { UserRecord } from '#core/session/userRecord.ts';
import { useTyped, waitsForLogin } from '#core/session/useTyped.ts';
import { applicationDraftKey, applicationDraftStore } from '#records/drafts/draftStores.ts';
import { browserFeedback } from '#ui/browser/browserFeedback.ts';
import { useTold } from '#ui/browser/useTold.ts';
import { type Finding, leadToField } from '#ui/form/findings.ts';
import { territoryOf } from './territory.ts';
import { useIdentityGate } from './useIdentityGate.ts';

/** What the platform holds for a form: its application, and whatever else the form starts from. */
export interface OnFile {
  application: RoleApplication | null;
}

/** What makes one application form differ from another, apart from its fields and checks. */
export interface ApplicationForm<Values, Held extends OnFile = OnFile> {
  targetRole: TargetRole;
  draftType: 'artist' | 'principal-content' | 'supplier';
  /** As the real-name gate names it. */
  purpose: string;
  draftSaved: string;
  draftFailure: string;
  submitFailure: string;
  /** Words an answer with `success` false, where the form tells that from a failed request. */
  declined?: (message: string) => string;
  /** From a stored draft, or the empty record. The user's defaults belong into `fill`: what is on file goes first. */
  valuesOf: (draft: ServerRecord, user: UserRecord | null) => Values;
  /** Without it the draft is the values. */
  draftOf?: (values: Values) => object;
  loadOnFile: (user: UserRecord) => Promise<Held>;
  /** After every reading: gives what is still empty the value on file, else the user's. */
  fill: (values: Values, onFile: Held, user: UserRecord) => Values;
}

export type ValuesChange<Values> = Partial<Values> | ((values: Values) => Partial<Values>);

/** A form is one user's: draw it under this key, so that the next starts afresh. */
export const useApplicantKey = () => useAuthStore(({ user }) => user?.id ?? '');

interface TypedApplication<Values> {
  blank: Values;
  values: Values;
  /** Else it holds only what was filled in for them. */
  isTouched: boolean;
  /** As what is on file has last filled the gaps. */
  filled?: Values;
  /** As the stored draft has them, once it was read: what differs was typed since. */
  saved?: Values;
}

/** Member by member: written out to be compared, films would hold the page up for seconds. */
const isDrafted = <Values extends object>({ values, saved }: TypedApplication<Values>) =>
  saved !== undefined && Object.entries(values).every(([name, value]) => value === saved[name as keyof Values]);

/** Without files, and without the numbers of cards and papers, which stand deeper. */
function onlyTexts<Values extends object>(typed: TypedApplication<Values>): TypedApplication<Values> {
  const { blank, values, filled = blank, saved } = typed;
  const textsIn = (record: Values) => {
    const texts = Object.entries(record).filter(([, value]) => typeof value === 'string');
    return { ...blank, ...Object.fromEntries(texts) };
  };
  return { blank, values: textsIn(values), filled: textsIn(filled), saved: saved && textsIn(saved), isTouched: true };
}

const isBlank = (value: unknown) => value === '' || (Array.isArray(value) && value.length === 0);

/** An applicant who has emptied something since it was filled may have been asked to. A place is chosen as a whole. */
function emptiedSince<Values extends object>(filled: Values | undefined, now: Values): Partial<Values> {
  const before = new Map<string, unknown>(Object.entries(filled ?? {}));
  const emptied = Object.entries(now).filter(([name, value]) => isBlank(value) && !isBlank(before.get(name) ?? ''));
  const place = emptied.some(([name]) => name === 'territoryCode')
    ? territoryOf(Object.fromEntries(Object.entries(now)))
    : {};
  return { ...Object.fromEntries(emptied), ...place };
}

/** With what was typed since the draft over another one. */
function movedOver<Values extends object>(draft: Values, typed: TypedApplication<Values>): TypedApplication<Values> {
  const { blank, values, saved = blank } = typed;
  return { ...typed, saved: draft, values: { ...draft, ...changedSince(saved, values) } };
}

/** The life of an application form: the real-name gate, the draft, what is on file, saving and submitting. */
export function useApplicationForm<Values extends object, Held extends OnFile>(form: ApplicationForm<Values, Held>) {
  const navigate = useNavigate();
  const { pathname, search } = useLocation();
  const user = useAuthStore((session) => (session.user?.id ? session.user : null));
  const draftKey = user?.id ? applicationDraftKey(user.id, form.draftType) : '';

  const [start] = useState((): TypedApplication<Values> => {
    const blank = form.valuesOf({}, user);
    return { blank, values: blank, isTouched: false };
  });
  const isBeingFilledIn = ({ isTouched }: TypedApplication<Values>) => isTouched && application?.status !== 'PENDING';
  const [typed, setTyped, typedSending] = useTyped(`application ${form.draftType}`, start, {
    isUnsaved: (typed) => isBeingFilledIn(typed) && !isDrafted(typed),
    // Also when saved, as the draft may hold less than the form; and a session may run out as a restored draft is handed
    // in, in which nobody has typed since.
    isKept: (typed) => isBeingFilledIn(typed) || (user !== null && !useAuthStore.getState().user),
    // A phone drops a hidden page without a question, and people look things up for this form.
    textsOf: onlyTexts,
  });
  const { values } = typed;
  const change = useCallback(
    (changes: ValuesChange<Values>) =>
      setTyped((latest) => {
        const { values } = latest;
        return { ...latest, values: { ...values, ...(typeof changes === 'function' ? changes(values) : changes) } };
      }),
    [setTyped],
  );

  const [isDraftRead, setDraftRead] = useState(false);
  useIdentityGate(form.purpose, isDraftRead);
  function withDraft(latest: TypedApplication<Values>, draft: ServerRecord | null): TypedApplication<Values> {
    const { values, saved } = latest;
    if (saved && !draft) return latest;
    // It may hold less than the form.
    const stored = Object.entries(form.valuesOf(draft ?? {}, user)).filter(([name]) => !saved || name in (draft ?? {}));
    return movedOver({ ...values, ...Object.fromEntries(stored) }, latest);
  }
  const hydrateApplicationDraft = useEffectEvent((draft: ServerRecord | null) => {
    setTyped((latest) => withDraft(latest, draft));
    setDraftRead(true);
  });
  useEffect(() => {
    if (!draftKey) return;
    let isCurrent = true;
    void applicationDraftStore.read(draftKey).then((draft) => isCurrent && hydrateApplicationDraft(draft));
    return () => {
      isCurrent = false;
    };
  }, [draftKey]);

  async function loadOnFile() {
    const held = await form.loadOnFile(user as UserRecord);
    const draft = await applicationDraftStore.read(draftKey);
    // Another device has handed in a later one.
    if (Date.parse(textOf(draft?.savedAt)) < Date.parse(held.application?.createdAt ?? '')) {
      await applicationDraftStore.clear(draftKey);
      setTyped((latest) => movedOver(latest.blank, { ...latest, filled: undefined }));
    }
    return held;
  }
  const onFile = useServerData([], loadOnFile, { enabled: user !== null && isDraftRead });
  useApplicationUpdates(onFile);
  const [filledFrom, setFilledFrom] = useState<Held>();
  const held = onFile.data;
  if (user && held && held !== filledFrom) {
    setFilledFrom(held);
    setTyped((latest) => {
      const emptied = latest.isTouched ? emptiedSince(latest.filled, latest.values) : {};
      const filled = form.fill(latest.values, held, user);
      return { ...latest, filled, values: { ...filled, ...emptied } };
    });
  }

  // The answer to a submission stands until a later reading has come.
  const [answered, setAnswered] = useState<OnFile & { over: Held | undefined }>();
  const application = (answered && answered.over === held ? answered : held)?.application ?? null;

  const saving = useWrite(
    async () => {
      // Another tab may have saved it since.
      const { values } = withDraft(typed, await applicationDraftStore.read(draftKey));
      return (await applicationDraftStore.write(draftKey, form.draftOf?.(values) ?? values)) && values;
    },
    { isSilent: true },
  );
  const [isDraftRefused, setDraftRefused] = useState(false);

  const sending = useWrite((payload: object) => submitApplication(form.targetRole, payload), {
    failure: form.submitFailure,
    async findOut() {
      const now = (await onFile.reload())?.application;
      const isNew = now?.id !== application?.id || now?.updatedAt !== application?.updatedAt;
      return now?.status === 'PENDING' && isNew ? now : undefined;
    },
    onSuccess: async (stored) => {
      setAnswered({ application: stored, over: held });
      setTyped((latest) => ({ ...latest, isTouched: false }));
      setDraftRefused(false);
      await applicationDraftStore.clear(draftKey);
      await onFile.reload();
    },
  });

  const [areEntitiesRead, setEntitiesRead] = useState<boolean | null>(null);
  const { told, tell, forgetTold } = useTold(areEntitiesRead);

  /** Says what stops a submission, then leads there. */
  function tellFinding({ path, message }: Finding) {
    tell(message);
    leadToField(path);
  }

  /** False, and on the way to the login, without a user. */
  function ensureLoggedIn(): boolean {
    if (user) return true;
    navigate('/login', { state: { from: pathname + search } });
    return false;
  }

  async function saveApplicationDraft() {
    if (!ensureLoggedIn()) return;
    forgetTold();
    const { status, answer: saved } = await saving.submit();
    if (status === 'locked') return;
    setDraftRefused(!saved);
    if (!saved) return browserFeedback.alert(form.draftFailure);
    setTyped((latest) => movedOver(saved, { ...latest, saved: values }));
    tell(form.draftSaved, 'success');
  }

  function tellFailure({ message, error }: WriteFailure) {
    const isDeclined = isApiError(error) && error.status === 200;
    tell(isDeclined && form.declined ? form.declined(error.message) : message);
  }

  async function submit(payload: object, successText: string, onFailure = tellFailure) {
    forgetTold();
    const outcome = await typedSending.send(() => sending.submit(payload));
    if (isAnotherSignedIn(user)) return;
    if (outcome.status === 'failed') onFailure(outcome.failure);
    if (outcome.status !== 'done') return;
    browserFeedback.alert(successText);
    leadToField(STATUS_FIELD);
  }

  return {
    user,
    values,
    /** Lays members over the latest values. Always the same function. */
    change,
    /** For the `onChange` of whatever holds the fields. */
    noteTyping() {
      setTyped((latest) => ({ ...latest, isTouched: true }));
      forgetTold();
    },
    onFile,
    application,
    isReading: user !== null && (onFile.status === 'loading' || (onFile.status === 'ready' && onFile.isReloading)),
    isSaving: saving.isPending,
    isDraftRefused,
    /** What the picker of the operating entity has reported last; null before it has. */
    areEntitiesRead,
    setEntitiesRead,
    isInterrupted: waitsForLogin(`application ${form.draftType}`),
    isSubmitting: typedSending.isSending,
    told,
    tell,
    tellFinding,
    ensureLoggedIn,
    saveApplicationDraft,
    submit,
  };
}

export type ApplicationFormState<Values extends object, Held extends OnFile = OnFile> = ReturnType<
  typeof useApplicationForm<Values, Held>
>;

/** The path that leads to the banner. */
export const STATUS_FIELD = 'applicationStatus';

const changedSince = <Values extends object>(before: Values, now: Values) =>
  Object.fromEntries(Object.entries(now).filter(([name, value]) => !isSame(value, before[name as keyof Values])));
