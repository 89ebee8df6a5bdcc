// Frames that VIP and SVIP users can engrave with a name of their choice.
import { env } from '@/config/env';
import { realName } from './avatar-content';
import { FRAME_OVERLAP, type FrameBox } from './frame-geometry';

/** Avatars with a custom frame are drawn at this scale. Screens reserve space by the same factor. */
export const CUSTOM_FRAME_DISPLAY_SCALE = 0.7;

export interface CustomFrameDef {
  id: string;
  name: string;
  track: 'vip' | 'svip';
  /** The lowest tier of the track that may use the frame. */
  minTier: number;
  assetId: string;
  svgaUrl: string;
  posterUrl: string;
  width: number;
  height: number;
  /** Diameter and centre of the hole for the avatar, in the frame's own pixels. */
  holeD: number;
  holeCx: number;
  holeCy: number;
  /** Position of the name, as fractions of the frame. */
  plaque: { x1: number; x2: number; y1: number; y2: number };
}

const filesOf = (name: string) => {
  const assetId = `frames/avatar_animated_svga/${name}`;
  const address = `${env.cdnBaseUrl}/v2/${assetId}`;
  return { assetId, svgaUrl: `${address}.svga`, posterUrl: `${address}.poster.webp` };
};

export const CUSTOM_FRAMES: Record<string, CustomFrameDef> = {
  crystal_fire_palace: {
    id: 'crystal_fire_palace',
    name: 'VIP Custom Frame',
    track: 'vip',
    minTier: 3,
    ...filesOf('frame_crystal_fire_palace'),
    width: 300,
    height: 300,
    holeD: 153,
    holeCx: 150,
    holeCy: 135,
    plaque: { x1: 0.28, x2: 0.73, y1: 0.72, y2: 0.8 },
  },
  pink_crystal_royal: {
    id: 'pink_crystal_royal',
    name: 'SVIP Custom Frame',
    track: 'svip',
    minTier: 5,
    ...filesOf('frame_pink_crystal_royal'),
    width: 300,
    height: 300,
    holeD: 139,
    holeCx: 150,
    holeCy: 144,
    plaque: { x1: 0.26, x2: 0.72, y1: 0.725, y2: 0.795 },
  },
};

const PREFIX = 'custom:';

export const isCustomFrameReference = (reference?: string | null): reference is string =>
  typeof reference === 'string' && reference.startsWith(PREFIX);

export function getCustomFrameDef(idOrReference?: string | null): CustomFrameDef | null {
  if (!idOrReference) return null;
  const id = isCustomFrameReference(idOrReference) ? idOrReference.slice(PREFIX.length) : idOrReference;
  return Object.hasOwn(CUSTOM_FRAMES, id) ? CUSTOM_FRAMES[id]! : null;
}

/** The user's choices for a custom frame. */
export interface CustomFrameChoice {
  frameId?: string | null;
  /** Another field for the id, used if nothing else names the frame. */
  ring?: string | null;
  text?: string | null;
}

/** The text on the plaque, or an empty string. */
export const plaqueText = (choice?: CustomFrameChoice | null, defaultName?: string | null): string =>
  choice?.text?.trim() || realName(defaultName);

/** The boxes of frame and plaque around an avatar of this size, and the size of the plaque's letters. */
export function customFrameLayout(def: CustomFrameDef, size: number) {
  const scale = (size * FRAME_OVERLAP) / def.holeD;
  // Adding 0 turns -0 into 0.
  const round = (value: number) => Math.round(value) + 0;
  const frame: FrameBox = {
    left: round(size / 2 - def.holeCx * scale),
    top: round(size / 2 - def.holeCy * scale),
    width: round(def.width * scale),
    height: round(def.height * scale),
  };
  const { x1, x2, y1, y2 } = def.plaque;
  const plaque: FrameBox = {
    left: round(frame.left + x1 * frame.width),
    top: round(frame.top + y1 * frame.height),
    width: round((x2 - x1) * frame.width),
    height: round((y2 - y1) * frame.height),
  };
  return { frame, plaque, fontSize: round(plaque.height * 0.7) };
}
