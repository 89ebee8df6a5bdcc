/** The level pair that stands beside names in a room. */
export { LevelBadges } from '@/ui/identity/level-badges';
/** The room's chat, for screens that lie over it. */
export { EmojiQuickPicker } from './chat/emoji-quick-picker';
export { withoutBlocked } from './chat/line-kinds';
export { luckyOutcome } from './chat/lucky-outcome';
/** How rooms seat, name and judge people. */
export { toggleFollow } from './handlers/follow-room';
export { isModerationRefusal } from './handlers/moderation-messages';
/** How a room is dressed, for whoever changes it or tells of it. */
export { RoomBackground, ThemeImage } from './header/room-background';
export { RoomLevelBadge } from './header/room-level-badge';
export { resolveRoomIdentity } from './identity/resolve-room-identity';
export { sayLine } from './screen/sending/say-line';
export { getSeatRowSizes, SUPER_SEAT_INDEX, useSeatLayouts } from './seats/seat-layouts';
