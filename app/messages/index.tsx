/*
 * Leads from /messages to the inbox in the messages tab.
 */
import { Alias } from '@/features/shell/alias';

export default function MessagesIndexFallback() {
  return <Alias to="/(tabs)/messages" />;
}
