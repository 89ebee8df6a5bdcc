// Simulated guests. They come, sit, talk, play and leave, but only in rooms with a real client.
import { Refusal } from '../http/refusal';
import { isUnseen } from '../world/ghosts';
import { realPeople } from '../world/real-people';
import type { Person, Room } from '../world/records';
import { say } from '../world/room-chat';
import { onRoom } from '../world/room-happenings';
import { sit } from '../world/room-seats';
import { type World, worldState } from '../world/world';
import { HABITS, showSpeaking } from './habits';
import { firstName, freeSeats, guestsOf, type Scene } from './scene';
import { REPLIES, WELCOMES } from './talk';

/**
 * The due times of the habits are compared with the clock only once per tick, so a habit can run
 * up to 500 ms after its due time, and at most once per tick for a room.
 */
const TICK_MS = 500;
/** How long the habits wait after the first real client has entered. */
const FIRST_PAUSE_MS = 2_500;

interface Guests {
  isOn: boolean;
  scenes: Map<string, Scene>;
}

const guests = worldState((): Guests => ({ isOn: false, scenes: new Map() }));

export const areGuestsOn = (world: World): boolean => guests(world).isOn;

const hasClient = (world: World, room: Room) => world.connections.inRoom(room.id).length > 0;

/**
 * Replaces any scene stored for the room, so callers look for an existing one first.
 */
function openScene(world: World, room: Room): Scene {
  const scene: Scene = {
    world,
    room,
    random: world.random(`guests:${room.id}`),
    dueAt: new Map(),
    talk: null,
    recentTalks: [],
    speakerId: null,
    usualCrowd: Math.max(8, room.occupants.size),
    later(ms, run) {
      world.clock.after(ms, () => {
        // Comparing the scene object, not just the room id, also drops actions left over from an
        // earlier scene when the room has been closed and opened again. The action needs its own
        // attempt, because the clock runs it long after the caller's attempt has returned.
        if (guests(world).scenes.get(room.id) === scene) attempt(run);
      });
    },
  };
  for (const habit of HABITS) postpone(scene, habit, FIRST_PAUSE_MS);
  guests(world).scenes.set(room.id, scene);
  return scene;
}

function postpone(
  { world, random, dueAt }: Scene,
  { name, every: [least, most] }: (typeof HABITS)[0],
  extraMs = 0,
) {
  // The range of a habit is in seconds, extraMs in milliseconds. With a range of 10 to 20, a draw
  // of 0.5 and 2,500 extra, the habit is due in 17.5 seconds.
  dueAt.set(name, world.now() + extraMs + (least + random.next() * (most - least)) * 1_000);
}

/** Guests are refused like everybody else, for instance when a seat is taken or a host has muted them. */
function attempt(run: () => void) {
  try {
    run();
  } catch (error) {
    // A refusal ends only this run, and steps done before it stay done. Any other error goes on to
    // the caller.
    if (!(error instanceof Refusal)) throw error;
  }
}

function closeScene({ world, room, speakerId }: Scene) {
  // From here on, actions waiting in later() do nothing, since they no longer find their scene. A
  // Map allows this deletion while its values are being looped over, as the callers do.
  guests(world).scenes.delete(room.id);
  if (speakerId) showSpeaking(world, room, speakerId, false);
}

/** Runs the habits that are due, in all rooms with a real client. */
function live(world: World) {
  const { scenes } = guests(world);
  for (const scene of scenes.values()) if (!hasClient(world, scene.room)) closeScene(scene);
  for (const { roomId } of world.connections.all) {
    const room = roomId ? world.rooms.get(roomId) : undefined;
    if (!room) continue;
    // Opens a scene for clients who were already in the room when the guests were switched on, as
    // no entry event comes for them.
    const scene = scenes.get(room.id) ?? openScene(world, room);
    for (const habit of HABITS) {
      if ((scene.dueAt.get(habit.name) ?? 0) > world.now()) continue;
      // Must come before the run: a refused habit then waits for its next turn instead of trying
      // again at each tick. It also keeps a room with several connections from running the habit
      // once for each of them.
      postpone(scene, habit);
      attempt(() => habit.run(scene));
    }
  }
}

export function switchGuests(world: World, isOn: boolean): void {
  const held = guests(world);
  // Switching to the present state must not close the running scenes.
  if (held.isOn === isOn) return;
  held.isOn = isOn;
  for (const scene of held.scenes.values()) closeScene(scene);
  if (!isOn) return;
  const cancel = world.clock.every(TICK_MS, () => {
    if (held.isOn) live(world);
    else cancel();
  });
}

const sceneOf = (world: World, room: Room) => guests(world).scenes.get(room.id);

/** Lets any guest say one of the lines to a real person. */
function answer(scene: Scene, to: Person, lines: string[], afterMs: number) {
  const { world, room, random } = scene;
  scene.later(afterMs, () => {
    // The speaker is picked after the delay, among the guests who are in the room by then. If
    // there are none, nothing is said.
    const speaker = random.shuffled(guestsOf(scene))[0];
    // With a string as its pattern, replace fills in only the first {you}, so a line should hold
    // the name just once.
    if (speaker) say(world, room, speaker, random.pick(lines).replace('{you}', firstName(to)));
  });
}

onRoom('entered', (world, room, user) => {
  // A greeting would tell the room the name of somebody who is unseen.
  if (!guests(world).isOn || !realPeople(world).has(user.id) || isUnseen(world, user.id)) return;
  const scene = sceneOf(world, room) ?? openScene(world, room);
  // Each greeting draws its own delay and speaker, so two of them may come in either order, or
  // from the same guest.
  for (let count = scene.random.int(1, 2); count > 0; count--)
    answer(scene, user, WELCOMES, scene.random.int(1_800, 6_000));
});

onRoom('said', (world, room, user, text) => {
  const scene = sceneOf(world, room);
  if (!scene || !realPeople(world).has(user.id)) return;
  // The order of the patterns decides: "hello, kaise ho?" fits both the greeting and the question,
  // and gets a greeting because that comes first.
  const index = REPLIES.findIndex(([kind]) => kind.test(text));
  // The last pattern fits any message. Guests answer less often if no other one fits.
  const isSpecific = index < REPLIES.length - 1;
  // An empty text fits no pattern, so the index is -1, lines is undefined and nobody answers.
  const lines = REPLIES[index]?.[1];
  if (lines && scene.random.next() < (isSpecific ? 0.9 : 0.45))
    answer(scene, user, lines, scene.random.int(1_600, 4_200));
});

onRoom('invited', (world, room, user, seatIndex) => {
  const scene = sceneOf(world, room);
  if (!scene || realPeople(world).has(user.id)) return;
  scene.later(scene.random.int(1_500, 3_500), () => {
    // The seats are read after the delay, as they may have changed since the invitation. A null
    // index takes the first free seat; a given one counts only if it is still free, unlocked and
    // neither the owner's nor the super seat.
    const seat = freeSeats(room).find((free) => seatIndex === null || free.seatIndex === seatIndex);
    if (seat && room.occupants.has(user.id)) sit(world, room, user, seat.seatIndex);
  });
});

onRoom('gifted', (world, room, { sender }) => {
  const scene = sceneOf(world, room);
  // Only the sender is read from the event, so the thanks come from any guest, not necessarily
  // from the one who got the gift.
  if (scene && realPeople(world).has(sender.id))
    answer(scene, sender, ['{you} 🔥🔥', 'Wah {you}, kya gift hai! 😍', 'Thank you {you} 💜'], 2_000);
});
