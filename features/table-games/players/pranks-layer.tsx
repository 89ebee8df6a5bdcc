import { CompactPrankPicker } from '@/features/pranks/compact-prank-picker';
import { PrankEmoteOverlay } from '@/features/pranks/prank-emote-overlay';
import type { usePranks } from './use-pranks';

/** Over the table: the choice of a prank for somebody, and the one that flies. */
export const PranksLayer = ({
  pranks,
  flightOnly,
}: {
  pranks: Omit<ReturnType<typeof usePranks>, 'root' | 'cardRefs' | 'aim'>;
  /** Without the burst, for tables that are full already. */
  flightOnly?: boolean;
}) => (
  <>
    {pranks.target && (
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
