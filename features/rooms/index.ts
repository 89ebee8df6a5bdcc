/** The level pair that stands beside names in a room. */
export { LevelBadges } from '@/ui/identity/level-badges';
/** The room's chat, for screens that lie over it. */
export { EmojiQuickPicker } from './chat/emoji-quick-picker';
export { withoutBlocked } from './chat/line-kinds';
/** How a room is dressed, for whoever changes it or tells of it. */
export { RoomBackground, ThemeImage } from './header/room-background';
export { RoomLevelBadge } from './header/room-level-badge';
export { sayLine } from './screen/sending/say-line';
