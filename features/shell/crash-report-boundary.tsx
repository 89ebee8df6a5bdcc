/*
 * Keeps a rendering error of the children in its state, reports it, and renders the fallback in
 * their place until the state is cleared.
 */
import { Component, type ErrorInfo, type ReactNode } from 'react';
import { reportClientError } from '@/lib/client-errors';

interface Props {
  fallback: (error: Error, reset: () => void) => ReactNode;
  children: ReactNode;
}

interface State {
  error: Error | null;
}

/** Catches rendering errors of its children and shows `fallback` until it is reset. */
export class CrashReportBoundary extends Component<Props, State> {
  override state: State = { error: null };

  static getDerivedStateFromError(error: Error): State {
    return { error };
  }

  override componentDidCatch(error: Error, info: ErrorInfo) {
    console.error('[CrashReportBoundary] Caught render error:', error, info.componentStack);
    reportClientError(error, 'react-boundary', info.componentStack ?? '');
  }

  /**
   * An arrow function, as the fallback gets it without its object. If the cause persists, the
   * children throw again and the fallback returns.
   */
  reset = () => this.setState({ error: null });

  override render() {
    const { error } = this.state;
    return error ? this.props.fallback(error, this.reset) : this.props.children;
  }
}
