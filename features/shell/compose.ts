// Features that core services must reach (sign-out, socket events, room teardown) register themselves when they load.
// Modules load when they are first used, so each that registers something is named here.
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
