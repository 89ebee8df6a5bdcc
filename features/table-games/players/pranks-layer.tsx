import { CompactPrankPicker } from '@/features/pranks/compact-prank-picker';
import { PrankEmoteOverlay } from '@/features/pranks/prank-emote-overlay';
import type { usePranks } from './use-pranks';

/** Shows the picker for pranks and the flying prank above the table. */
export const PranksLayer = ({
  pranks,
  canThrow,
  flightOnly,
}: {
  pranks: Omit<ReturnType<typeof usePranks>, 'root' | 'cardRefs' | 'aim'>;
  /** Whether the match is running. Otherwise, the picker is hidden. */
  canThrow: boolean;
  /** Hides the burst at the end, for crowded tables. */
  flightOnly?: boolean;
}) => (
  <>
    {canThrow && pranks.target && (
      <CompactPrankPicker
        targetName={pranks.target.displayName || pranks.target.username || 'Player'}
        onSelectPrank={pranks.throwPrank}
        onClose={pranks.dropTarget}
      />
    )}
    <PrankEmoteOverlay
      activePrank={pranks.activePrank}
      onFinished={pranks.endPrank}
      flightOnly={flightOnly}
    />
  </>
);
