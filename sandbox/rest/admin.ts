// The administrators' console: switches for the whole platform, the invisible mode, and required updates.
import { flag, number, text } from '../http/input';
import { refuse } from '../http/refusal';
import { get, post, put } from '../http/route';
import { updatePolicy } from '../world/app-versions';
import { ghosts } from '../world/ghosts';
import { keepRecord } from '../world/moderation';
import { roomOf } from '../world/people';
import type { Person } from '../world/records';
import { stand } from '../world/room-seats';
import { announceOccupants } from '../world/rooms';
import { isTileGame } from '../world/round-games';
import { forAdmins } from '../world/staff';
import { announceChange, featureFlags, pausedGames } from '../world/switches';
import type { World } from '../world/world';

/**
 * Lets administrators change state that belongs to one world: who is invisible, which features are
 * on, which games are paused, and which app versions are accepted. All the routes pass through
 * forAdmins. Handlers check their input before they change anything, and switches of features and
 * games are also put on record. A pause or a new version policy ends with announceChange, after
 * the state is in place.
 */
function buildIn(value: unknown, name: string): number {
  const build = number(value);
  if (build === null || !Number.isSafeInteger(build) || build < 0)
    throw refuse(400, 'INVALID_INPUT', `${name} must be a version code.`);
  return build;
}

/**
 * The record reads like 'greedy: off' when a game is paused, so the name and the new state stand
 * together in the reason.
 */
const noteSwitch = (world: World, by: Person, name: string, isOn: boolean) =>
  keepRecord(world, by, undefined, { kind: 'switch', reason: `${name}: ${isOn ? 'on' : 'off'}` });

export const routes = forAdmins([
  get('/admin/special-power', ({ world, user }) => {
    return { enabled: ghosts(world).has(user.id) };
  }),

  put('/admin/special-power', ({ world, user, body }) => {
    const enabled = flag(body.enabled);
    const room = roomOf(world, user.id);
    // The seat is given up before the user becomes invisible, so nobody hidden keeps one. Turning
    // the mode off does not give it back.
    if (room && enabled) stand(world, room, user.id);
    if (enabled) ghosts(world).add(user.id);
    else ghosts(world).delete(user.id);
    // This comes after the set has changed, in either direction, so the room is told of the new
    // state.
    if (room) announceOccupants(world, room);
    return { enabled };
  }),

  get('/admin/feature-flags', ({ world }) => {
    return Object.fromEntries(featureFlags(world));
  }),
  post('/admin/feature-flags/:name', ({ world, user, params, body }) => {
    // Without this check, set would add a new flag under whatever name the path holds.
    if (!featureFlags(world).has(params.name)) throw refuse(404, 'NOT_FOUND', 'There is no such feature.');
    featureFlags(world).set(params.name, flag(body.enabled));
    noteSwitch(world, user, params.name, flag(body.enabled));
  }),

  get('/admin/minigames/kill-switch', ({ world }) => {
    // Only paused games are listed, each as false, as in { greedy: false }. A game that is missing
    // from the answer is running.
    return Object.fromEntries([...pausedGames(world)].map((game) => [game, false]));
  }),
  post('/admin/minigames/:game/kill-switch', ({ world, user, params, body }) => {
    if (!isTileGame(params.game)) throw refuse(404, 'GAME_NOT_FOUND', 'There is no such game.');
    // The set holds the paused games, so enabling removes and disabling adds. Repeating either
    // changes nothing.
    if (flag(body.enabled)) pausedGames(world).delete(params.game);
    else pausedGames(world).add(params.game);
    noteSwitch(world, user, params.game, flag(body.enabled));
    announceChange(world);
  }),

  post('/system-config/app-version', ({ world, body }) => {
    const policy = updatePolicy(world);
    // A field left out of the request keeps its present value, so either build can be changed
    // alone.
    const latestBuild = buildIn(body.latestBuild ?? policy.latestBuild, 'The latest build');
    const minSupportedBuild = buildIn(
      body.minSupportedBuild ?? policy.minSupportedBuild,
      'The minimum build',
    );
    // The merged values are compared. With a stored minimum of 230, sending only a latest build of
    // 229 is refused, while 230 passes because equal builds are allowed.
    if (minSupportedBuild > latestBuild)
      throw refuse(400, 'INVALID_INPUT', 'The minimum build is above the latest: nobody could update to it.');
    // The stored policy is changed in place, and only after both builds have passed. A message
    // sent as text replaces the old one, but an empty update address keeps it.
    Object.assign(policy, {
      latestBuild,
      minSupportedBuild,
      message: typeof body.message === 'string' ? text(body.message) : policy.message,
      updateUrl: text(body.updateUrl) || policy.updateUrl,
    });
    announceChange(world);
  }),
]);
