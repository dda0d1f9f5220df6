/** One promise serves every caller for the rest of the run; after a rejection, or half an answer, the next caller starts anew. */
export function rememberUnlessRejected<Arguments extends unknown[], Result>(
  load: (...args: Arguments) => Promise<Result>,
  isWhole: (result: Result) => boolean = () => true,
): (...args: Arguments) => Promise<Result> {
  let remembered: Promise<Result> | null = null;
  return (...args) => {
    remembered ??= load(...args).then(
      (result) => {
        if (!isWhole(result)) remembered = null;
        return result;
      },
      (error: unknown) => {
        remembered = null;
        throw error;
      },
    );
    return remembered;
  };
}
