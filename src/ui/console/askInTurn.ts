/** Several questions in a row, each of which may end the action by answering null. */
export function askInTurn<Questions extends Record<string, () => unknown>>(questions: Questions) {
  const answers: Record<string, unknown> = {};
  for (const [name, ask] of Object.entries(questions)) {
    answers[name] = ask();
    if (answers[name] === null) return null;
  }
  return answers as { [Name in keyof Questions]: NonNullable<ReturnType<Questions[Name]>> };
}
