import { useEffect, useLayoutEffect, useState } from 'react';
import { useNavigate } from 'react-router';
import { useWrite, type WriteFailure, type WriteOutcome } from '#core/data/useWrite.ts';
import { holdUser } from '#core/session/holdUser.ts';
import { currentUserId } from '#core/session/ownState.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { refreshFeed } from '#records/feed/refreshFeed.ts';
import { browserFeedback } from '#ui/browser/browserFeedback.ts';
import { type Delivery, IDLE, type Stage, type WorkInHand } from './workInHand.ts';

const SUCCESS_SHOWN_MS = 1500;

/** The stretch of the progress that each step of a submission takes. */
export const STEPS = [
  { label: '上传分片', from: 0, to: 50 },
  { label: '合并源片', from: 50, to: 70 },
  { label: '标准转码 / 审核接入', from: 70, to: 100 },
] as const;

const UPLOAD_BEGUN = 5;

/** The whole film is spread over the first step, which ends only when the merging begins. */
export const progressOfUpload = (percentSent: number) =>
  UPLOAD_BEGUN + ((STEPS[0].to - 1 - UPLOAD_BEGUN) * percentSent) / 100;

export type Submission = ReturnType<typeof useSubmission>;

/**
 * One submission at a time, from the press to the way out: to `nextPath` after a success, or back to the form. It goes on
 * when the screen is left, and is still shown there to those who come back.
 */
export function useSubmission(work: WorkInHand, failure: string, nextPath: string) {
  const navigate = useNavigate();
  const [stage, setStage] = useState(work.stage);
  function show(stage: Stage) {
    work.stage = stage;
    work.showStage?.(stage);
  }

  async function deliver({ send, arrival }: Delivery, isInDoubt: boolean): Promise<unknown> {
    const expectSender = holdUser();
    const found = isInDoubt && (await arrival.find().catch(() => undefined));
    if (found) return found;
    await arrival.begin();
    expectSender();
    return send((changes) => show({ ...work.stage, ...changes }));
  }
  const write = useWrite(deliver, {
    failure,
    findOut: ({ arrival }) => arrival.find(),
    subject: ({ title }) => title,
    // Whoever has left is told below, or by the screen to which they have come back.
    isSilent: true,
    onSuccess: refreshFeed,
  });

  const isDone = stage.phase === 'success';
  useEffect(() => {
    if (!isDone) return;
    const timer = setTimeout(() => navigate(nextPath, { replace: true }), SUCCESS_SHOWN_MS);
    return () => clearTimeout(timer);
  }, [isDone, navigate, nextPath]);

  useLayoutEffect(() => {
    work.showStage = setStage;
    // It may have ended since the form was drawn.
    setStage(work.stage);
    return () => {
      work.showStage = undefined;
      if (work.stage.phase !== 'sending') work.stage = IDLE;
    };
  }, [work]);

  async function start(delivery: Delivery): Promise<WriteOutcome<unknown>> {
    if (work.stage.phase !== 'idle') return { status: 'locked' };
    const senderId = currentUserId();
    const { title, parts } = delivery;
    const isSame = (earlier: Delivery) => earlier.parts.every((part, index) => part === parts[index]);
    const sent = [...work.doubts].find(isSame) ?? delivery;
    work.title = title;
    show({ ...IDLE, phase: 'sending' });
    // The doubt is this work's, not this screen's: `deliver` looks.
    write.reset();
    const outcome = await write.submit({ ...delivery, arrival: sent.arrival }, work.doubts.has(sent));
    const failure = outcome.status === 'left' ? outcome.unheard : outcome.failure;
    if (failure?.isInDoubt) work.doubts.add(sent);
    if (!failure) work.doubts.delete(sent);
    if (work.showStage) show({ ...IDLE, phase: failure ? 'rejected' : 'success', failure });
    else {
      work.stage = IDLE;
      void untilSignedIn(senderId).then(() => tellOfArrival(title, failure));
    }
    return outcome;
  }

  return { stage, start, backToForm: () => show(IDLE) };
}

/** Whoever has signed out meanwhile hears of it at their next login, and nobody else does. */
async function untilSignedIn(userId: string) {
  while (currentUserId() !== userId) {
    await new Promise<void>((goOn) => {
      const unsubscribe = useAuthStore.subscribe(() => goOn(unsubscribe()));
    });
  }
}

function tellOfArrival(title: string, failure: WriteFailure | undefined) {
  if (!failure) browserFeedback.alert(`「${title}」已送达审看队列。`);
  else browserFeedback.alert(failure.isInDoubt ? failure.message : `「${title}」上传未成：${failure.message}`);
}
