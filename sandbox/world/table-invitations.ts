// Invitations to tables. Some tables only admit invited people.
import { refuse } from '../http/refusal';
import { shownTo } from './anonymity';
import { seenIn } from './ghosts';
import { notify } from './notifications';
import { hasBlocked } from './people';
import { answerFor, realPeople } from './real-people';
import type { Person } from './records';
import { activeTableOf, isSeated, joinTable, playerOf, type Table } from './table-matches';
import { walletOf } from './wallets';
import type { World } from './world';

const MAX_FRIENDS = 50;
/** Games that can also be played outside of rooms. */
const NAMES: Record<string, string> = { ludo: 'Ludo', 'teen-patti': 'Teen Patti' };

export function inviteToTable(world: World, table: Table, user: Person, inviteeId: string): void {
  if (!isSeated(table, user.id)) throw refuse(403, 'FORBIDDEN', 'Only who sits at the table can invite.');
  const invitee = world.people.get(inviteeId);
  // An error would tell the user that they are blocked.
  if (!invitee || hasBlocked(invitee, user)) return;
  if (!table.roomId) {
    inviteFriend(world, table, user, inviteeId);
    return;
  }
  table.invited.add(inviteeId);
  const { displayName, avatarUrl } = shownTo(user);
  world.pushInRoom(table.roomId, inviteeId, {
    type: 'GAME_INVITE_RECEIVED',
    payload: {
      gameType: table.gameType,
      matchId: table.id,
      hostName: displayName,
      hostAvatarUrl: avatarUrl,
      gameMode: table.gameMode,
      buyIn: table.buyIn,
      maxPlayers: table.maxPlayers,
      expiresAt: world.now() + 30_000,
    },
  });
}

/**
 * Invites a friend to a table outside of rooms. The friend gets an event on any screen, and a notification.
 */
function inviteFriend(world: World, table: Table, user: Person, friendId: string): void {
  if (!user.friends.has(friendId)) throw refuse(403, 'FORBIDDEN', 'Only friends can be invited.');
  if (table.invited.has(friendId)) return;
  table.invited.add(friendId);
  const price = table.buyIn > 0 ? `${table.buyIn.toLocaleString('en-IN')} Gold` : 'free';
  const notice = {
    category: 'game_invite',
    title: `${shownTo(user).displayName} invites you to play`,
    body: `${NAMES[table.gameType]}, ${price}. Tap to see the table.`,
    deepLink: `tavrio://${table.gameType}?matchId=${table.id}`,
  };
  notify(world, friendId, notice, user);
  answerFor(world, [friendId], () => {
    const friend = world.people.get(friendId);
    const isSimulated = friend && !realPeople(world).has(friendId);
    const canCome = isSimulated && table.status === 'waiting' && table.players.length < table.maxPlayers;
    if (canCome && !activeTableOf(world, friendId) && walletOf(world, friendId).goldCoins >= table.buyIn)
      joinTable(world, table, friend);
  });
}

/** People whom the user can invite: those in the room, or friends if the table is in no room. */
export const invitable = (world: World, table: Table, user: Person) => {
  const room = table.roomId ? world.rooms.get(table.roomId) : undefined;
  // Leave out all anonymous friends. If only those at the table were missing, that would reveal them.
  const friends = [...user.friends].filter((id) => !world.people.get(id)?.isAnonymous);
  return (room ? seenIn(world, room.occupants) : friends.slice(0, MAX_FRIENDS)).flatMap((id) => {
    const person = world.people.get(id);
    return person && !isSeated(table, id) ? [playerOf(person)] : [];
  });
};
