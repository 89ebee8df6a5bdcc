/*
 * Gives each task id the icon, colour, text, target and place to show for it. `kindOf` is the way
 * in: it looks the id up in a fixed table and returns a generic kind for ids not listed there, so
 * callers need no missing case. The kinds are built once at load and shared by all callers, so
 * they must not be modified.
 */
import type { IconName } from '@/ui/icon';
import { hues } from '@/ui/theme';

/** Where the user does a task: in another sheet, on a seat, or in the room, for which this sheet only has to close. */
export type QuestPlace = 'settings' | 'theme' | 'invite' | 'mic' | 'close';

/**
 * `target` counts in the task's own unit: minutes for the mic tasks, followers for the follower
 * tasks, and 1 for a single action.
 */
export interface QuestKind {
  icon: IconName;
  color: string;
  description: string;
  target: number;
  place: QuestPlace;
}

/**
 * Colour and description are both plain strings, so swapping them still compiles; keep to the
 * order.
 */
const kind = (
  icon: IconName,
  color: string,
  description: string,
  target: number,
  place: QuestPlace,
): QuestKind => ({ icon, color, description, target, place });

/**
 * The keys are plain strings to the type checker, so a misspelt id compiles and its task silently
 * shows the generic kind.
 */
const NEWBIE_TASK_KINDS: Record<string, QuestKind> = {
  change_name: kind('create-outline', hues.sky[400], 'Set a unique, memorable room title', 1, 'settings'),
  change_cover: kind(
    'image-outline',
    hues.pink[400],
    'Upload an eye-catching room cover photo',
    1,
    'settings',
  ),
  announcement: kind(
    'megaphone-outline',
    hues.amber[400],
    'Set a room description or welcome notice',
    1,
    'settings',
  ),
  change_theme: kind(
    'color-palette-outline',
    hues.purple[400],
    'Switch to any custom room theme',
    1,
    'theme',
  ),
  host_mic_5m: kind('mic-outline', hues.emerald[400], 'Spend 5 minutes speaking on the mic', 5, 'mic'),
  host_mic_10m: kind('radio-outline', hues.violet[400], 'Spend 10 minutes speaking on the mic', 10, 'mic'),
  followers_3: kind('people-outline', '#fb7185', 'Have 3 of your followers join your room', 3, 'invite'),
  set_room_tag_or_pwd: kind(
    'lock-closed-outline',
    hues.blue[400],
    'Set room password or custom tag',
    1,
    'settings',
  ),
  welcome_message: kind(
    'chatbox-ellipses-outline',
    '#a3e635',
    'Set room rules or welcome notice',
    1,
    'settings',
  ),
  invite_seat: kind(
    'person-add-outline',
    hues.pink[400],
    'Invite a listener to take a seat on mic',
    1,
    'invite',
  ),
  approve_raise_hand: kind(
    'hand-left-outline',
    hues.amber[400],
    'Approve a raise-hand seat request',
    1,
    'close',
  ),
  host_mic_30m: kind('mic', hues.emerald[500], 'Host and speak on mic for 30 minutes', 30, 'mic'),
  followers_10: kind('people', hues.pink[500], 'Have 10 of your followers enter the room', 10, 'invite'),
  receive_first_gift: kind(
    'gift-outline',
    hues.amber[500],
    'Receive your first gift in the room',
    1,
    'close',
  ),
  play_room_game: kind(
    'game-controller-outline',
    hues.violet[500],
    'Play any table game started from room',
    1,
    'close',
  ),
};

const OTHER_KIND = kind('sparkles-outline', hues.gold.pure, 'Complete this host quest', 1, 'close');

/**
 * The own-property check matters for ids such as `constructor`, which a plain lookup would find on
 * the object's prototype. The `!` only repeats to the type checker what the check has established.
 */
export const kindOf = (taskId: string): QuestKind =>
  Object.hasOwn(NEWBIE_TASK_KINDS, taskId) ? NEWBIE_TASK_KINDS[taskId]! : OTHER_KIND;
