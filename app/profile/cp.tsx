/*
 * Leads to the profile tab with its "cp" tab named in the query.
 */
import { Alias } from '@/features/shell/alias';

export default function ProfileCpRouteFallback() {
  return <Alias to="/(tabs)/profile?tab=cp" />;
}
