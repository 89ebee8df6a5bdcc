// Gold for activity in rooms: once for setting one up, and every day for the tasks in them.

interface SetupQuest {
  key: string;
  title: string;
  target: number;
  rewardGold: number;
  /** For how many days the room also gets a theme, the golden stage. */
  rewardThemeDays?: number;
}

const quest = (
  key: string,
  title: string,
  target: number,
  rewardGold: number,
  more?: Partial<SetupQuest>,
): SetupQuest => ({ key, title, target, rewardGold, ...more });

export const GOLDEN_STAGE_DAYS = 3;

export const SETUP_QUESTS: readonly SetupQuest[] = [
  quest('change_name', 'Name your room', 1, 5_000),
  quest('change_cover', 'Add a cover photo', 1, 5_000),
  quest('announcement', 'Write an announcement', 1, 12_000),
  quest('change_theme', 'Choose a theme', 1, 5_000),
  quest('host_mic_5m', '5 minutes on the mic', 5, 10_000),
  quest('host_mic_10m', '10 minutes on the mic', 10, 15_000),
  quest('followers_3', '3 followers in your room', 3, 15_000, { rewardThemeDays: GOLDEN_STAGE_DAYS }),
  quest('set_room_tag_or_pwd', 'Set a tag or a PIN', 1, 5_000),
  quest('welcome_message', 'Greet your guests', 1, 8_000),
  quest('invite_seat', 'Invite somebody to a seat', 1, 10_000),
  quest('approve_raise_hand', 'Seat a raised hand', 1, 10_000),
  quest('host_mic_30m', '30 minutes on the mic', 30, 30_000),
  quest('followers_10', '10 followers in your room', 10, 30_000),
  quest('receive_first_gift', 'Receive your first gift', 1, 20_000),
  quest('play_room_game', 'Play a table game', 1, 20_000),
];

/** The total of all setup quests. */
export const SETUP_GOLD = SETUP_QUESTS.reduce((sum, { rewardGold }) => sum + rewardGold, 0);

/** Gold from the lamp, for users who have done all tasks of a day. */
export const LAMP_GOLD = 15_000;
/** The weekly chest, for users who have opened the lamp on this many days of a week. */
export const WEEK_CHEST = { gold: 75_000, days: 5 };
