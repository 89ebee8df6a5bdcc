import type { GameInvite, RoomGame } from '@/shared/wire/table-games';
import type { Person, Room } from './records';
import type { World } from './world';

const OPEN_MS = 30_000;

/** The host of a table calls somebody in the same room to a free seat. */
export function inviteToTable(world: World, room: Room, table: RoomGame, guest: Person): void {
  const { gameType, matchId, players: [host] = [], maxPlayers } = table;
  if (!host) return;
  const invite: GameInvite = {
    gameType,
    matchId,
    hostName: host.displayName ?? '',
    hostAvatarUrl: host.avatarUrl,
    maxPlayers,
    expiresAt: world.now() + OPEN_MS,
  };
  world.pushInRoom(room.id, guest.id, { type: 'GAME_INVITE_RECEIVED', payload: { ...invite } });
}
