/**
 * Lists the room actions with their button texts and builds the request body for each;
 * `RoomAction` is derived from the list, so a new entry also needs a body in `roomRequest`.
 */
export const ROOM_ACTIONS = [
  { action: 'open-window', label: '开放窗口', busyLabel: '开放中...' },
  { action: 'lock-window', label: '锁今夜', busyLabel: '锁定中...' },
  { action: 'check-in', label: '办理入住', busyLabel: '办理中...' },
  { action: 'check-out', label: '办理退房', busyLabel: '办理中...' },
] as const;

export type RoomAction = (typeof ROOM_ACTIONS)[number]['action'];

/** As typed: it is for the server to say what it allows. */
export type RoomInputs = {
  startDate: string;
  days: string;
  nights: string;
};

export function roomRequest(
  action: RoomAction,
  { startDate, days, nights }: RoomInputs,
  price: string | number | null,
) {
  // Builds all four bodies and picks one by action. Locking ignores the typed days and sends 1;
  // checking out sends the start date as `checkoutDate`.
  return {
    'open-window': { startDate, days, price },
    'lock-window': { startDate, days: 1 },
    'check-in': { startDate, nights },
    'check-out': { checkoutDate: startDate },
  }[action];
}
