/*
 * Searches the site's content as the author types and lets hits be added to or removed from the
 * story's references. The typed text lives here, while the chosen list belongs to the caller and
 * changes only through `onChoose` and `onRemove`. A query passes through the pause in
 * `searchAfterPause` before it reaches the server.
 */
import { X } from 'lucide-react';
import { useState } from 'react';
import { useServerData } from '#core/data/useServerData.ts';
import { searchReferences } from './storyApi.ts';
import { type DraftReference, referenceKey } from './storyDraft.ts';

/**
 * Compared with the trimmed text, so a single letter between spaces starts no search.
 */
const SHORTEST_QUERY = 2;
const TYPING_PAUSE_MS = 260;

/**
 * The wait is part of the loader, so a query whose signal is aborted within the 260 ms ends with
 * an empty list and sends no request. The timer itself is not cancelled; the signal is checked
 * once it has run out.
 */
async function searchAfterPause(query: string, signal: AbortSignal) {
  await new Promise((resolve) => setTimeout(resolve, TYPING_PAUSE_MS));
  return signal.aborted ? [] : searchReferences(query, signal);
}

interface ReferencePickerProps {
  chosen: readonly DraftReference[];
  onChoose: (reference: DraftReference) => void;
  onRemove: (reference: DraftReference) => void;
}

export function ReferencePicker({ chosen, onChoose, onRemove }: ReferencePickerProps) {
  const [typed, setTyped] = useState('');
  const query = typed.trim();
  const enabled = query.length >= SHORTEST_QUERY;
  const found = useServerData([query], (signal) => searchAfterPause(query, signal), { enabled });

  function choose(reference: DraftReference) {
    onChoose(reference);
    // Clearing the text makes the query shorter than `SHORTEST_QUERY`, which switches the search
    // off.
    setTyped('');
  }

  return (
    <section className="publish-row publish-references">
      <label className="paper-field">
        <span className="publish-label">站内引用</span>
        <input
          type="search"
          value={typed}
          placeholder="搜索人物、视频或图文"
          onChange={(event) => setTyped(event.target.value)}
        />
      </label>
      {enabled && found.status === 'loading' && (
        <p className="publish-hint" role="status">
          正在搜索...
        </p>
      )}
      {found.data?.map((reference) => (
        <button key={referenceKey(reference)} type="button" className="paper-choice" onClick={() => choose(reference)}>
          {reference.displayText}
          <small>内容出处 · {reference.subtitle || reference.targetType}</small>
        </button>
      ))}
      {chosen.length === 0 ? (
        <p className="publish-hint">选择引用后会自动把 @对象名 写入正文，发布后前台隐藏 @ 并保留可点击出处。</p>
      ) : (
        <ul>
          {chosen.map((reference) => (
            <li key={referenceKey(reference)}>
              {reference.displayText}
              <button
                type="button"
                className="paper-icon-button"
                aria-label={`移除 ${reference.displayText}`}
                onClick={() => onRemove(reference)}
              >
                <X size={15} aria-hidden="true" />
              </button>
            </li>
          ))}
        </ul>
      )}
    </section>
  );
}
