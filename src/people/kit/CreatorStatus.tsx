interface CreatorStatusProps {
  error: boolean;
  /** The server knows no such person. */
  isMissing: boolean;
  onRetry: () => void;
  onBack: () => void;
}

export function CreatorStatus({ error, isMissing, onRetry, onBack }: CreatorStatusProps) {
  return (
    <div className={`creator-status${error ? '' : ' is-loading'}`} role="status">
      <h1>{error ? '人物资料暂时无法加载' : '正在加载人物专题…'}</h1>
      {isMissing && <p>没有找到这位人物，链接可能已经失效。</p>}
      <div>
        {error && (
          <button type="button" className="is-primary" onClick={onRetry}>
            重新加载
          </button>
        )}
        <button type="button" onClick={onBack}>
          返回首页
        </button>
      </div>
    </div>
  );
}
