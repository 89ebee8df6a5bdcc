import { Component, type ErrorInfo, type ReactNode } from 'react';
import { reportClientError } from '@/lib/client-errors';

interface Props {
  /** Names the component in the log and in the error report. */
  name: string;
  /** Called after reporting the error, so that the owner can close the failed part. */
  onError?: (error: Error) => void;
  children: ReactNode;
}

/** Hides a part of a room that has crashed, so that the rest keeps working. */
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
