/*
 * Passes the id to ChatAlias; any kind except "group" counts as a direct chat.
 */
import { ChatAlias, useTextParams } from '@/features/shell/alias';

export default function MessageRouteFallback() {
  const { id, kind } = useTextParams();
  return <ChatAlias id={id} kind={kind === 'group' ? 'group' : 'dm'} />;
}
