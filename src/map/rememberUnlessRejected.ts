/** One promise serves every caller for the rest of the run; after a rejection the next caller starts anew. */
export function rememberUnlessRejected<Arguments extends unknown[], Result>(
  load: (...args: Arguments) => Promise<Result>,
): (...args: Arguments) => Promise<Result> {
  let remembered: Promise<Result> | null = null;
  return (...args) => {
    remembered ??= load(...args).catch((error: unknown) => {
      remembered = null;
      throw error;
    });
    return remembered;
  };
}
