// Controls for tests and developers, below /sandbox/. README.md lists them.
import { switchGuests } from './guests';
import { type Mood, sendPartner } from './guests/partners';
import { dialect } from './http/dialect';
import { flag, number, requiredText, text } from './http/input';
import { refuse } from './http/refusal';
import { open, type Route } from './http/route';
import { issueSocialCode } from './rest/social-sign-in';
import { carrom } from './world/carrom';
import { clientErrors } from './world/client-errors';
import { setNextBurst } from './world/crash-rocket';
import { layLudo } from './world/ludo';
import type { LudoGame } from './world/ludo-rules';
import { unbanAccount } from './world/moderation';
import { unprovenKeys } from './world/once';
import { findAnybody } from './world/people';
import { pool } from './world/pool';
import type { Person, Room } from './world/records';
import { isTileGame, setNextOutcome } from './world/round-games';
import { isSoloGame, setNextMultiplier } from './world/solo-games';
import { fillTable } from './world/table-guests';
import { activeTableOf, tableById } from './world/table-matches';
import { walletOf } from './world/wallets';
import type { World } from './world/world';
import type { Worlds } from './worlds';

const MOODS: Mood[] = ['accepts', 'declines', 'silent'];
const CURRENCIES = ['goldCoins', 'superCoins', 'diamonds', 'superDiamonds'] as const;

function personIn(world: World, value: unknown): Person {
  const name = requiredText(value, 'user');
  const person = findAnybody(world, name);
  if (!person) throw refuse(404, 'USER_NOT_FOUND', `There is no user "${name}" in this world.`);
  return person;
}

/** A room by id or name. */
function roomIn(world: World, value: unknown): Room {
  const name = requiredText(value, 'room');
  const room =
    world.rooms.get(name) ?? [...world.rooms.values()].find((candidate) => candidate.name === name);
  if (!room) throw refuse(404, 'NOT_FOUND', `There is no room "${name}" in this world.`);
  return room;
}

const eventIn = (body: Record<string, unknown>) => {
  const event = body.event as Record<string, unknown> | undefined;
  return { ...event, type: requiredText(event?.type, 'event.type') };
};

const overview = (world: World) => ({
  name: world.name,
  scenario: world.scenario,
  now: new Date(world.now()).toISOString(),
  people: Object.fromEntries([...world.people.values()].map((person) => [person.username, person.id])),
  rooms: Object.fromEntries([...world.rooms.values()].map((room) => [room.name, room.id])),
});

