import { useEffect, useState } from 'react';
import { useNavigate } from 'react-router';
import { useWrite, type WriteFailure, type WriteOutcome } from '#core/data/useWrite.ts';
import { holdUser } from '#core/session/holdUser.ts';
import { currentUserId } from '#core/session/ownState.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { useIsShown } from '#core/useIsShown.ts';
import { refreshFeed } from '#records/feed/refreshFeed.ts';
import { browserFeedback } from '#ui/browser/browserFeedback.ts';
import type { Arrival } from './arrivals.ts';
import type { Stage, WorkInHand } from './workInHand.ts';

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

type ReportStage = (stage: Partial<Stage>) => void;

export interface Delivery {
  title: string;
  /** What it is made of. Only for the same parts is an earlier, doubtful submission looked for first. */
  parts: readonly unknown[];
  send: (report: ReportStage) => Promise<unknown>;
  arrival: Arrival;
}

export type Submission = ReturnType<typeof useSubmission>;

/**
 * One submission at a time, from the press to the way out: to `nextPath` after a success, or back to the form. It goes on
 * when the screen is left, and is still shown there to those who come back.
 */
export function useSubmission(work: WorkInHand, failure: string, nextPath: string) {
  const navigate = useNavigate();
  const [stage, setStage] = useState(work.stage);
  const [isDone, setDone] = useState(false);
  const [isUnderWay, setUnderWay] = useState(work.outcome !== undefined);
  const [lateFailure, setLateFailure] = useState<WriteFailure>();
  const [readFailure, setReadFailure] = useState<WriteFailure>();
  const report: ReportStage = (changes) => {
    work.stage = { ...work.stage, ...changes };
    work.showStage?.(work.stage);
  };

  async function deliver({ send, arrival }: Delivery): Promise<unknown> {
    const expectSender = holdUser();
    const found = work.sent?.isInDoubt && (await arrival.find().catch(() => undefined));
    if (found) return found;
    await arrival.begin();
    expectSender();
    return send(report);
  }
  const isShown = useIsShown();
  const write = useWrite(deliver, {
    failure,
    findOut: ({ arrival }) => arrival.find(),
    subject: ({ title }) => title,
    isFinal: true,
    // Whoever has left is told below, or by the screen to which they have come back.
    isSilent: () => !isShown.current,
    onSuccess() {
      setDone(true);
      refreshFeed();
    },
  });

  useEffect(() => {
    if (!isDone) return;
    const timer = setTimeout(() => navigate(nextPath, { replace: true }), SUCCESS_SHOWN_MS);
    return () => clearTimeout(timer);
  }, [isDone, navigate, nextPath]);

  useEffect(() => {
    let isShown = true;
    work.showStage = setStage;
    void work.outcome?.then((outcome) => {
      if (!isShown) return;
      setUnderWay(false);
      setDone(outcome.status === 'done');
      setLateFailure(outcome.failure);
    });
    return () => {
      isShown = false;
      work.showStage = undefined;
    };
  }, [work]);

  async function start(delivery: Delivery): Promise<WriteOutcome<unknown>> {
    if (work.outcome) return { status: 'locked' };
    const senderId = currentUserId();
    const { title, parts } = delivery;
    const isSentAgain = work.sent?.parts.every((part, index) => part === parts[index]);
    const sent = (isSentAgain && work.sent) || { title, parts, arrival: delivery.arrival, isInDoubt: false };
    work.sent = sent;
    // The doubt is this work's, not this screen's: `deliver` looks.
    write.reset();
    work.outcome = write.submit({ ...delivery, arrival: sent.arrival });
    const outcome = await work.outcome;
    work.outcome = undefined;
    const failure = outcome.status === 'left' ? outcome.unheard : outcome.failure;
    sent.isInDoubt = failure?.isInDoubt ?? false;
    if (outcome.status === 'done') work.forget();
    if (!work.showStage) void untilSignedIn(senderId).then(() => tellOfArrival(title, failure));
    return outcome;
  }

  const latestFailure = write.failure ?? lateFailure;
  const isSending = write.isPending || isUnderWay;
  const shownFailure = isSending || latestFailure === readFailure ? undefined : latestFailure;
  const phase = isDone ? 'success' : isSending ? 'sending' : shownFailure ? 'rejected' : 'idle';
  return {
    phase,
    stage,
    failure: shownFailure,
    start,
    backToForm: () => setReadFailure(latestFailure),
  } as const;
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
