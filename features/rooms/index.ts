/** The level pair that stands beside names in a room. */
export { LevelBadges } from '@/ui/identity/level-badges';
/** How a room is dressed, for whoever changes it or tells of it. */
export { RoomBackground, ThemeImage } from './header/room-background';
export { RoomLevelBadge } from './header/room-level-badge';
