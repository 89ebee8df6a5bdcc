/** The two level badges beside names in a room. */
export { LevelBadges } from '@/ui/identity/level-badges';
/** Parts of the room's chat, for features that open over the room. */
export { EmojiQuickPicker } from './chat/emoji-quick-picker';
export { withoutBlocked } from './chat/line-kinds';
export { luckyOutcome } from './chat/lucky-outcome';
/** Following rooms, and recognising what their rules forbid. */
export { toggleFollow } from './handlers/follow-room';
export { isModerationRefusal } from './handlers/moderation-messages';
export { reactWithEmoji } from './handlers/react-with-emoji';
/** The look of a room, for features that change or preview it. */
export { RoomBackground, ThemeImage } from './header/room-background';
export { RoomLevelBadge } from './header/room-level-badge';
export { resolveRoomIdentity } from './identity/resolve-room-identity';
/** A person in the gift drawer. */
export { recipientOf } from './screen/derived/people';
export { sayLine } from './screen/sending/say-line';
export { getSeatRowSizes, SUPER_SEAT_INDEX, useSeatLayouts } from './seats/seat-layouts';
