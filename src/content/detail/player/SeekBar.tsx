import './seekBar.css';

interface SeekBarProps {
  position: number;
  /** 0 until it is known. */
  duration: number;
  /** The position as it is read out. */
  clock?: string;
  onSeek: (seconds: number) => void;
}

/** Where a film is, and the way to another place in it. */
export function SeekBar({ position, duration, clock, onSeek }: SeekBarProps) {
  const end = duration || 1;
  return (
    <input
      type="range"
      className="seek-bar"
      aria-label="视频播放进度"
      aria-valuetext={clock}
      min={0}
      max={end}
      step={0.1}
      value={position}
      disabled={duration === 0}
      style={{ '--played': position / end }}
      onChange={(event) => onSeek(event.target.valueAsNumber)}
    />
  );
}
