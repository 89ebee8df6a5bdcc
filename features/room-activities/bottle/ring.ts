// Geometry of the seats around the bottle, and of its spin. Angles are in radians, clockwise, with -π/2 at
// the top.
export const SUPER_SEAT_INDEX = 100;
export const MIN_READABLE_AVATAR_SIZE = 28;

/** Space above and below the ring together, or to its left and right. */
const MARGIN = 24;
const MIN_GAP = 4;
const MIN_RADIUS = 30;
const TOP = -Math.PI / 2;
const EXTRA_TURNS = 3;
const [SMALLEST_BOTTLE, LARGEST_BOTTLE] = [64, 150];

export interface RingPosition {
  ringIndex: number;
  angle: number;
  /** The centre of the seat, and its top left corner. */
  cx: number;
  cy: number;
  x: number;
  y: number;
}

export interface BottleRing {
  /** Whether the seats are large enough to be readable. */
  canFit: boolean;
  ringCount: number;
  radius: number;
  centerX: number;
  centerY: number;
  avatarSize: number;
  positions: RingPosition[];
}

export const getRingCount = (seatCount: number, hasSuperSeat: boolean): number =>
  seatCount + Number(hasSuperSeat);

function preferredAvatar(ringCount: number): number {
  if (ringCount <= 4) return 64;
  if (ringCount <= 6) return 56;
  if (ringCount <= 10) return 48;
  return ringCount <= 14 ? 38 : 34;
}

export function computeBottleRing(
  ringCount: number,
  width: number,
  height: number,
  minimum = MIN_READABLE_AVATAR_SIZE,
): BottleRing {
  const [centerX, centerY] = [width / 2, height / 2];
  if (ringCount <= 0 || width <= 0 || height <= 0)
    return { canFit: false, ringCount, radius: 0, centerX, centerY, avatarSize: 0, positions: [] };

  const side = Math.min(width, height);
  /** Half the distance between neighbouring seats, for a radius of 1. */
  const halfChord = Math.sin(Math.PI / Math.max(2, ringCount));
  const radiusOf = (size: number) => (side - size - MARGIN) / 2;
  let avatarSize = preferredAvatar(ringCount);
  if (2 * radiusOf(avatarSize) * halfChord < avatarSize + MIN_GAP) {
    // Avatars may become smaller than the minimum. Then `canFit` is false.
    const fitted = Math.floor(((side - MARGIN) * halfChord - MIN_GAP) / (1 + halfChord));
    avatarSize = Math.max(minimum - MIN_GAP, Math.min(avatarSize, fitted));
  }
  const radius = radiusOf(avatarSize);
  const positions = Array.from({ length: ringCount }, (_, ringIndex) => {
    const angle = ringPositionToAngle(ringIndex, ringCount);
    const [cx, cy] = [centerX + radius * Math.cos(angle), centerY + radius * Math.sin(angle)];
    return {
      ringIndex,
      angle,
      cx: Math.round(cx),
      cy: Math.round(cy),
      x: Math.round(cx - avatarSize / 2),
      y: Math.round(cy - avatarSize / 2),
    };
  });
  return {
    canFit: avatarSize >= minimum && radius >= MIN_RADIUS && 2 * radius * halfChord >= avatarSize,
    ringCount,
    radius: Math.round(radius),
    centerX,
    centerY,
    avatarSize,
    positions,
  };
}

export const computeBottleSize = (radius: number, avatarSize: number): number =>
  Math.max(SMALLEST_BOTTLE, Math.min(LARGEST_BOTTLE, Math.round((2 * radius - avatarSize - 16) * 0.9)));

/** At 0 the bottle is upright, with its neck at the top. */
export const angleToBottleDegrees = (angle: number): number => ((angle - TOP) * 180) / Math.PI;

const withinOneTurn = (degrees: number): number => ((degrees % 360) + 360) % 360;

/** Always turns clockwise: the extra turns, and then less than one more. */
export const computeSpinTargetDegrees = (current: number, angle: number, turns = EXTRA_TURNS): number =>
  current + withinOneTurn(withinOneTurn(angleToBottleDegrees(angle)) - withinOneTurn(current)) + 360 * turns;

export const ringPositionToAngle = (position: number, ringCount: number): number =>
  ringCount <= 0 ? TOP : (2 * Math.PI * position) / ringCount + TOP;

/** The super seat comes last. */
export const seatIndexToRingPosition = (
  seatIndex: number,
  seatCount: number,
  _hasSuperSeat: boolean,
): number => (seatIndex === SUPER_SEAT_INDEX ? seatCount : seatIndex);

export const seatIndexToAngle = (seatIndex: number, seatCount: number, hasSuperSeat: boolean): number =>
  ringPositionToAngle(
    seatIndexToRingPosition(seatIndex, seatCount, hasSuperSeat),
    getRingCount(seatCount, hasSuperSeat),
  );

/** Not called yet: the server sends the angle. */
export const computeTargetAngle = (
  seatIndex: number,
  seatCount: number,
  hasSuperSeat: boolean,
  turns: number,
): number => seatIndexToAngle(seatIndex, seatCount, hasSuperSeat) + 2 * Math.PI * turns;
