/*
 * Catches errors thrown while the screens below render and shows a notice with two ways out. The
 * function part reads the router through hooks, which a class can't use, and hands the path and a
 * way home to Boundary. An error is tied to the path it happened on and dropped when that changes.
 * A ScreenUnavailable is handled within the client, any other error by loading a page anew.
 */
import { Component, type ReactNode } from 'react';
import { useLocation, useNavigate } from 'react-router';
import { ScreenUnavailable } from '#core/lazyScreen.tsx';
import { resolveHomePath } from '#platform/surface.ts';
import './screenError.css';

/** Keeps a screen that fails from taking the whole client with it; the next address starts afresh. */
export function ScreenErrorBoundary({ children }: { children: ReactNode }) {
  const { pathname } = useLocation();
  const navigate = useNavigate();
  return (
    <Boundary path={pathname} onLeave={() => navigate(resolveHomePath())}>
      {children}
    </Boundary>
  );
}

interface BoundaryState {
  error: unknown;
  failedPath: string | null;
}

interface BoundaryProps {
  path: string;
  onLeave: () => void;
  children: ReactNode;
}

class Boundary extends Component<BoundaryProps, BoundaryState> {
  override state: BoundaryState = { error: null, failedPath: null };

  static getDerivedStateFromError(error: unknown): Partial<BoundaryState> {
    return { error };
  }

  /**
   * React runs this before each render. An error on /a first gets failedPath /a; while the path
   * stays, nothing changes; at /b both fields are cleared and the children render again.
   */
  static getDerivedStateFromProps({ path }: BoundaryProps, state: BoundaryState): Partial<BoundaryState> | null {
    if (state.error === null) return null;
    if (state.failedPath === null) return { failedPath: path };
    return state.failedPath === path ? null : { error: null, failedPath: null };
  }

  override componentDidCatch(error: unknown) {
    // Runs as soon as the error is caught, without a press; when the site already serves another
    // build, this is what reloads the page.
    if (error instanceof ScreenUnavailable) error.startAfresh();
  }

  // Without network a reload, or a fresh page, would be the browser's own error page.
  loadAgain = () => {
    const { error } = this.state;
    if (!(error instanceof ScreenUnavailable)) return window.location.reload();
    error.startAfresh(true);
    // Renders the children again, so the screen's file is fetched anew while the page stays.
    this.setState({ error: null, failedPath: null });
  };

  goHome = () => {
    if (!(this.state.error instanceof ScreenUnavailable)) return window.location.assign(resolveHomePath());
    // Cleared by hand because home may be the very path that failed; then the path wouldn't change
    // and the notice would stay.
    this.setState({ error: null, failedPath: null });
    this.props.onLeave();
  };

  override render() {
    const { error } = this.state;
    if (error === null) return this.props.children;
    return (
      <section className="screen-error" role="alert">
        <h1>{error instanceof ScreenUnavailable ? '页面没有加载完整' : '页面暂时没能打开'}</h1>
        <p>
          {error instanceof ScreenUnavailable
            ? '请检查网络，然后重新加载。'
            : '重新加载通常就能恢复，您填写过的账号信息不受影响。'}
        </p>
        <button type="button" className="is-primary" onClick={this.loadAgain}>
          重新加载
        </button>
        <button type="button" onClick={this.goHome}>
          返回首页
        </button>
      </section>
    );
  }
}
