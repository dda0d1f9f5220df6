/*
 * Offers rooms as a column of buttons, one of them pressed. It keeps no state: the owner holds
 * `chosenId`, hears of a press through `onChoose`, and words each button through `describe`.
 */
import { DetailPhoto } from '#catalogue/detailKit/DetailPhoto.tsx';
import type { RoomEntry } from '#catalogue/stays/habitat/roomEntries.ts';
import './roomButtons.css';

interface RoomButtonsProps {
  rooms: readonly RoomEntry[];
  chosenId: string | undefined;
  onChoose: (id: string) => void;
  /** The word beside a room's name, and the lines under it. */
  describe: (room: RoomEntry, isChosen: boolean) => { tag: string; lines: string[] };
}

export function RoomButtons({ rooms, chosenId, onChoose, describe }: RoomButtonsProps) {
  return (
    <div className="room-buttons">
      {rooms.map((room) => {
        // An undefined `chosenId` leaves every room unpressed.
        const isChosen = room.id === chosenId;
        // Runs for each room on every render, so it should be free of side effects. It may return
        // empty lines; they are dropped before the join.
        const { tag, lines } = describe(room, isChosen);
        return (
          <button
            key={room.id}
            type="button"
            className="paper-choice"
            aria-pressed={isChosen}
            onClick={() => onChoose(room.id)}
          >
            <DetailPhoto src={room.coverImage} />
            <strong>{room.name}</strong>
            <em>{tag}</em>
            <small>{lines.filter(Boolean).join('\n')}</small>
          </button>
        );
      })}
    </div>
  );
}
