/*
 * Renders originals as buttons that open a protected document on request, singly or as a row. Each
 * link keeps its own pending and failure state, so one that fails doesn't affect its neighbours.
 */
import type { ReactNode } from 'react';
import { useWrite } from '#core/data/useWrite.ts';
import { openProtectedArtifact } from './openProtectedArtifact.ts';
import './protectedArtifactLink.css';

export function ProtectedArtifactLink({ url, children }: { url: string; children: ReactNode }) {
  // The failure is shown beside the button, next to the document it concerns.
  const { submit, isPending, failure } = useWrite(openProtectedArtifact, {
    failure: '暂时无法查看原件',
    isSilent: true,
  });
  return (
    <span className="protected-artifact-link">
      <button type="button" disabled={isPending} onClick={() => submit(url)}>
        {isPending ? '正在打开…' : children}
      </button>
      {failure && <small role="alert">{failure.message}</small>}
    </span>
  );
}

interface DocumentLinksProps {
  documentUrls?: readonly string[];
  labelOf?: (index: number) => string;
}

/**
 * A missing list is treated like an empty one and reads as an online declaration without files.
 */
export function DocumentLinks({ documentUrls = [], labelOf = (index) => `查看原件 ${index + 1}` }: DocumentLinksProps) {
  return (
    <span className="document-links">
      {documentUrls.length === 0 && '在线声明，无文件'}
      {documentUrls.map((url, index) => (
        <ProtectedArtifactLink key={index} url={url}>
          {labelOf(index)}
        </ProtectedArtifactLink>
      ))}
    </span>
  );
}
