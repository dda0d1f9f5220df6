import './dialogFailure.css';

/** Why the last confirmation came to nothing. */
export function DialogFailure({ text }: { text: string | undefined }) {
  if (!text) return null;
  return (
    <div className="dialog-failure" role="alert">
      {text}
    </div>
  );
}