export const controls = (worlds: Worlds): Route[] => [
  open.get('/sandbox/health', () => ({ ok: true, worlds: worlds.names() })),

  open.get('/sandbox/world', ({ world }) => overview(world)),

  open.post('/sandbox/worlds', ({ body }) =>
    overview(worlds.begin(requiredText(body.name, 'name'), text(body.scenario) || undefined)),
  ),

  open.get('/sandbox/mails', ({ world, query }) =>
    world.mails.filter((mail) => !query.to || mail.to === query.to.toLowerCase()).reverse(),
  ),

  open.get('/sandbox/client-errors', ({ world }) => clientErrors(world)),

  open.post('/sandbox/clock', ({ world, body }) => {
    const advance = number(body.advanceMs);
    const time = typeof body.now === 'string' ? Date.parse(body.now) : number(body.now);
    const next = advance === null ? time : world.now() + advance;
    if (next === null || Number.isNaN(next)) throw refuse(400, 'INVALID_INPUT', 'Give now or advanceMs.');
    world.clock.set(next);
    return { now: new Date(world.now()).toISOString() };
  }),

  open.post('/sandbox/rounds', ({ world, body }) => {
    const game = requiredText(body.game, 'game');
    if (game === 'crash-rocket') return setNextBurst(world, Number(body.winner));
    if (isSoloGame(game)) return setNextMultiplier(world, game, Number(body.winner));
    if (!isTileGame(game)) throw refuse(404, 'GAME_NOT_FOUND', 'That game has no rounds.');
    return setNextOutcome(world, game, requiredText(body.winner, 'winner'));
  }),

  open.post('/sandbox/tables', ({ world, body }) => {
    const table = activeTableOf(world, personIn(world, body.user).id);
    if (!table) throw refuse(404, 'MATCH_NOT_FOUND', 'This user sits at no table.');
    fillTable(world, table);
    return { matchId: table.id, players: table.players.length };
  }),

  open.post('/sandbox/partners', ({ world, body }) => {
    const mood = MOODS.find((one) => one === (body.mood ?? 'accepts'));
    if (!mood) throw refuse(400, 'INVALID_INPUT', `A mood is one of ${MOODS.join(', ')}.`);
    return sendPartner(world, personIn(world, body.user).id, mood);
  }),

  open.post('/sandbox/shots', ({ world, body }) => {
    const id = requiredText(body.match, 'match');
    const state = (body.state ?? {}) as object;
    const faults = {
      cancel: flag(body.cancel),
      withoutMotion: flag(body.withoutMotion),
      delayMs: number(body.delayMs) ?? 0,
      isLost: flag(body.lost),
    };
    const { gameType, status } = tableById(world, id);
    if (status !== 'active') throw refuse(409, 'INVALID_STATE', 'This game is not running.');
    if (gameType === 'carrom') carrom.lay(world, tableById(world, id), state, faults);
    else pool.lay(world, tableById(world, id, 'pool'), state, faults);
  }),

  open.post('/sandbox/ludo', ({ world, body }) => {
    const table = tableById<LudoGame>(world, requiredText(body.match, 'match'), 'ludo');
    layLudo(world, table, body);
  }),

  open.post('/sandbox/tokens', ({ world, body }) => {
    const seconds = number(body.accessTokenSeconds);
    if (seconds !== null) world.sessions.accessTokenSeconds = seconds;
    if (flag(body.expire))
      world.sessions.expireAccessTokens(body.user ? personIn(world, body.user).id : undefined);
    if (flag(body.revoke)) world.sessions.closeAllOf(personIn(world, body.user).id);
    return { accessTokenSeconds: world.sessions.accessTokenSeconds };
  }),

  open.post('/sandbox/answers', ({ world, body }) => {
    const status = number(body.status);
    world.planned.push({
      method: (text(body.method) || 'GET').toUpperCase(),
      path: requiredText(body.path, 'path'),
      ...(status === null ? {} : { status }),
      body: body.body,
      delayMs: number(body.delayMs) ?? 0,
      isLost: flag(body.lost),
      times: number(body.times) ?? 1,
    });
    return { planned: world.planned.length };
  }),

  open.delete('/sandbox/answers', ({ world }) => {
    world.planned.length = 0;
  }),

  open.post('/sandbox/keys', ({ world, body }) => {
    unprovenKeys(world).areHonoured = flag(body.honoured);
  }),

  open.post('/sandbox/dialect', ({ world, body }) => {
    dialect(world).isOther = flag(body.other);
  }),

  open.get('/sandbox/requests', ({ world, query }) => {
    const counts: Record<string, number> = {};
    const found = world.requests.filter((request) => !query.path || request.path === query.path);
    for (const { method, path } of found)
      counts[`${method} ${path}`] = (counts[`${method} ${path}`] ?? 0) + 1;
    return { counts, requests: found.slice(-200) };
  }),

  open.delete('/sandbox/requests', ({ world }) => {
    world.requests.length = 0;
  }),

  open.post('/sandbox/push', ({ world, body }) => {
    const event = eventIn(body);
    if (body.room === undefined) {
      const person = personIn(world, body.user);
      world.pushToUser(person.id, event);
      return { connections: world.connections.ofUser(person.id).length };
    }
    const room = roomIn(world, body.room);
    if (body.user !== undefined) world.pushInRoom(room.id, personIn(world, body.user).id, event);
    else if (flag(body.raw)) {
      for (const connection of world.connections.inRoom(room.id))
        world.connections.deliver(connection, event);
    } else world.broadcast(room.id, event.type, ('payload' in event && (event.payload as object)) || {});
    return { connections: world.connections.inRoom(room.id).length, seq: room.seq };
  }),

  open.post('/sandbox/sequence', ({ world, body }) => {
    const room = roomIn(world, body.room);
    room.seq += number(body.skip) ?? 0;
    const last = world.lastFrames.get(room.id);
    if (flag(body.repeat) && last) {
      for (const connection of world.connections.inRoom(room.id)) world.connections.deliver(connection, last);
    }
    return { seq: room.seq };
  }),

  open.post('/sandbox/close', ({ world, body }) => {
    const userId = body.user === undefined ? null : personIn(world, body.user).id;
    const roomId = body.room === undefined ? null : roomIn(world, body.room).id;
    const chosen = [...world.connections.all].filter(
      (connection) => (!userId || connection.userId === userId) && connection.roomId === roomId,
    );
    for (const connection of chosen) connection.close(number(body.code) ?? 4000, text(body.reason));
    return { closed: chosen.length };
  }),

  open.post('/sandbox/silence', ({ world, body }) => {
    const who = body.user === undefined ? '*' : personIn(world, body.user).id;
    if (body.on === false) world.connections.silent.delete(who);
    else world.connections.silent.add(who);
    return { silent: [...world.connections.silent] };
  }),

  open.post('/sandbox/guests', ({ world, body }) => {
    switchGuests(world, flag(body.on));
  }),

  open.post('/sandbox/bans', ({ world, body }) => {
    const message = text(body.message) || 'You are banned from Tavrio.';
    const isBanned = body.on !== false;
    const person = body.user === undefined ? null : personIn(world, body.user);
    if (person && isBanned) person.banned = { message };
    else if (person) unbanAccount(world, person);
    const deviceId = text(body.deviceId);
    if (deviceId && isBanned) world.bannedDevices.set(deviceId, message);
    if (deviceId && !isBanned) world.bannedDevices.delete(deviceId);
    return {};
  }),

  open.post('/sandbox/balances', ({ world, body }) => {
    const wallet = walletOf(world, personIn(world, body.user).id);
    for (const currency of CURRENCIES) wallet[currency] = number(body[currency]) ?? wallet[currency];
    wallet.balanceVersion += 1;
    return wallet;
  }),

  open.post('/sandbox/version-policy', ({ world, body }) => {
    world.versionPolicy = body;
    return world.versionPolicy;
  }),

  open.post('/sandbox/country', ({ world, body }) => {
    world.country = requiredText(body.country, 'country');
    return { country: world.country };
  }),

  open.post('/sandbox/social-codes', ({ world, body }) => ({
    code: issueSocialCode(world, requiredText(body.email, 'email')),
  })),
];
