/*
 * Shows each tag once, since the tag itself is the item's key.
 */
import './stayTags.css';

export function StayTags({ tags }: { tags: readonly string[] }) {
  if (tags.length === 0) return null;
  return (
    <ul className="stay-tags">
      {[...new Set(tags)].map((tag) => (
        <li key={tag}>{tag}</li>
      ))}
    </ul>
  );
}
