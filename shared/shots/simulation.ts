// Simulates one shot on a flat table. The same input gives the same record on every device: positions depend
// only on additions, multiplications, divisions and square roots, in a fixed order.
import { type Body, Circle, Edge, Settings, Vec2, World } from 'planck';
import { exactDist } from './direction';
import { type Keyframe, type Point, type ShotRecord, STEPS_PER_FRAME, UNITS_PER_METRE } from './record';

/** In seconds. */
const STEP = 1 / 240;
const ITERATIONS = 8;
/** A shot ends after eight seconds at the latest. */
const MAX_STEPS = 1920;
/** A shot is over when no disc has been faster than this, in metres per second, for `CALM_STEPS` steps. */
const REST_SPEED = 0.005;
const CALM_STEPS = 10;
const STEP_SLICE = 240;

// By default the engine ignores bounces below one metre per second. After a soft, straight shot, the cue ball would then
// push the other ball into the pocket and follow it.
Settings.velocityThreshold = 0.01;

export interface Surface {
  friction: number;
  restitution: number;
}

export interface Disc extends Point, Surface {
  id: string;
  radius: number;
  density: number;
  linearDamping: number;
  angularDamping: number;
}

export interface ShotSetup {
  /** Their order matters: bodies are created in it. */
  discs: readonly Disc[];
  width: number;
  height: number;
  walls: Surface;
  pockets: readonly Point[];
  pocketRadius: number;
  /** Id of the disc that the player strikes. */
  struckId: string;
  /** Metres per second. */
  velocity: Point;
  /** The velocity that spin adds once the struck disc has touched another. */
  spin?: Point;
}

export interface ShotSimulation extends ShotRecord {
  done: boolean;
  /** The first disc that the struck one touched. */
  firstTouched: string | null;
  /** Runs up to this many further steps. True if the shot is over. */
  advance(steps: number): boolean;
}

const inUnits = ({ x, y }: Point): [number, number] => [
  Math.round(x * UNITS_PER_METRE),
  Math.round(y * UNITS_PER_METRE),
];

function buildWalls(world: World, { width, height, walls }: ShotSetup): void {
  const corners = [
    [0, 0, width, 0],
    [0, height, width, height],
    [0, 0, 0, height],
    [width, 0, width, height],
  ] as const;
  for (const [x1, y1, x2, y2] of corners)
    world.createBody().createFixture({ shape: new Edge(new Vec2(x1, y1), new Vec2(x2, y2)), ...walls });
}

export function startShot(setup: ShotSetup): ShotSimulation {
  const { discs, pockets, pocketRadius, struckId, velocity, spin } = setup;
  const world = new World({ gravity: new Vec2(0, 0) });
  const live = new Map<string, Body>();
  const removed = new Map<string, [number, number]>();
  for (const { id, x, y, radius, density, friction, restitution, linearDamping, angularDamping } of discs) {
    const body = world.createBody({
      type: 'dynamic',
      position: new Vec2(x, y),
      linearDamping,
      angularDamping,
      fixedRotation: true,
      userData: id,
    });
    body.createFixture({ shape: new Circle(radius), density, friction, restitution });
    live.set(id, body);
  }
  buildWalls(world, setup);
  const struck = live.get(struckId);
  if (struck) {
    struck.setBullet(true);
    struck.setLinearVelocity(new Vec2(velocity.x, velocity.y));
    struck.setAwake(true);
  }
  // If several discs reach a pocket in the same step, the struck one falls first.
  const fallingOrder = [struckId, ...discs.map(({ id }) => id).filter((id) => id !== struckId)];

  let step = 0;
  let calm = 0;
  let isTouching = false;
  let spinIsDue = false;
  const shot: ShotSimulation = { keyframes: [], events: [], done: false, firstTouched: null, advance };

  world.on('begin-contact', (contact) => {
    isTouching = true;
    if (shot.firstTouched !== null) return;
    const a = contact.getFixtureA().getBody().getUserData() as string | null;
    const b = contact.getFixtureB().getBody().getUserData() as string | null;
    if (!a || !b || (a !== struckId && b !== struckId)) return;
    shot.firstTouched = a === struckId ? b : a;
    spinIsDue = spin !== undefined;
  });

  function addSpin(): void {
    const body = live.get(struckId);
    if (!spinIsDue || !spin || !body) return;
    spinIsDue = false;
    const { x, y } = body.getLinearVelocity();
    body.setLinearVelocity(new Vec2(x + spin.x, y + spin.y));
    body.setAwake(true);
  }

  function emptyIntoPockets(): void {
    for (const pocket of pockets) {
      for (const id of fallingOrder) {
        const body = live.get(id);
        if (!body) continue;
        const place = body.getPosition();
        if (exactDist(place.x, place.y, pocket.x, pocket.y) >= pocketRadius) continue;
        removed.set(id, inUnits(place));
        live.delete(id);
        world.destroyBody(body);
        const type = id === struckId ? 'foul' : 'pocket';
        shot.events.push({ type, frameIndex: step / STEPS_PER_FRAME, bodyAId: id });
      }
    }
  }

  function isMoving(): boolean {
    for (const body of live.values()) {
      const { x, y } = body.getLinearVelocity();
      if (Math.sqrt(x * x + y * y) >= REST_SPEED) return true;
    }
    return false;
  }

  function keyframe(): Keyframe {
    const positions: Keyframe['positions'] = {};
    for (const [id, body] of live) positions[id] = inUnits(body.getPosition());
    for (const [id, place] of removed) positions[id] = [...place];
    return { frameIndex: step / STEPS_PER_FRAME, positions };
  }

  function advance(steps: number): boolean {
    const target = Math.min(MAX_STEPS, step + steps);
    while (step < target) {
      isTouching = false;
      addSpin();
      world.step(STEP, ITERATIONS, ITERATIONS);
      emptyIntoPockets();
      calm = isMoving() ? 0 : calm + 1;
      if (calm >= CALM_STEPS) {
        shot.done = true;
        return true;
      }
      if (step % STEPS_PER_FRAME === 0 || isTouching) shot.keyframes.push(keyframe());
      step += 1;
    }
    if (step >= MAX_STEPS) shot.done = true;
    return shot.done;
  }

  return shot;
}

/** Runs a shot to its end. */
export function finishShot(shot: ShotSimulation): ShotSimulation {
  while (!shot.advance(STEP_SLICE));
  return shot;
}
