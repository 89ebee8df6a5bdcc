/** The level pair that stands beside names in a room. */
export { LevelBadges } from '@/ui/identity/level-badges';
