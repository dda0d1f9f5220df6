/*
 * Catches errors thrown while the console screens below it render and shows a panel with a reload
 * button and fixed exits in their place.
 */
import { Component, type ReactNode } from 'react';
import './hqConsoleError.css';

/**
 * The path is also the React key, so two entries can't share one. A path placed after `next=`
 * would need percent-encoding if it held `&` or `#`, which would otherwise end the value early.
 */
const WAYS_OUT = [
  ['前往总部商务中台', '/login?next=/web/platform/commerce'],
  ['前往总部审批中台', '/login?next=/admin/dashboard'],
  ['返回首页', '/guest/feed'],
] as const;

/** A headquarters console that fails shows ways out; only a fresh page clears the failure. */
export class HqConsoleErrorBoundary extends Component<{ children: ReactNode }, { hasFailed: boolean }> {
  override state = { hasFailed: false };

  /**
   * React merges the returned object into the state and renders again. Errors in event handlers or
   * promises don't come through here.
   */
  static getDerivedStateFromError() {
    return { hasFailed: true };
  }

  override render() {
    if (!this.state.hasFailed) return this.props.children;
    return (
      <div className="hq-console-error">
        <section role="alert">
          <small>HQ CONSOLE</small>
          <h1>总部工作台刚刚没有正常展开</h1>
          <p>
            当前页面已经阻止白屏继续扩散。先刷新一次拿最新前端资源；如果仍然异常，请重新进入总部商务中台或审批中台，不再回普通“我的”兜圈。
          </p>
          <button type="button" onClick={() => window.location.reload()}>
            刷新页面
          </button>
          {WAYS_OUT.map(([label, path]) => (
            <button type="button" key={path} onClick={() => window.location.assign(path)}>
              {label}
            </button>
          ))}
        </section>
      </div>
    );
  }
}
