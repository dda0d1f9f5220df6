/** A value that a screen may not have; texts put a word of their own in its place. */
export type MaybeText = string | null | undefined;
