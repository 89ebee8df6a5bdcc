/*
 * Hands the match and the stake from the query to the Ludo screen; both are optional, and the
 * stake stays text.
 */
import { useLocalSearchParams } from 'expo-router';
import { LudoScreen } from '@/features/ludo/ludo-screen';

export default function LudoRoute() {
  const { matchId, stake } = useLocalSearchParams<{ matchId?: string; stake?: string }>();
  return <LudoScreen matchId={matchId} stake={stake} />;
}
