// What a room card shows, taken from the room's entry in a list.

import { listOf } from '@/lib/api/json';
import { getCountryMeta } from '@/lib/countries';
import type { RoomListItem } from '@/shared/wire/room';

const FLAG_OF_LOCATION: Record<string, string> = {
  India: '🇮🇳',
  Malaysia: '🇲🇾',
  Pakistan: '🇵🇰',
  Singapore: '🇸🇬',
  UAE: '🇦🇪',
  USA: '🇺🇸',
  Global: '🌍',
};

export function roomFlag({ country, location }: Pick<RoomListItem, 'country' | 'location'>): string {
  // These locations have their own flags. "Global" could otherwise be mistaken for a country code.
  const place = country || (location && location in FLAG_OF_LOCATION ? null : location);
  return getCountryMeta(place)?.flagEmoji || FLAG_OF_LOCATION[location ?? ''] || '🇮🇳';
}

/** Leaves out the tag "demo" of test rooms. */
export const shownTags = (tags: RoomListItem['tags'], atMost: number): string[] =>
  (Array.isArray(tags) ? tags : ['Party'])
    .filter((tag) => tag.trim().toLowerCase() !== 'demo')
    .slice(0, atMost);

const MAX_FACES = 4;

/** Pictures of the people on the room's seats, as far as the server sends them. */
export const facesOf = ({ seatsArray }: RoomListItem): string[] =>
  listOf(seatsArray)
    .flatMap((seat) => seat?.avatarUrl ?? [])
    .slice(0, MAX_FACES);
