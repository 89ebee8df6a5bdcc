// The end of an account: nothing of it stays where others could meet it.
import { quitAgency } from './agency-life';
import { coupleOf, endCouple } from './bonds';
import { leaveGroup } from './chat-delivery';
import { chats, isGroup } from './chats';
import { endBondsOf } from './close-friends';
import { pushTokens, trustedDevices } from './devices';
import { quitFamily } from './family-life';
import { roomOf } from './people';
import type { Person } from './records';
import { closeRoom, exitRoom } from './rooms';
import { endSearch } from './searches';
import { activeTableOf, quitTable } from './table-matches';
import type { World } from './world';

/** Time for the phone to leave by itself before its sockets are closed. */
const FAREWELL_MS = 3_000;

function leaveRooms(world: World, { id }: Person): void {
  const room = roomOf(world, id);
  if (room) exitRoom(world, room, id);
  for (const one of world.rooms.values()) {
    if (one.ownerId === id) closeRoom(world, one);
    for (const list of [one.admins, one.moderators, one.subscribers, one.banned, one.chatBans])
      list.delete(id);
  }
}

function endBonds(world: World, { id }: Person): void {
  const couple = coupleOf(world, id);
  if (couple) endCouple(world, couple);
  endBondsOf(world, id);
  for (const { follows, friends, blocked } of world.people.values())
    for (const people of [follows, friends, blocked]) people.delete(id);
}

function leaveGames(world: World, { id }: Person): void {
  endSearch(world, id);
  const table = activeTableOf(world, id);
  if (table) quitTable(world, table, id);
}

function leaveGroups(world: World, { id }: Person): void {
  for (const chat of [...chats(world).values()])
    if (isGroup(chat) && chat.members.has(id)) leaveGroup(world, chat, id);
}

function forgetPhones(world: World, { id }: Person): void {
  for (const [key, { userId }] of trustedDevices(world)) if (userId === id) trustedDevices(world).delete(key);
  for (const [token, userId] of pushTokens(world)) if (userId === id) pushTokens(world).delete(token);
}

export function deleteAccount(world: World, person: Person): void {
  leaveGames(world, person);
  leaveRooms(world, person);
  quitFamily(world, person);
  quitAgency(world, person.id);
  leaveGroups(world, person);
  endBonds(world, person);
  forgetPhones(world, person);
  world.people.delete(person.id);
  world.sessions.closeAllOf(person.id);
  world.clock.after(FAREWELL_MS, () =>
    world.connections.refuse(({ userId }) => userId === person.id, 'This account was deleted.'),
  );
}
