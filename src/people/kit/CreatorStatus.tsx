/*
 * Shows a loading notice until `error` is set, then an error whose main button leads to the login
 * if `onLogin` is given and retries otherwise; the way home is offered in both cases.
 */
import type { StatusProps } from '#people/profileParts.ts';

export function CreatorStatus({ error, isMissing, onLogin, onRetry, onBack }: StatusProps) {
  return (
    <div className={`creator-status paper-status${error ? '' : ' is-loading'}`} role="status">
      <h1 className="paper-heading">{error ? '人物资料暂时无法加载' : '正在加载人物专题…'}</h1>
      {isMissing && <p>没有找到这位人物，链接可能已经失效。</p>}
      {onLogin && <p>登录后可以查看自己的人物专题。</p>}
      <div>
        {error && (
          <button type="button" className="paper-button is-primary" onClick={onLogin ?? onRetry}>
            {onLogin ? '去登录' : '重新加载'}
          </button>
        )}
        <button type="button" className="paper-button" onClick={onBack}>
          返回首页
        </button>
      </div>
    </div>
  );
}
