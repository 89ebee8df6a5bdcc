/*
 * Draws the top three of a ranking as steps of different heights. A fixed table sets the order on
 * screen and the look of each step, and the rank in it picks the person from the list. All places
 * receive the same callbacks, which supply the amount, an optional chip and the reaction to a
 * press. A place without a person keeps its step and shows a dashed circle above it.
 */
import { StyleSheet, View } from 'react-native';
import type { RoomContributor } from '@/shared/wire/room-administration';
import { CurrencyIcon } from '@/ui/currency-icon';
import { Avatar } from '@/ui/identity/avatar';
import { down, gradient } from '@/ui/identity/gradient';
import { leftToRight } from '@/ui/identity/left-to-right';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, fonts, hues } from '@/ui/theme';
import { nameOf } from '../people/person-row';
import type { SupporterProps } from './supporter-props';

interface Step {
  /**
   * Also the position in `people`, counted from one: the middle step has rank 1 and shows
   * `people[0]`, the left one has rank 2 and shows `people[1]`.
   */
  rank: 1 | 2 | 3;
  /**
   * Also the diameter of the dashed circle, so an empty place takes the room of the avatar. A size
   * of 58 gives a corner radius of 29.
   */
  avatarSize: number;
  /**
   * The places are aligned at the bottom, so these heights alone set the tops apart: 95 puts the
   * first step 20 above the second with its 75.
   */
  height: number;
  rankColor: string;
  /**
   * Colours for the gradient on the front of the step, passed through `down`.
   */
  metal: string[];
}

/** The steps of the podium, from left to right. */
const STEPS: Step[] = [
  {
    rank: 2,
    avatarSize: 58,
    height: 75,
    rankColor: hues.slate[500],
    metal: [hues.slate[300], hues.slate[500], '#2c3648'],
  },
  {
    rank: 1,
    avatarSize: 70,
    height: 95,
    rankColor: hues.yellow[500],
    metal: [hues.amber[200], hues.yellow[500], '#7a4b05'],
  },
  {
    rank: 3,
    avatarSize: 54,
    height: 60,
    rankColor: hues.amber[700],
    metal: ['#f0a46b', hues.amber[700], '#5a2808'],
  },
];

interface PodiumProps extends SupporterProps {
  /**
   * Must be ordered from the highest rank down, because nothing is sorted here. Entries after the
   * third are ignored.
   */
  people: RoomContributor[];
}

/** The three people who have given the most. */
export const Podium = ({ people, ...shared }: PodiumProps) => (
  <View style={[styles.podium, leftToRight]}>
    <View style={styles.light} />
    {STEPS.map((step) => (
      <Place key={step.rank} step={step} person={people[step.rank - 1]} {...shared} />
    ))}
  </View>
);

interface PlaceProps extends SupporterProps {
  step: Step;
  /**
   * Undefined if the ranking is shorter than the rank. With two people, `people[2]` doesn't exist,
   * and the step on the right stays empty.
   */
  person?: RoomContributor;
}

/**
 * The chip stands beside the pressable and not inside it, so it can handle its own presses. An
 * empty place has neither, which means `onPress` and the other callbacks never run without a
 * person.
 */
function Place({ step, person, amountOf, chipOf, onPress }: PlaceProps) {
  const { rank, avatarSize, height, rankColor, metal } = step;
  // First place gets the crown, the animated avatar, the golden texts and the larger number. The
  // other two differ only by the values in their `Step`.
  const isFirst = rank === 1;
  return (
    <View style={styles.place}>
      {person ? (
        <Pressable
          accessibilityLabel={`${rank}. ${nameOf(person)}`}
          onPress={() => onPress(person)}
          style={styles.person}
        >
          {isFirst && <Text style={styles.crown}>👑</Text>}
          <Avatar
            size={avatarSize}
            uri={person.avatarUrl}
            avatarFrame={person.avatarFrame}
            isAnonymous={nameOf(person) === 'Anonymous'}
            animated={isFirst}
          />
          <Text style={[styles.tag, { backgroundColor: rankColor }]}>{rank}</Text>
          <Text numberOfLines={1} style={[styles.name, isFirst && styles.golden]}>
            {nameOf(person)}
          </Text>
          <View style={styles.amount}>
            <CurrencyIcon type="gold" size={isFirst ? 12 : 11} />
            <Text numberOfLines={1} style={[styles.coins, isFirst && styles.golden]}>
              {amountOf(person)}
            </Text>
          </View>
        </Pressable>
      ) : (
        <View
          style={[styles.nobody, { width: avatarSize, height: avatarSize, borderRadius: avatarSize / 2 }]}
        >
          <Text style={styles.dash}>-</Text>
        </View>
      )}
      {person && chipOf?.(person)}
      <View style={[styles.step, { height }, gradient(down(metal))]}>
        <Text style={[styles.number, isFirst && styles.firstNumber]}>{rank}</Text>
      </View>
    </View>
  );
}

/**
 * `light` is the first child and positioned absolutely, so it lies behind the places, and it lets
 * touches through. The negative margin of `tag` pulls the rank badge up over the lower edge of the
 * avatar, and its `zIndex` keeps it in front.
 */
const styles = StyleSheet.create({
  podium: {
    flexDirection: 'row',
    alignItems: 'flex-end',
    justifyContent: 'center',
    gap: 8,
    paddingTop: 26,
    paddingHorizontal: 12,
  },
  light: {
    ...StyleSheet.absoluteFill,
    ...gradient(
      'radial-gradient(ellipse 46% 52% at 50% 50%, rgba(255, 200, 77, 0.26), rgba(255, 200, 77, 0))',
    ),
    pointerEvents: 'none',
  },
  place: { flex: 1, maxWidth: 132, alignItems: 'center', gap: 8 },
  person: { alignSelf: 'stretch', alignItems: 'center' },
  crown: { marginBottom: 2, fontSize: 22, lineHeight: 28 },
  tag: {
    minWidth: 24,
    marginTop: -6,
    overflow: 'hidden',
    zIndex: 20,
    borderRadius: 11,
    fontSize: 12,
    lineHeight: 22,
    fontWeight: '900',
    textAlign: 'center',
    color: hues.white,
  },
  name: {
    maxWidth: '100%',
    marginTop: 4,
    fontSize: 13.5,
    lineHeight: 19,
    fontWeight: '700',
    color: hues.white,
  },
  golden: { color: hues.yellow[400] },
  amount: { maxWidth: '100%', flexDirection: 'row', alignItems: 'center', gap: 3 },
  coins: { flexShrink: 1, fontSize: 12, lineHeight: 17, fontWeight: '700', color: hues.lilac[600] },
  nobody: {
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1.5,
    borderStyle: 'dashed',
    borderColor: 'rgba(255, 255, 255, 0.22)',
    backgroundColor: 'rgba(255, 255, 255, 0.04)',
  },
  dash: { fontSize: 18, lineHeight: 25, color: colors.text.faint },
  step: {
    alignSelf: 'stretch',
    alignItems: 'center',
    paddingTop: 8,
    borderTopLeftRadius: 14,
    borderTopRightRadius: 14,
    boxShadow: 'inset 0px 2px 1px rgba(255, 255, 255, 0.45)',
  },
  number: {
    fontFamily: fonts.displayExtraBold,
    fontSize: 26,
    lineHeight: 36,
    color: 'rgba(20, 8, 40, 0.72)',
  },
  firstNumber: { fontSize: 38, lineHeight: 52, color: 'rgba(70, 36, 0, 0.82)' },
});
