/*
 * Passes the id in the path to ChatAlias as that of a group.
 */
import { ChatAlias, useTextParams } from '@/features/shell/alias';

export default function GroupsRouteFallback() {
  const { id } = useTextParams();
  return <ChatAlias id={id} kind="group" />;
}
