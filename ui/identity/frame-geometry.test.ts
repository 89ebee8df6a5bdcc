import { customFrameLayout, getCustomFrameDef, plaqueText } from './custom-frames';
import { type FrameMeasures, type FrameNames, frameBox } from './frame-geometry';

const ring = { width: 240, height: 240, holeD: 160, holeCx: 120, holeCy: 120 };

test.each<[string, FrameMeasures, FrameNames, number[]]>([
  ['a plausible hole', ring, {}, [-10, -10, 64, 64]],
  ['a hole larger than the frame', { ...ring, holeD: 300 }, {}, [-8, -8, 59, 59]],
  ['a centre far off the middle', { ...ring, holeCx: 10 }, {}, [-10, -10, 64, 64]],
  ['no measures at all', {}, {}, [-8, -8, 59, 59]],
  ["the richest user's crown", { id: 'rank/ui/rank_top_wealth_avatar_frame_top1' }, {}, [0, -11, 44, 56]],
  ["an agency leader's, named by the caller", ring, { avatarFrame: 'agency_leader_x' }, [-16, -15, 75, 75]],
  ['the reward of the largest rocket', { ...ring, id: 'rocket_5_avatar_frame' }, {}, [-2, -2, 49, 49]],
])('places the frame of an avatar of 44 points: %s', (_case, record, names, [left, top, width, height]) => {
  expect(frameBox(44, record, names)).toEqual({ left, top, width, height });
});

test('finds a custom frame by its id, with or without a prefix', () => {
  expect(getCustomFrameDef('crystal_fire_palace')?.id).toBe('crystal_fire_palace');
  expect(getCustomFrameDef('custom:crystal_fire_palace')?.id).toBe('crystal_fire_palace');
  expect(['custom:', 'none', 'constructor', null].map(getCustomFrameDef)).toEqual([null, null, null, null]);
});

test('places a custom frame and its plaque around an avatar', () => {
  const def = getCustomFrameDef('crystal_fire_palace')!;
  expect(customFrameLayout(def, 110)).toEqual({
    frame: { left: -50, top: -39, width: 209, height: 209 },
    plaque: { left: 9, top: 111, width: 94, height: 17 },
    fontSize: 12,
  });
});

test("shows the chosen text on the plaque, or else the user's name", () => {
  expect(plaqueText({ text: ' Queen ' }, 'Asha')).toBe('Queen');
  expect(plaqueText({ text: ' ' }, 'Asha')).toBe('Asha');
  expect(plaqueText(null, '…')).toBe('');
});
