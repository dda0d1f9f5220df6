import { useEffect, useRef, useState } from 'react';
import { useNavigate } from 'react-router';
import type { ApiResponse } from '#core/api/types.ts';
import { useWrite, type WriteFailure } from '#core/data/useWrite.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { refreshFeed } from '#records/feed/refreshFeed.ts';
import { browserFeedback } from '#ui/browser/browserFeedback.ts';
import type { WorkInHand } from './workInHand.ts';

const SUCCESS_SHOWN_MS = 1500;

/** How far a submission has come: `progress` from 0 to 100. */
export interface Stage {
  progress: number;
  label: string;
}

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
  send: (report: ReportStage) => Promise<ApiResponse>;
  /** As `useWrite` asks it. */
  findOut?: () => Promise<ApiResponse | undefined>;
}

export type Submission = ReturnType<typeof useSubmission>;

/**
 * One submission at a time, from the press to the way out: to `nextPath` after a success, or back to the form. It goes on
 * when the screen is left, and is still shown there to those who come back.
 */
export function useSubmission(work: WorkInHand, failure: string, nextPath: string) {
  const navigate = useNavigate();
  const [stage, setStage] = useState<Stage>({ progress: 0, label: '' });
  const [isDone, setDone] = useState(false);
  const [isUnderWay, setUnderWay] = useState(work.outcome !== undefined);
  const [lateFailure, setLateFailure] = useState<WriteFailure>();
  const [readFailure, setReadFailure] = useState<WriteFailure>();
  const sentParts = useRef<readonly unknown[]>([]);
  const report: ReportStage = (changes) => setStage((before) => ({ ...before, ...changes }));

  const write = useWrite(({ send }: Delivery) => send(report), {
    failure,
    findOut: async ({ findOut }) => findOut?.(),
    subject: ({ title }) => title,
    isFinal: true,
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
    work.isShown = true;
    void work.outcome?.then((outcome) => {
      if (!isShown) return;
      setUnderWay(false);
      setDone(outcome.status === 'done');
      setLateFailure(outcome.failure);
    });
    return () => {
      isShown = false;
      work.isShown = false;
    };
  }, [work]);

  async function start(delivery: Delivery) {
    if (work.outcome) return;
    if (delivery.parts.some((part, index) => part !== sentParts.current[index])) write.reset();
    sentParts.current = delivery.parts;
    work.outcome = write.submit(delivery);
    const outcome = await work.outcome;
    work.outcome = undefined;
    if (outcome.status === 'done') work.forget();
    if (!work.isShown && useAuthStore.getState().user) tellOfArrival(delivery.title, outcome.failure);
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

function tellOfArrival(title: string, failure: WriteFailure | undefined) {
  if (!failure) browserFeedback.alert(`「${title}」已送达审看队列。`);
  else browserFeedback.alert(failure.isInDoubt ? failure.message : `「${title}」上传未成：${failure.message}`);
}
