import { isMessagesNewUiEnabled } from '@/features/chat/new-ui-switch';
import { MessagesNewInbox } from '@/features/inbox/messages-new-inbox';
import { onDemand } from '@/ui/on-demand';

const OlderInbox = onDemand(() => import('@/features/inbox/older-inbox').then((code) => code.OlderInbox));

export default function MessagesRoute() {
  'use no memo'; // The switch is read anew each time.
  return isMessagesNewUiEnabled() ? <MessagesNewInbox /> : <OlderInbox />;
}
