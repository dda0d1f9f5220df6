/** The six parts of a day, and the words by which a time label names each. */
const TIME_SLOTS = {
  early: { label: '早', words: /^早$/ },
  morning: { label: '上午', words: /晨光|上午|晨间/ },
  noon: { label: '中午', words: /中午|午间/ },
  afternoon: { label: '下午', words: /下午|午后/ },
  dusk: { label: '傍晚', words: /傍晚|暮色/ },
  night: { label: '夜章', words: /夜章|星夜/ },
};

export type SlotKey = keyof typeof TIME_SLOTS;

const SLOT_KEYS = Object.keys(TIME_SLOTS) as SlotKey[];

/** Null for a label that names no part of the day. */
export function resolveSlotKey(label: string): SlotKey | null {
  const text = label.trim().toLowerCase();
  return SLOT_KEYS.find((key) => key === text || TIME_SLOTS[key].words.test(text)) ?? null;
}

export const slotLabel = (key: SlotKey | null, fallback: string) => (key ? TIME_SLOTS[key].label : fallback);
