import { useEffect, useState } from 'react';
import { useNavigate } from 'react-router';
import type { ApiResponse } from '#core/api/types.ts';
import { useWrite } from '#core/data/useWrite.ts';
import { refreshFeed } from '#records/feed/refreshFeed.ts';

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
  send: (report: ReportStage) => Promise<ApiResponse>;
  /** As `useWrite` asks it. */
  findOut?: () => Promise<ApiResponse | undefined>;
}

export type Submission = ReturnType<typeof useSubmission>;

/** One submission at a time, from the press to the way out: to `nextPath` after a success, or back to the form. */
export function useSubmission(failure: string, nextPath: string) {
  const navigate = useNavigate();
  const [stage, setStage] = useState<Stage>({ progress: 0, label: '' });
  const [isDone, setDone] = useState(false);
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

  const phase = isDone ? 'success' : write.failure ? 'rejected' : write.isPending ? 'sending' : 'idle';
  return { phase, stage, error: write.failure?.message, start: write.submit, backToForm: write.reset } as const;
}
