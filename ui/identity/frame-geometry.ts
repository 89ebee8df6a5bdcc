// Computes where a frame lies around a picture, from the frame's measurements.
import { textOf } from '@/lib/api/json';

/** The frame's hole is drawn a little smaller than the picture, so that no gap shows between them. */
export const FRAME_OVERLAP = 0.97;

export const COIN_SELLER_FRAME_SCALE = 1;

export interface FramePlacement {
  mirrorX: boolean;
}

export const FRAME_PLACEMENT: Record<string, FramePlacement> = {
  new_joiner_frame: { mirrorX: false },
  'role_items/new_joinee/frame': { mirrorX: false },
};

/** Finds the special placement of a frame, if it has one. `frameKey` may also just contain the key of the entry. */
export function getFramePlacement(frameKey: string): FramePlacement | null {
  if (!frameKey) return null;
  const known = Object.hasOwn(FRAME_PLACEMENT, frameKey)
    ? frameKey
    : Object.keys(FRAME_PLACEMENT).find((key) => frameKey.includes(key));
  return known === undefined ? null : FRAME_PLACEMENT[known]!;
}

/** The measures of a frame picture, in its own pixels. */
export interface FrameMeasures {
  id?: string;
  url?: string;
  width?: number;
  height?: number;
  /** Diameter and centre of the hole in which the picture sits. */
  holeD?: number;
  holeCx?: number;
  holeCy?: number;
}

/** The names by which a caller may have referred to the frame. */
export interface FrameNames {
  frame?: string | null;
  avatarFrame?: string | null;
  reference?: string;
}

export interface FrameBox {
  left: number;
  top: number;
  width: number;
  height: number;
}

type FullMeasures = Required<Pick<FrameMeasures, 'width' | 'height' | 'holeD' | 'holeCx' | 'holeCy'>>;

const TOP_1: FullMeasures = { width: 74, height: 95, holeD: 72, holeCx: 37, holeCy: 56 };
const TOP_2_OR_3: FullMeasures = { width: 60, height: 74, holeD: 58, holeCx: 30, holeCy: 42 };
const AGENCY_LEADER: FullMeasures = { width: 300, height: 300, holeD: 170, holeCx: 150, holeCy: 147 };

const WEALTH_FRAMES: Record<string, FullMeasures> = {
  'rank/ui/rank_top_wealth_avatar_frame_top1': TOP_1,
  'rank/ui/rank_top_wealth_avatar_frame_top2': TOP_2_OR_3,
  'rank/ui/rank_top_wealth_avatar_frame_top3': TOP_2_OR_3,
};

/** Assumed for frames without usable measures: their side, and the hole's diameter as a share of it. */
const USUAL_SIDE = 240;
const USUAL_HOLE = 0.72;

const has = (text: string | null | undefined, part: string) => textOf(text).includes(part);

function measuresOf(record: FrameMeasures, names: FrameNames): FrameMeasures {
  const wealth = WEALTH_FRAMES[record.id ?? ''];
  if (wealth && (!record.holeD || !record.width)) return wealth;
  const isAgencyLeader =
    has(record.id, 'frame_agency_leader') ||
    has(record.url, 'frame_agency_leader') ||
    [names.frame, names.avatarFrame, names.reference].some((name) => has(name, 'agency_leader'));
  return isAgencyLeader ? AGENCY_LEADER : record;
}

export const frameKeyOf = (record: FrameMeasures, { frame, avatarFrame, reference }: FrameNames): string =>
  record.id || frame || avatarFrame || reference || '';

/** An additional scale for frames that look too large or too small when their hole fits the picture; else 1. */
function correction(record: FrameMeasures, names: FrameNames): number {
  const key = frameKeyOf(record, names);
  const coinSeller = /coin_?seller/i.test(`${key} ${record.url ?? ''}`) ? COIN_SELLER_FRAME_SCALE : 1;
  const isFlowerRing =
    has(record.id, 'frame_gold_flower_ring') ||
    has(record.url, 'frame_gold_flower_ring') ||
    has(names.frame, 'gold_flower_ring') ||
    has(names.avatarFrame, 'gold_flower_ring');
  if (isFlowerRing) return 1.06 * coinSeller;
  const isTopRocket =
    has(key, 'rocket/rewards/frames/5') || has(key, 'rocket_5') || has(record.url, 'rocket/rewards/frames/5');
  return (isTopRocket ? 0.76 : 1) * coinSeller;
}

// Adding 0 turns -0 into 0.
const rounded = (value: number, otherwise: number) =>
  Number.isFinite(value) ? Math.round(value) + 0 : otherwise;

/** The box of the frame picture, relative to the box of an avatar of this size. */
export function frameBox(size: number, record: FrameMeasures, names: FrameNames = {}): FrameBox {
  const measures = measuresOf(record, names);
  const width = measures.width || USUAL_SIDE;
  const height = measures.height || USUAL_SIDE;
  const side = Math.max(1, Math.min(width, height));

  const ratio = (measures.holeD || 0) / side;
  const isPlausible = ratio >= 0.25 && ratio <= 0.99;
  const centre = (value: number | undefined, length: number) =>
    isPlausible && value !== undefined && Math.abs(value - length / 2) <= length * 0.25 ? value : length / 2;
  const usual = USUAL_HOLE * side;
  const hole = isPlausible ? measures.holeD! : usual;

  const diameter = hole > 0 && Number.isFinite(hole) ? hole : Math.max(1, usual);
  const wantedScale = ((size * FRAME_OVERLAP) / diameter) * correction(record, names);
  const scale = wantedScale > 0 && Number.isFinite(wantedScale) ? wantedScale : 1;
  return {
    left: rounded(size / 2 - centre(measures.holeCx, width) * scale, 0),
    top: rounded(size / 2 - centre(measures.holeCy, height) * scale, 0),
    width: Math.max(0, rounded(width * scale, size)),
    height: Math.max(0, rounded(height * scale, size)),
  };
}
