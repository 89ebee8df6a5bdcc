/*
 * Draws one person of a ranking as a pressable row, with the rank on the left and the amount on
 * the right. It works nothing out itself: the amount, the chip and the reaction to a press come
 * from callbacks of the same type as those of the podium.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { RoomContributor } from '@/shared/wire/room-administration';
import { CurrencyIcon } from '@/ui/currency-icon';
import { Avatar } from '@/ui/identity/avatar';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { nameOf } from '../people/person-row';
import type { SupporterProps } from './supporter-props';

interface SupporterRowProps extends SupporterProps {
  person: RoomContributor;
  /**
   * Shown and read out as it is, so callers pass the final number and not an index that starts at
   * zero.
   */
  rank: number;
  /** Shown below the name. */
  detail: ReactNode;
}

/**
 * React Native allows bare strings only inside a text, so a string in `detail` gets wrapped, while
 * other nodes bring their own. Unlike on the podium, the chip lies inside the pressable here. The
 * row still reacts to presses then, but no longer has the button role.
 */
export const SupporterRow = ({ person, rank, detail, amountOf, chipOf, onPress }: SupporterRowProps) => (
  <Pressable
    // The chip is a button itself, and buttons must not be nested.
    accessibilityRole={chipOf ? undefined : 'button'}
    accessibilityLabel={`${rank}. ${nameOf(person)}`}
    onPress={() => onPress(person)}
    style={styles.row}
  >
    <Text style={styles.rank}>{rank}</Text>
    <Avatar
      size={42}
      uri={person.avatarUrl}
      avatarFrame={person.avatarFrame}
      userId={person.userId}
      label={nameOf(person)}
      animated={false}
    />
    <View style={styles.texts}>
      <Text numberOfLines={1} style={styles.name}>
        {nameOf(person)}
      </Text>
      {typeof detail === 'string' ? <Text style={styles.detail}>{detail}</Text> : detail}
    </View>
    {chipOf?.(person)}
    <View style={styles.amount}>
      <CurrencyIcon type="gold" size={13} />
      <Text style={styles.coins}>{amountOf(person)}</Text>
    </View>
  </Pressable>
);

/**
 * `texts` takes up the free width, which pushes the chip and the amount to the right edge and
 * makes long names end early.
 */
const styles = StyleSheet.create({
  row: {
    minHeight: 62,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 15,
    paddingHorizontal: 12,
    borderRadius: 16,
    backgroundColor: 'rgba(255, 255, 255, 0.05)',
  },
  rank: {
    minWidth: 24,
    fontSize: 15,
    lineHeight: 21,
    fontWeight: '800',
    textAlign: 'center',
    color: hues.lilac[600],
  },
  texts: { flex: 1, alignItems: 'flex-start', gap: 3 },
  name: { maxWidth: '100%', fontSize: 15, lineHeight: 21, fontWeight: '700', color: hues.white },
  detail: { fontSize: 12, lineHeight: 17, color: hues.lilac[600] },
  amount: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  coins: { fontSize: 14, lineHeight: 20, fontWeight: '800', color: hues.yellow[400] },
});
