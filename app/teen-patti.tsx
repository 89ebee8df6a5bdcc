/*
 * Hands the room and the match from the query to the Teen Patti screen; either may be absent and
 * is then undefined.
 */
import { useLocalSearchParams } from 'expo-router';
import { TeenPattiScreen } from '@/features/teen-patti/teen-patti-screen';

export default function TeenPattiRoute() {
  const { roomId, matchId } = useLocalSearchParams<{ roomId?: string; matchId?: string }>();
  return <TeenPattiScreen roomId={roomId} matchId={matchId} />;
}
