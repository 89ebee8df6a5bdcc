// Regions, tags and the sorting of rooms, for all screens that list rooms.
import type { RoomListItem } from '@/shared/wire/room';

/** The region that is selected if the server suggests none. */
export const EXPLORE_DEFAULT_TAB_CONFIG = 'ALL';

/** The choice of regions if the server sends none. */
export const EXPLORE_REGION_TABS = [
  { code: 'ALL', label: 'All', flag: '🌐' },
  { code: 'IN', label: 'India', flag: '🇮🇳' },
  { code: 'PK', label: 'Pakistan', flag: '🇵🇰' },
  { code: 'BD', label: 'Bangladesh', flag: '🇧🇩' },
  { code: 'AE', label: 'UAE', flag: '🇦🇪' },
  { code: 'SA', label: 'Saudi Arabia', flag: '🇸🇦' },
  { code: 'US', label: 'USA', flag: '🇺🇸' },
  { code: 'GB', label: 'UK', flag: '🇬🇧' },
  { code: 'CA', label: 'Canada', flag: '🇨🇦' },
  { code: 'MY', label: 'Malaysia', flag: '🇲🇾' },
  { code: 'SG', label: 'Singapore', flag: '🇸🇬' },
  { code: 'NP', label: 'Nepal', flag: '🇳🇵' },
  { code: 'LK', label: 'Sri Lanka', flag: '🇱🇰' },
  { code: 'ID', label: 'Indonesia', flag: '🇮🇩' },
  { code: 'TR', label: 'Turkey', flag: '🇹🇷' },
  { code: 'EG', label: 'Egypt', flag: '🇪🇬' },
  { code: 'DE', label: 'Germany', flag: '🇩🇪' },
  { code: 'AU', label: 'Australia', flag: '🇦🇺' },
  { code: 'PH', label: 'Philippines', flag: '🇵🇭' },
] as const;

/** Rooms store these texts, so they are not translated. */
export const POPULAR_ROOM_TAGS = [
  'Shayari',
  'Chai Pe Charcha',
  'Bollywood',
  'Cricket',
  'Gaming',
  'Dating',
  'Music',
  'Desi Comedy',
  'Dil Ki Baat',
  'Bhajan',
  'Jyotish',
  'Ghazal',
  'Party',
  'Chat',
  'Yaari Dosti',
] as const;

type Crowd = Partial<Pick<RoomListItem, 'totalOccupants' | 'seatsArray'>>;

/** Prefers the server's count, which includes listeners without a seat. */
export function getOccupantsCount(room?: Crowd | null): number {
  if (typeof room?.totalOccupants === 'number') return room.totalOccupants;
  return Array.isArray(room?.seatsArray) ? room.seatsArray.filter((seat) => seat?.userId).length : 0;
}

const enteredAt = ({ lastEnteredAt }: RoomListItem): number =>
  (lastEnteredAt && new Date(lastEnteredAt).getTime()) || 0;

/** Sorts the rooms of the "Mine" tab by number of occupants, then by the user's last visit. */
export function sortMineRooms<Room extends RoomListItem>(rooms: readonly Room[]): Room[] {
  return [...rooms].sort(
    (a, b) => getOccupantsCount(b) - getOccupantsCount(a) || enteredAt(b) - enteredAt(a),
  );
}
