import { Component, type ReactNode } from 'react';

interface Props {
  /** Reported if the error has no message. */
  crashText: string;
  onError?: (error: unknown) => void;
  children: ReactNode;
}

const RENDER_CRASH = -99;

/** If a player crashes, only its effect disappears, and the room keeps running. */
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
