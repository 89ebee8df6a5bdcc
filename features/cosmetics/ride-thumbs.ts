// Pictures of three rides that ship with the application and need no download.
import { byKey } from '@/shared/key-table';

const PICTURES: Record<string, number | undefined> = {
  starter: require('@/assets/rides/starter_ride.webp'),
  gold_patron: require('@/assets/rides/gold_patron_ride.webp'),
  sovereign: require('@/assets/rides/sovereign_ride.webp'),
};

const NAMES = byKey({
  starter: 'starter_ride ride_starter ride_tavrio_rickshaw rides/animations/ride_tavrio_rickshaw',
  gold_patron: 'gold_patron_ride ride_gold_patron ride_flying_carpet rides/animations/ride_flying_carpet',
  sovereign: 'sovereign_ride ride_sovereign ride_white_tiger rides/animations/ride_white_tiger',
});

export const getBundledRideThumb = (key?: string | null): number | null =>
  PICTURES[NAMES[key ?? ''] ?? ''] ?? null;
