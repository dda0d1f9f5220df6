import { useCallback, useState } from 'react';
import { useLocation, useNavigate } from 'react-router';
import {
  isApplicationStanding,
  type RoleApplication,
  submitApplication,
  type TargetRole,
} from '#applications/record/roleApplication.ts';
import { isApiError } from '#core/api/types.ts';
import { useServerData } from '#core/data/useServerData.ts';
import { useWrite, type WriteFailure } from '#core/data/useWrite.ts';
import { isRecord, type ServerRecord } from '#core/serverValues.ts';
import { isAnotherSignedIn, useAuthStore } from '#core/session/sessionStore.ts';
import type { UserRecord } from '#core/session/userRecord.ts';
import { laidOver, useTyped, waitsForLogin } from '#core/session/useTyped.ts';
import { applicationDraftKey, applicationDraftStore } from '#records/drafts/draftStores.ts';
import { browserFeedback } from '#ui/browser/browserFeedback.ts';
import { useTold } from '#ui/browser/useTold.ts';
import { type Finding, leadToField } from '#ui/form/findings.ts';
import { type TerritoryValues, territoryOf } from './territory.ts';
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
  /** Nothing can be typed any more; by default, while the application stands. */
  isClosed?: (application: RoleApplication | null, onFile?: Held) => boolean;
}

export type ValuesChange<Values> = Partial<Values> | ((values: Values) => Partial<Values>);

/** A form is one user's: draw it under this key, so that the next starts afresh. */
export const useApplicantKey = () => useAuthStore(({ user }) => user?.id ?? '');

interface TypedApplication<Values> {
  values: Values;
  /** Else it holds only what was filled in for them. */
  isTouched: boolean;
  /** An empty form, as what is on file fills it. */
  filled: Values;
  /** As the stored draft has them, if there was one: what differs was typed since. */
  saved?: Values;
}

/** Without files, and without the numbers of cards and papers, which stand deeper. */
function onlyTexts<Values extends object>(typed: TypedApplication<Values>, blank: Values): TypedApplication<Values> {
  const { values, filled, saved } = typed;
  const textsIn = (record: Values) => {
    const texts = Object.entries(record).filter(([, value]) => typeof value === 'string');
    return { ...blank, ...Object.fromEntries(texts) };
  };
  return { values: textsIn(values), filled: textsIn(filled), saved: saved && textsIn(saved), isTouched: true };
}

/** Written out to be compared, films would hold the page up for seconds. */
function isAlike(one: unknown, other: unknown): boolean {
  if (typeof one !== 'object' || typeof other !== 'object') return one === other;
  const [before, now]: [ServerRecord, ServerRecord] = [{ ...one }, { ...other }];
  return Object.keys({ ...before, ...now }).every((name) => isAlike(before[name], now[name]));
}

/** A place is chosen as a whole, by its code: the picker adds what else belongs to it. */
function changedSince<Values extends TerritoryValues>(before: Values, now: Values) {
  const placeOf = ({ territoryCode, provinceCode }: Values) => territoryCode || provinceCode;
  const isElsewhere = placeOf(now) !== placeOf(before);
  const changed = Object.entries(now).filter(([name, value]) =>
    name in territoryOf({}) ? isElsewhere : !isAlike(value, before[name as keyof Values]),
  );
  return Object.fromEntries(changed);
}

/** `under` with what has changed: an inner record keeps what else it holds there. */
function withChanges<Values extends TerritoryValues>(under: Values, before: Values, now: Values): Values {
  const changed = Object.entries(changedSince(before, now)).map(([name, value]) => {
    const key = name as keyof Values;
    return [name, isRecord(value) ? laidOver(under[key], value, before[key]) : value];
  });
  return { ...under, ...Object.fromEntries(changed) };
}

const typedSince = <Values extends TerritoryValues>({ values, filled, saved = filled }: TypedApplication<Values>) =>
  changedSince(saved, values);

/** With what was typed since the draft over another one. */
function movedOver<Values extends TerritoryValues>(draft: Values, typed: TypedApplication<Values>) {
  return { ...typed, saved: draft, values: withChanges(draft, typed.saved ?? typed.filled, typed.values) };
}

