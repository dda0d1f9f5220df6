/*
 * Holds the state of the agreement centre: the loaded list, the open document, the running action
 * and its failure. Opening a document and running an action are separate paths that meet in the
 * dialog, which an action closes only if it was sent from there. If the answer to a request is
 * uncertain, the list is loaded again and the action itself judges from it whether it went
 * through. Reasons typed for a failed attempt are kept for the next one.
 */
import { useEffect, useRef, useState } from 'react';
import { flushSync } from 'react-dom';
import { loadRelationDocument, TERMINATION_CODE } from '#applications/agreements/relationDocuments.ts';
import type { AgreementPreview } from '#core/agreements/agreementCodes.ts';
import { failureMessage, unlessRefused } from '#core/api/types.ts';
import { isUncertain } from '#core/data/uncertainOutcome.ts';
import { useServerData } from '#core/data/useServerData.ts';
import { textOf } from '#core/serverValues.ts';
import { refreshUser } from '#core/session/refreshUser.ts';
import { useActionRunner } from '#ui/console/actions.tsx';
import { useTypedNotes } from '#ui/console/typedNotes.ts';
import { loadAgreementCenter } from './agreementCenter.ts';
import { type CenterAction, loadItemDocument, postToEndpoint } from './centerActions.ts';
import type { AgreementCenterItem } from './centerItem.ts';

type Purpose = 'reading' | 'signing' | 'termination';

export interface DialogRequest {
  document: AgreementPreview;
  item: AgreementCenterItem;
  purpose: Purpose;
}

export function useAgreementCenter(userId: string) {
  const view = useServerData([userId], (signal) => loadAgreementCenter(userId, signal), {
    failure: '读取协议中心失败',
  });
  const [dialog, setDialog] = useState<DialogRequest | null>(null);
  const [error, setError] = useState('');
  // Tied to the very request that it belongs to. Opening the same item again makes a new object,
  // so an old failure does not show up there.
  const [dialogFailure, setDialogFailure] = useState<{ of: DialogRequest; message: string }>();
  const [lastMarker, setLastMarker] = useState('');
  const [opening, setOpening] = useState<AgreementCenterItem | null>(null);
  // Numbers the openings. Only the latest may change the state, however late an earlier one
  // finishes.
  const latestOpening = useRef(0);
  // The dialog that was open when the last action was sent, or null. It is a ref so that the
  // reload compares against the current value and not that of an older render.
  const sentFrom = useRef<DialogRequest | null>(null);
  const unsentReasons = useTypedNotes().about('agreement center');

  const runner = useActionRunner({
    tellsBy: 'alert',
    async reload(reply) {
      await view.reload();
      // The answer was lost: the list now tells what became of it, and the dialog why it is still open.
      if (reply === undefined) return;
      // The browser's alert would otherwise stand over the dialog and the old list.
      flushSync(() => setDialog((open) => (open === sentFrom.current ? null : open)));
    },
  });

  // What was in the way may have been signed in the gate.
  useEffect(() => setError(''), [view.data]);

  async function openAgreementPreview(item: AgreementCenterItem, purpose: Purpose) {
    // If A is opened and then B, A holds 1 and the counter stands at 2, so A's document, its error
    // and the end of its loading mark are all ignored.
    const turn = ++latestOpening.current;
    const isTermination = purpose === 'termination';
    setOpening(item);
    try {
      const document = await (isTermination ? loadRelationDocument(TERMINATION_CODE) : loadItemDocument(item));
      if (turn === latestOpening.current) setDialog({ document, item, purpose });
    } catch (failure) {
      const fallback = isTermination ? '读取关系解除确认书失败' : '读取协议正文失败';
      if (turn === latestOpening.current) setError(failureMessage(failure, fallback));
    }
    if (turn === latestOpening.current) setOpening(null);
  }

  async function run({ marker, endpoint, askBody, subject, isDone, changesUser, success, failure }: CenterAction) {
    async function send(_: null, body: Readonly<Record<string, unknown>>) {
      sentFrom.current = dialog;
      setLastMarker(marker);
      setError('');
      setDialogFailure(undefined);
      // Stored before the request goes out, so that the reason survives a failure; run hands it to
      // askBody on the next attempt.
      unsentReasons.set(marker, textOf(body.reason));
      const reply = await postToEndpoint(endpoint, body).then(unlessRefused, async (error) => {
        // The list from before the reload. A termination counts as done only if its confirmation
        // has a record id that is not in here.
        const before = view.data?.agreementChecklist ?? [];
        // Only an uncertain outcome is worth a second look; a definite failure goes straight on to
        // the caller.
        const now = isUncertain(error) && (await view.reload());
        // An empty object and not undefined, which reload takes for a lost answer and would leave
        // the dialog open.
        if (now && isDone(now.agreementChecklist, before)) return {};
        throw error;
      });
      // Reached only on success, as a failure has thrown before this line.
      unsentReasons.delete(marker);
      if (changesUser) await refreshUser();
      return reply;
    }
    // Asked before the runner starts, so that the kept reason can be passed in; null means that
    // the user backed out.
    const body = await askBody(unsentReasons.get(marker));
    const outcome = await runner.run({ ask: () => body, send, subject: () => subject, success, failure }, null, {
      tellsFailure: false,
    });
    if (!outcome.failure) return;
    setError(outcome.failure.message);
    // Kept beside the general error, which takes over once this dialog is closed.
    if (dialog) setDialogFailure({ of: dialog, message: outcome.failure.message });
  }

  return {
    view,
    /** While the dialog that it came from is open, it is shown there. */
    error: dialog && dialogFailure?.of === dialog ? '' : error,
    dialog,
    dialogFailure: dialogFailure?.of === dialog ? dialogFailure.message : '',
    closeDialog: () => setDialog(null),
    opening,
    openAgreementPreview,
    /** Empty while no action runs; only one runs at a time. */
    busyMarker: runner.isPending ? lastMarker : '',
    run,
  };
}

export type AgreementCenter = ReturnType<typeof useAgreementCenter>;
