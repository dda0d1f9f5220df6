/** What the platform has written to the supplier, if anything. */
export const ReviewNote = ({ text }: { text: string }) =>
  text && <p className="workspace-box is-gold">{`审核意见：${text}`}</p>;
