// The missions of a season.

/** Everything that missions can count. */
export type Deed =
  'login' | 'mic' | 'gift' | 'chat' | 'follow' | 'game' | 'room' | 'pk' | 'recharge' | 'host';

export interface Mission {
  /**
   * Built from the type and the deed, so each type can hold only one mission per deed.
   */
  id: string;
  type: 'daily' | 'season';
  deed: Deed;
  name: string;
  description: string;
  /**
   * The unit depends on the deed: minutes for `mic` and `host`, days for the seasonal `login`, and
   * otherwise a number of actions.
   */
  target: number;
  xp: number;
  /** The mission requires coins, or a room of one's own. */
  isBonus?: boolean;
}

/**
 * `daily('mic', …)` gets the id `daily_mic`. A second daily mission for the same deed would get
 * the same id.
 */
const daily = (deed: Deed, target: number, xp: number, name: string, description: string): Mission => ({
  id: `daily_${deed}`,
  type: 'daily',
  deed,
  name,
  description,
  target,
  xp,
});
/**
 * The different prefix lets a deed such as `mic` serve both a daily and a seasonal mission.
 * `isBonus` stays undefined unless it is passed.
 */
const seasonal = (
  deed: Deed,
  target: number,
  xp: number,
  name: string,
  description: string,
  isBonus?: boolean,
): Mission => ({ id: `season_${deed}`, type: 'season', deed, name, description, target, xp, isBonus });

/**
 * The daily missions add up to 900 XP a day. The seasonal ones add up to 7,300, of which 3,300
 * come from bonus missions.
 */
export const MISSIONS: Mission[] = [
  daily('login', 1, 100, 'Daily Login', 'Open the Season Pass today.'),
  daily('mic', 10, 200, 'On the Mic', 'Spend 10 minutes on a seat in any voice room.'),
  daily('chat', 10, 140, 'Keep the Chat Going', 'Write 10 messages in voice rooms.'),
  daily('gift', 3, 140, 'Little Surprises', 'Send 3 gifts in voice rooms. Free gifts count.'),
  daily('follow', 2, 100, 'New Faces', 'Follow 2 people you have not followed today.'),
  daily('room', 3, 100, 'Room Hopper', 'Visit 3 different voice rooms.'),
  daily('game', 3, 120, 'Game On', 'Join 3 games with a buy-in.'),
  seasonal('login', 10, 1_000, 'Loyal Login', 'Come back on 10 days of this season.'),
  seasonal('mic', 120, 1_500, 'Voice of the Season', 'Spend 120 minutes on the mic.'),
  seasonal('chat', 150, 1_000, 'Life of the Party', 'Write 150 messages in voice rooms.'),
  seasonal('pk', 5, 500, 'Battle Supporter', 'Send 5 gifts in rooms that are in a PK battle.'),
  seasonal('gift', 50, 1_500, 'Generous Heart', 'Send 50 gifts in voice rooms.', true),
  seasonal('host', 60, 1_000, 'The Perfect Host', 'Sit 60 minutes on the owner seat of your own room.', true),
  seasonal('recharge', 1, 800, 'Fresh Supplies', 'Recharge your wallet once.', true),
];
