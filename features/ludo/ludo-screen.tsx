import { Redirect } from 'expo-router';
import { closeTableScreen } from '@/features/table-games/table-deeds';
import { useWallet } from '@/hooks/use-wallet';
import { useScreenOn } from '@/lib/platform/screen-on';
import { useAuthStore } from '@/store/auth.store';
import { LudoGameModal } from './ludo-game-modal';

interface LudoScreenProps {
  matchId?: string;
  /** The initial stake, as text from a link. */
  stake?: string;
}

const STAKES = [0, 10, 100, 1_000, 10_000];
const USUAL_STAKE = 100;

const leave = () => closeTableScreen('ludo');

/** Links may contain anything, so the default stake replaces a text that is not a number. */
const stakeOf = (text = ''): number => (/^\d{1,9}$/.test(text) ? Number(text) : USUAL_STAKE);

/** Ludo outside of a room. */
export function LudoScreen({ matchId, stake }: LudoScreenProps) {
  const userId = useAuthStore((s) => s.userId);
  const { goldCoins } = useWallet();
  // The others' turns can take longer than the screen stays on. Rooms do the same for the games inside them.
  useScreenOn();
  if (!userId) return <Redirect href="/login" />;
  return (
    <LudoGameModal
      visible
      roomId=""
      initialMatchId={matchId ?? null}
      betOptions={STAKES}
      defaultBet={stakeOf(stake)}
      walletCoins={goldCoins}
      onClose={leave}
    />
  );
}
