/*
 * Catches errors thrown while its children render, logs them and shows a failure block with a
 * retry button in their place.
 */
import { Component, type ReactNode } from 'react';
import { logger } from '@/lib/logger';
import { ZefaGoldButton } from '@/ui/gold-button';
import { Icon } from '@/ui/icon';
import { StateBlock } from '@/ui/primitives/state-block';
import { colors } from '@/ui/theme';

/** If the league fails to render, the screen around it still works. */
export class LeagueErrorBoundary extends Component<{ children: ReactNode }, { hasFailed: boolean }> {
  state = { hasFailed: false };

  /**
   * React calls this during rendering, so it only returns the new state; the logging waits for
   * componentDidCatch.
   */
  static getDerivedStateFromError = () => ({ hasFailed: true });

  componentDidCatch(error: unknown) {
    logger.warn('[FamilyLeagueView] Caught league view error:', error);
  }

  render() {
    // Retry clears the flag, which mounts the children afresh with new state. If they throw again,
    // the block simply returns.
    if (!this.state.hasFailed) return this.props.children;
    return (
      <StateBlock
        tone="failed"
        icon={<Icon name="alert-circle" size={32} color={colors.status.danger} />}
        title="Unable to display League"
      >
        <ZefaGoldButton title="Retry" onPress={() => this.setState({ hasFailed: false })} />
      </StateBlock>
    );
  }
}
