import type { RocketTier } from '@/shared/wire/room-activity';
import type { IconName } from '@/ui/icon';

export interface RoomPerk {
  /** An emoji where there is no icon. */
  icon: IconName | '📌';
  /** On its card, on the strip, and over its preview. */
  short: string;
  title: string;
  description: string;
}

/** What a launch gives the room; the greatest of its perks. */
export function perkOf({ perks = {} }: RocketTier): RoomPerk {
  if (perks.globalTakeover)
    return {
      icon: 'sparkles',
      short: 'App takeover',
      title: 'Global App Takeover',
      description: 'Full global app takeover and permanent host theme!',
    };
  if (perks.pagePinMinutes)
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
