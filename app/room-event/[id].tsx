/*
 * Passes the id in the path to the room event screen as its eventId.
 */
import { useLocalSearchParams } from 'expo-router';
import { RoomEventScreen } from '@/features/room-events/room-event-screen';

export default function RoomEventRoute() {
  const { id } = useLocalSearchParams<{ id: string }>();
  return <RoomEventScreen eventId={id} />;
}
