/*
 * Derives from an account's roles how large and how long its film may be, and words the refusal
 * when a film exceeds that.
 */
import { holdsCreatorRole } from '#account/publish/submitter.ts';

export interface UploadLimits {
  isCreator: boolean;
  maxBytes: number;
  maxDurationSec: number;
  chunkSizeBytes: number;
}

const MB = 1024 ** 2;
/**
 * The probe's chunk count, the slices and the session request all use this one value; they must
 * agree, or chunks would be missing or left over.
 */
export const CHUNK_SIZE_BYTES = 16 * MB;

export function getUploadLimits(user: { roles?: readonly string[] } | null | undefined): UploadLimits {
  const isCreator = holdsCreatorRole(user?.roles ?? []);
  return {
    isCreator,
    maxBytes: (isCreator ? 6144 : 2048) * MB,
    maxDurationSec: isCreator ? 1800 : 900,
    chunkSizeBytes: CHUNK_SIZE_BYTES,
  };
}

/**
 * Anything not finite or not positive gives "0MB". From 10 MB up it rounds to whole megabytes,
 * below that to one decimal.
 */
export function formatUploadSize(bytes: number | null | undefined): string {
  const megabytes = Number(bytes) / MB;
  if (!Number.isFinite(megabytes) || megabytes <= 0) return '0MB';
  return `${Number(megabytes.toFixed(megabytes >= 10 ? 0 : 1))}MB`;
}

/** Why a film is too much for this account; "" when it isn't. */
export function limitFinding(limits: UploadLimits, sizeBytes: number, durationSec: number): string {
  if (sizeBytes > limits.maxBytes) return `这段影像体积偏大，当前账号单条上限为 ${formatUploadSize(limits.maxBytes)}。`;
  // Written so that a NaN duration fails the test and is refused.
  if (durationSec <= limits.maxDurationSec) return '';
  return `这段影像时长偏长，当前账号单条上限为 ${Math.round(limits.maxDurationSec / 60)} 分钟。`;
}
