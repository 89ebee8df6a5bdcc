import { Component, type ErrorInfo, type ReactNode } from 'react';
import { reportClientError } from '@/lib/client-errors';

interface Props {
  /** For the log and the report. */
  name: string;
  /** After the report: the owner may close what has failed. */
  onError?: (error: Error) => void;
  children: ReactNode;
}

/** A part of a room that crashes disappears, and the room goes on. */
export class SafeComponentErrorBoundary extends Component<Props, { hasError: boolean; error: Error | null }> {
  override state = { hasError: false, error: null };

  static getDerivedStateFromError = (error: Error) => ({ hasError: true, error });

  override componentDidCatch(error: Error, { componentStack }: ErrorInfo): void {
    const { name, onError } = this.props;
    console.warn(`[SafeComponentErrorBoundary:${name}] Caught render crash:`, error?.message);
    reportClientError(error, `boundary:${name}`, componentStack ?? '');
    onError?.(error);
  }

  override render(): ReactNode {
    return this.state.hasError ? null : this.props.children;
  }
}
