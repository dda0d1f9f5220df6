export const MEBIBYTE = 1024 * 1024;

/** For the pages of one qualification or approval. They travel as data addresses inside a request's body. */
export const QUALIFICATION_FILE_LIMITS = {
  maxCount: 6,
  imageMaxBytes: 5 * MEBIBYTE,
  pdfMaxBytes: 10 * MEBIBYTE,
  totalMaxBytes: 20 * MEBIBYTE,
} as const;

export const totalBytesOf = (files: readonly File[]): number => files.reduce((sum, { size }) => sum + size, 0);
