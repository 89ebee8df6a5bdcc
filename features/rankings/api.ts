/*
 * Loads the leaderboards and brings their different answers into one shape, LeaderboardEntry, so
 * that the boards can share their rows. Each board puts its own figures into `level` and `value`,
 * and what these mean depends on the board.
 */
import { apiFetch, apiPath } from '@/lib/api/client';
import { listOf } from '@/lib/api/json';
import { getRecord } from '@/lib/api/methods';
import type {
  Leaderboard,
  LeaderboardEntry,
  MyLevels,
  RankedCouple,
  RankedHost,
  RankedNoble,
  RankedRoom,
} from '@/shared/wire/leaderboard';

/**
 * Sent for rooms, couples and nobles only.
 */
const LIMIT = 50;

async function entriesOf<Entry>(path: string): Promise<Entry[]> {
  return listOf((await getRecord<Leaderboard<Entry>>(path)).entries);
}

/** "blue" ranks users by the gifts that they sent, "pink" by those that they received. */
export const getPersonalBoard = (track: 'blue' | 'pink', period: string): Promise<LeaderboardEntry[]> =>
  entriesOf<LeaderboardEntry>(apiPath`/leaderboards/${track}?period=${period}`);

/**
 * Name and picture are those of the room, but `userId` is the owner. An empty cover falls back to
 * the owner's avatar.
 */
export async function getRoomBoard(period: string): Promise<LeaderboardEntry[]> {
  const rooms = await entriesOf<RankedRoom>(apiPath`/leaderboards/room?period=${period}&limit=${LIMIT}`);
  return rooms.map((room) => ({
    userId: room.ownerId,
    username: room.ownerName,
    displayName: room.roomName,
    avatarUrl: room.roomCover || room.ownerAvatar,
    level: 1,
    value: room.value ?? 0,
    roomId: room.roomId,
    isRoom: true,
  }));
}

export async function getCoupleBoard(period: string): Promise<LeaderboardEntry[]> {
  const couples = await entriesOf<RankedCouple>(apiPath`/leaderboards/cp?period=${period}&limit=${LIMIT}`);
  // Couples without both partners are dropped first, since the next step reads both. The row takes
  // over the fields of userA, then replaces the name with both: "Ann & Bo".
  return couples
    .filter(({ userA, userB }) => userA && userB)
    .map(({ userA, userB, cpLevel, intimacyXp }) => ({
      ...userA,
      displayName: [userA, userB].map(({ displayName, username }) => displayName || username).join(' & '),
      level: cpLevel ?? 1,
      value: intimacyXp ?? 0,
      userA,
      userB,
    }));
}

/**
 * The tier serves as level and as value.
 */
export async function getNobleBoard(): Promise<LeaderboardEntry[]> {
  const nobles = await entriesOf<RankedNoble>(`/leaderboards/noble?limit=${LIMIT}`);
  return nobles.map((noble) => ({ ...noble, level: noble.svipTier ?? 0, value: noble.svipTier ?? 0 }));
}

/**
 * Wins become the level, points the value.
 */
export async function getBattleBoard(mode: 'team' | 'room', period: string): Promise<LeaderboardEntry[]> {
  const hosts = await entriesOf<RankedHost>(apiPath`/leaderboards/pk?period=${period}&mode=${mode}`);
  return hosts.map(({ pkWins, points, ...host }) => ({ ...host, level: pkWins ?? 0, value: points ?? 0 }));
}

export const getMyLevels = () => apiFetch<MyLevels>('/me/levels');
