// The rocket that the gifts of all rooms fuel together.
import type { SuperRocketMilestone } from './wire/room-activity';

/**
 * The rocket's goals. `milestone` is the gold that must be given on the whole platform in a day. `bags` is only a text
 * on the screen.
 */
export const SUPER_ROCKET_MILESTONES: readonly SuperRocketMilestone[] = [
  { milestone: 60_000_000, label: '60M', bags: 'x1' },
  { milestone: 102_000_000, label: '102M', bags: 'x3' },
  { milestone: 120_000_000, label: '120M', bags: 'x3' },
  { milestone: 144_000_000, label: '144M', bags: 'x3' },
  { milestone: 168_000_000, label: '168M', bags: 'x3' },
  { milestone: 660_000_000, label: '660M', bags: 'x4' },
  { milestone: 840_000_000, label: '840M', bags: 'x3' },
  { milestone: 1_020_000_000, label: '1.02B', bags: 'x3' },
  { milestone: 1_440_000_000, label: '1.44B', bags: 'x3' },
  { milestone: 1_680_000_000, label: '1.68B', bags: 'x5' },
];

/**
 * For each milestone that was reached, users can start a "rain" on their screen. This many bags of gold fall, and they
 * keep what they catch.
 */
export const RAIN_BAGS = 28;
