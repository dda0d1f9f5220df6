/** Only a count above one takes the plural: "0 night", "1 night", "2 nights". */
export const counted = (count: number, noun: string) => `${count} ${noun}${count > 1 ? 's' : ''}`;
