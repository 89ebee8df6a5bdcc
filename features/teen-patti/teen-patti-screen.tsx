import { Redirect } from 'expo-router';
import { closeTableScreen } from '@/features/table-games/table-deeds';
import { useWallet } from '@/hooks/use-wallet';
import { useScreenOn } from '@/lib/platform/screen-on';
import { useAuthStore } from '@/store/auth.store';
import { TeenPattiGameModal } from './teen-patti-game-modal';

interface TeenPattiScreenProps {
  roomId?: string;
  matchId?: string;
}

const leave = () => closeTableScreen('teen-patti');

/** Teen Patti on a screen of its own, outside voice rooms. */
export function TeenPattiScreen({ roomId = '', matchId }: TeenPattiScreenProps) {
  const userId = useAuthStore((s) => s.userId);
  const { goldCoins } = useWallet();
  // The others' turns can take longer than the screen stays on. Rooms do the same for the games inside them.
  useScreenOn();
  if (!userId) return <Redirect href="/login" />;
  return (
    <TeenPattiGameModal
      visible
      roomId={roomId}
      initialMatchId={matchId ?? null}
      walletCoins={goldCoins}
      onClose={leave}
    />
  );
}
