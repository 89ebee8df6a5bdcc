import type { RocketTier } from '@/shared/wire/room-activity';
import type { IconName } from '@/ui/icon';

export interface RoomPerk {
  /** An emoji, if the icon font has no suitable icon. */
  icon: IconName | '📌';
  /** Short name, for cards and previews. */
  short: string;
  title: string;
  description: string;
}

/** The perk that is shown among a tier's rewards. The room may get others as well when the rocket launches. */
export function perkOf({ perks }: RocketTier): RoomPerk {
  if (perks?.globalTakeover)
    return {
      icon: 'sparkles',
      short: 'App takeover',
      title: 'Global App Takeover',
      description: 'Full global app takeover and permanent host theme!',
    };
  if (perks?.pagePinMinutes)
    return {
      icon: '📌',
      short: 'Page pin',
      title: 'Discover Page Pin',
      description: `This room is pinned at the top of the Discover feed for ${perks.pagePinMinutes} minutes!`,
    };
  return {
    icon: 'megaphone',
    short: 'Room marquee',
    title: 'Global Room Marquee',
    description:
      'When this rocket launches, a celebratory broadcast marquee is sent across all active voice rooms!',
  };
}
