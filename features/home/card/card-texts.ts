// What a room card writes, read off a room as the lists carry it.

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
  // "Global" is no country, though it could be the code of one.
  const place = country || (location && location in FLAG_OF_LOCATION ? null : location);
  return getCountryMeta(place)?.flagEmoji || FLAG_OF_LOCATION[location ?? ''] || '🇮🇳';
}

/** Rooms made for trials carry "demo", which says nothing to guests. */
export const shownTags = (tags: RoomListItem['tags'], atMost: number): string[] =>
  (Array.isArray(tags) ? tags : ['Party'])
    .filter((tag) => tag.trim().toLowerCase() !== 'demo')
    .slice(0, atMost);

/** Faces on a card: as many as can be told apart. */
const FACES = 4;

/** Pictures of those who sit in the room, as far as the server sends them. */
export const facesOf = ({ seatsArray }: RoomListItem): string[] =>
  listOf(seatsArray)
    .flatMap((seat) => seat?.avatarUrl ?? [])
    .slice(0, FACES);
