import { Component, type ReactNode } from 'react';

interface Props {
  /** Reported when the failure has no words of its own. */
  crashText: string;
  onError?: (error: unknown) => void;
  children: ReactNode;
}

const RENDER_CRASH = -99;

/** A player that crashes ends its effect, not the room. */
export class PlayerErrorBoundary extends Component<Props, { hasFailed: boolean }> {
  state = { hasFailed: false };

  static getDerivedStateFromError = () => ({ hasFailed: true });

  componentDidCatch(error: unknown) {
    const message = (error instanceof Error && error.message) || this.props.crashText;
    this.props.onError?.({ code: RENDER_CRASH, message });
  }

  render() {
    return this.state.hasFailed ? null : this.props.children;
  }
}
