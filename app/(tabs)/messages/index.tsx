import { isMessagesNewUiEnabled } from '@/features/chat/new-ui-switch';
import { MessagesNewInbox } from '@/features/inbox/messages-new-inbox';
import { onDemand } from '@/ui/on-demand';

const OlderInbox = onDemand(() => import('@/features/inbox/older-inbox').then((code) => code.OlderInbox));

export default function MessagesRoute() {
  'use no memo'; // The setting can change, so it is read on every render.
  return isMessagesNewUiEnabled() ? <MessagesNewInbox /> : <OlderInbox />;
}
