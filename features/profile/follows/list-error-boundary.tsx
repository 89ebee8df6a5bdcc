/*
 * Catches errors thrown while its children render and draws a retry block in their place. An error
 * sets the flag, the flag selects the fallback, and pressing Retry clears it and tells the owner
 * to load again.
 */
import { Component, type ReactNode } from 'react';
import { logger } from '@/lib/logger';
import { Icon } from '@/ui/icon';
import { PrimaryButton } from '@/ui/primitives/primary-button';
import { StateBlock } from '@/ui/primitives/state-block';
import { colors } from '@/ui/theme';

interface Props {
  onRetry: () => void;
  children: ReactNode;
}

/** If a list fails to render, the tabs and the search above it still work. */
export class ListErrorBoundary extends Component<Props, { hasFailed: boolean }> {
  state = { hasFailed: false };

  /**
   * React calls this during rendering, so it must have no side effects; logging waits for
   * componentDidCatch.
   */
  static getDerivedStateFromError = () => ({ hasFailed: true });

  componentDidCatch(error: unknown) {
    logger.warn('[FollowersListModal] Caught list error:', error);
  }

  /**
   * An arrow function keeps `this` bound when the button calls it. If the children throw again,
   * the fallback returns.
   */
  retry = () => {
    this.setState({ hasFailed: false });
    this.props.onRetry();
  };

  render() {
    if (!this.state.hasFailed) return this.props.children;
    return (
      <StateBlock
        icon={<Icon name="alert-circle-outline" size={32} color={colors.status.danger} />}
        title="Unable to load list"
      >
        <PrimaryButton label="Retry" onPress={this.retry} />
      </StateBlock>
    );
  }
}
