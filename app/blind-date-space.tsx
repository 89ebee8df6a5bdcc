/*
 * Passes the id from the address to the blind date screen, as empty text if absent.
 */
import { useLocalSearchParams } from 'expo-router';
import { BlindDateSpaceScreen } from '@/features/blind-date/blind-date-space-screen';

export default function BlindDateSpaceRoute() {
  const { id } = useLocalSearchParams<{ id?: string }>();
  return <BlindDateSpaceScreen id={id ?? ''} />;
}
