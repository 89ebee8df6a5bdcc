/*
 * Draws one mission as a card with its icon, reward and progress. Two helpers first derive the
 * icon, the done state and the percentage from the quest; a single accent colour then follows from
 * the state and the type and tints the icon, the reward and the bar. The card only displays: it
 * has no button and changes nothing.
 */
import { StyleSheet, View } from 'react-native';
import type { SeasonQuest } from '@/shared/wire/season';
import { Icon, type IconName } from '@/ui/icon';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';

/**
 * The card appends two hex digits for the opacity to these colours, so each must have the form
 * `#rrggbb`. '#00f0ff' becomes '#00f0ff1f' for a background of about 12% and '#00f0ff66' for a
 * border of 40%.
 */
const GREEN = hues.green[400];
const GOLD = hues.gold.pure;
const CYAN = '#00f0ff';

/** The icons of missions whose kind or name contains a word. The first match counts. */
const BY_KIND_OR_NAME: [string, IconName][] = [
  ['login', 'calendar-outline'],
  ['mic', 'mic-outline'],
  ['gift', 'gift-outline'],
  ['game', 'game-controller-outline'],
  ['chat', 'chatbubbles-outline'],
];
/** The icons of other missions. These words are searched in the kind only. */
const BY_KIND: [string, IconName][] = [
  ['follow', 'person-add-outline'],
  ['invite', 'paper-plane-outline'],
  ['pk', 'flame-outline'],
  ['room', 'planet-outline'],
  ['host', 'planet-outline'],
];

/**
 * Goes through the first table completely before the second one, ignoring case. The kind
 * 'room_gift' therefore gets the gift icon although it also contains 'room', and a quest of the
 * kind 'room' named 'Mic time' gets the microphone. Within a table, the order of the entries
 * decides. If no word fits, the sparkles are used.
 */
function questIcon({ eventKind = '', name = '' }: Pick<SeasonQuest, 'eventKind' | 'name'>): IconName {
  const [kind, title] = [eventKind.toLowerCase(), name.toLowerCase()];
  return (
    BY_KIND_OR_NAME.find(([word]) => kind.includes(word) || title.includes(word))?.[1] ??
    BY_KIND.find(([word]) => kind.includes(word))?.[1] ??
    'sparkles-outline'
  );
}

/**
 * `isDone` is worked out from the values and not from the percentage, because rounding can reach
 * 100 early: 199 of 200 is 99.5%, which is shown as 100 although the mission isn't done. The
 * backend's `completed` is enough by itself, whatever the current value is.
 */
function questProgress({ completed, currentValue = 0, target }: SeasonQuest) {
  // The check of the target avoids a division by zero, which could make the width of the bar NaN.
  // The limits keep the bar within its frame: 15 of 10 gives 1, and a negative value gives 0.
  const fraction = target > 0 ? Math.min(1, Math.max(0, currentValue / target)) : 0;
  return { isDone: !!completed || currentValue >= target, percent: Math.round(fraction * 100) };
}

export function QuestItemCard({ quest }: { quest: SeasonQuest }) {
  // `currentValue` needs its default here as well, since the one in `questProgress` applies only
  // inside that function. Without it, the footer could read "undefined / 10".
  const { type, name, description, currentValue = 0, target, xpReward } = quest;
  // Only an explicit false counts, so a quest without this field gets no bonus label.
  const isBonus = quest.isFreePlayer === false;
  const { isDone, percent } = questProgress(quest);
  // Being done outranks the type: a finished season mission is green, not gold. Any unfinished
  // mission of another type is cyan.
  const color = isDone ? GREEN : type === 'season' ? GOLD : CYAN;
  return (
    <View style={[styles.card, isDone && styles.done]}>
      <View style={styles.top}>
        <View style={[styles.disc, { backgroundColor: `${color}1f`, borderColor: `${color}66` }]}>
          <Icon name={isDone ? 'checkmark-circle' : questIcon(quest)} size={22} color={color} />
        </View>
        <View style={styles.words}>
          <View style={styles.heading}>
            <Text style={styles.name}>{name}</Text>
            {isBonus && <Text style={styles.bonus}>BONUS</Text>}
          </View>
          {!!description && (
            <Text numberOfLines={2} style={styles.description}>
              {description}
            </Text>
          )}
        </View>
        <View style={[styles.xp, { backgroundColor: `${color}1f`, borderColor: `${color}66` }]}>
          <Icon name={isDone ? 'checkmark' : 'flash'} size={12} color={color} />
          <Text numberOfLines={1} style={[styles.xpText, { color }]}>{`+${xpReward} XP`}</Text>
        </View>
      </View>
      <View style={styles.divider} />
      <View
        accessible
        accessibilityRole="progressbar"
        accessibilityLabel={name}
        aria-valuemin={0}
        aria-valuemax={100}
        aria-valuenow={percent}
        style={styles.bar}
      >
        <View style={[styles.fill, { width: `${percent}%`, backgroundColor: color }]} />
      </View>
      <View style={styles.foot}>
        <Text style={styles.percent}>{`${percent}% completed`}</Text>
        <Text
          numberOfLines={1}
          style={[styles.count, { color: isDone ? GREEN : CYAN }]}
        >{`${currentValue} / ${target}`}</Text>
      </View>
    </View>
  );
}

/**
 * `done` replaces the border and the background of `card`, so it has to come after it in the style
 * array. `bar` clips its content and `fill` has the same height of 7, so only the width of the
 * fill shows the progress.
 */
const styles = StyleSheet.create({
  card: {
    gap: 9,
    padding: 13,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.12)',
    backgroundColor: 'rgba(16, 8, 36, 0.78)',
  },
  done: { borderColor: 'rgba(74, 222, 128, 0.45)', backgroundColor: 'rgba(12, 50, 36, 0.78)' },
  top: { flexDirection: 'row', alignItems: 'center', gap: 11 },
  disc: {
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 22,
    borderWidth: 1,
  },
  words: { flex: 1, gap: 1 },
  heading: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 6 },
  name: { flexShrink: 1, color: hues.white, fontSize: 14, lineHeight: 20, fontWeight: '800' },
  bonus: {
    paddingHorizontal: 6,
    borderRadius: 6,
    overflow: 'hidden',
    color: hues.brown[800],
    backgroundColor: GOLD,
    fontSize: 9,
    lineHeight: 14,
    fontWeight: '900',
  },
  description: { color: '#c4bddb', fontSize: 12, lineHeight: 17 },
  xp: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 3,
    paddingHorizontal: 8,
    paddingVertical: 4,
    borderRadius: 12,
    borderWidth: 1,
  },
  xpText: { fontSize: 11, lineHeight: 15, fontWeight: '800' },
  divider: { height: 1, backgroundColor: 'rgba(255, 255, 255, 0.08)' },
  bar: { height: 7, borderRadius: 4, overflow: 'hidden', backgroundColor: 'rgba(255, 255, 255, 0.12)' },
  fill: { height: 7, borderRadius: 4 },
  foot: { flexDirection: 'row', justifyContent: 'space-between' },
  percent: { color: '#c4bddb', fontSize: 11, lineHeight: 15 },
  count: { fontSize: 11, lineHeight: 15, fontWeight: '800' },
});
