// Core services (sign-out, socket events, room teardown) call features that register themselves when their
// module loads. These imports load those modules at the start.
import '@/store/auth.store';
import '@/store/room.store';
import '@/lib/assets/key-store';
import '@/features/chat/chat.store';
import '@/features/cosmetics/inventory.store';
import '@/features/matching/register';
import '@/features/notifications/push';
import '@/features/room-session/open-room';
import '@/features/room-tools/register';
import '@/features/rooms/room-modals.store';
import '@/features/voice/register';
