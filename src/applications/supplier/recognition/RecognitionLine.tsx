/*
 * Shows the state of a recognition as an icon and an announced message, with a progress bar only
 * while it runs, at zero until a value is known.
 */
import { CircleCheck, LoaderCircle } from 'lucide-react';
import type { RecognitionStatus } from './useRecognition.ts';
import './recognitionLine.css';

export function RecognitionLine({ status, message, progress }: RecognitionStatus) {
  const Icon = status === 'RUNNING' ? LoaderCircle : CircleCheck;
  return (
    <div className={`recognition is-${status.toLowerCase()}`}>
      <Icon size={17} aria-hidden />
      <p role="status">{message}</p>
      {status === 'RUNNING' && <progress aria-label="识别进度" value={progress ?? 0} />}
    </div>
  );
}
