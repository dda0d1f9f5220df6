/** A failure whose message is written for people. That of any other error is program text, and never shown. */
export class WordedError extends Error {}