/** When it was handed in: what a draft notes of the application that it is written over. Empty without one. */
const dateOf = ({ application }: OnFile) => application?.createdAt ?? '';

/** The life of an application form: the real-name gate, the draft, what is on file, saving and submitting. */
export function useApplicationForm<Values extends TerritoryValues, Held extends OnFile>(
  form: ApplicationForm<Values, Held>,
) {
  const navigate = useNavigate();
  const { pathname, search } = useLocation();
  const user = useAuthStore((session) => (session.user?.id ? session.user : null));
  const draftKey = user?.id ? applicationDraftKey(user.id, form.draftType) : '';

  const [start] = useState((): TypedApplication<Values> => {
    const blank = form.valuesOf({}, user);
    return { values: blank, filled: blank, isTouched: false };
  });
  const { isClosed = isApplicationStanding } = form;
  const isBeingFilledIn = ({ isTouched }: TypedApplication<Values>) => isTouched && !isClosed(application, held);
  const [typed, setTyped, typedSending] = useTyped(`application ${form.draftType}`, start, {
    isUnsaved: (typed) => isBeingFilledIn(typed) && Object.keys(typedSince(typed)).length > 0,
    // Also when saved, as the draft may hold less than the form; and a session may run out as a restored draft is handed
    // in, in which nobody has typed since.
    isKept: (typed) => isBeingFilledIn(typed) || (user !== null && !useAuthStore.getState().user),
    // A phone drops a hidden page without a question, and people look things up for this form.
    textsOf: (typed) => onlyTexts(typed, start.values),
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
  const draftOf = (values: Values) => form.draftOf?.(values) ?? values;
  function withDraft(latest: TypedApplication<Values>, draft: ServerRecord | null): TypedApplication<Values> {
    if (!draft) return latest;
    // It may hold less than the form.
    const stored = form.valuesOf({ ...latest.values, ...draft }, user);
    return movedOver({ ...latest.values, ...draftOf(stored) }, latest);
  }

  async function hydrateApplicationDraft() {
    const draft = await applicationDraftStore.read(draftKey);
    setTyped((latest) => withDraft(latest, draft));
    setDraftRead(true);
  }

  async function loadOnFile() {
    await hydrateApplicationDraft();
    const held = await form.loadOnFile(user as UserRecord);
    const { writtenOver } = (await applicationDraftStore.read(draftKey)) ?? {};
    // Another device has handed in a later one.
    if (typeof writtenOver === 'string' && writtenOver < dateOf(held)) {
      await applicationDraftStore.clear(draftKey);
      setTyped((latest) => movedOver(latest.filled, latest));
    }
    return held;
  }
  const onFile = useServerData([], loadOnFile, { enabled: user !== null });
  const [filledFrom, setFilledFrom] = useState<Held>();
  const held = onFile.data;
  if (user && held && held !== filledFrom) {
    setFilledFrom(held);
    setTyped((latest) => {
      const { values: shown, filled: known } = latest;
      const filled = form.fill(start.values, held, user);
      // Another device or window has handed it in, with words of its own.
      if (latest.isTouched && isClosed(held.application, held)) return { values: filled, filled, isTouched: false };
      // The form follows the file, but for what was typed or drafted over it.
      const values = { ...shown, ...changedSince(known, filled), ...changedSince(known, shown) };
      return { ...latest, filled, values: withChanges(form.fill(values, held, user), known, shown) };
    });
  }

  // The answer to a submission stands until a later reading has come.
  const [answered, setAnswered] = useState<OnFile & { over: Held | undefined }>();
  const application = (answered && answered.over === held ? answered : held)?.application ?? null;

  const saving = useWrite(
    async () => {
      // Another tab may have saved it since.
      const { values } = withDraft(typed, await applicationDraftStore.read(draftKey));
      const draft = { ...draftOf(values), writtenOver: held && dateOf(held) };
      return (await applicationDraftStore.write(draftKey, draft)) && values;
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

export type ApplicationFormState = ReturnType<typeof useApplicationForm<TerritoryValues, OnFile>>;

/** The path that leads to the banner. */
export const STATUS_FIELD = 'applicationStatus';
