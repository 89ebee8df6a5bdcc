/*
 * Shows one or two people side by side, with an arrow from the first to the second. `WhoToWhom`
 * spreads each `Side` into the same `Person` component, so both halves follow the same rules for
 * missing data. Without `whom`, the arrow disappears too and the first person fills the row.
 */
import { StyleSheet, View } from 'react-native';
import type { ConsolePerson } from '@/shared/wire/admin-content';
import { Icon } from '@/ui/icon';
import { Avatar } from '@/ui/identity/avatar';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';
import { nameOf } from '../person';

interface Side {
  heading: string;
  /** Shown below the name. */
  id: string;
  /**
   * If missing, the avatar gets no picture, frame or user id. The `id` line stays, because it
   * doesn't come from here.
   */
  person?: ConsolePerson | null;
  /** Shown if the person has no name, or the account is deleted. */
  otherwise: string;
  /**
   * An extra line below the id. Null and an empty string both leave it out.
   */
  fact?: string | null;
}

/** Who did or requested something, and whom it concerns. */
export const WhoToWhom = ({ who, whom }: { who: Side; whom?: Side | null }) => (
  <View style={styles.people}>
    <Person {...who} />
    {whom && (
      <>
        <Icon name="arrow-forward" size={16} color="#7c7399" style={styles.arrow} />
        <Person {...whom} />
      </>
    )}
  </View>
);

function Person({ heading, id, person, otherwise, fact }: Side) {
  // Uses `||` rather than `??`, so that an empty name gives way to `otherwise` too. The avatar's
  // label uses the same result.
  const name = nameOf(person) || otherwise;
  return (
    <View style={styles.side}>
      <Text style={styles.heading}>{heading}</Text>
      <View style={styles.person}>
        <Avatar
          uri={person?.avatarUrl}
          frame={person?.avatarFrame}
          userId={person?.userId}
          label={name}
          size={30}
          animated={false}
        />
        <View style={styles.words}>
          <Text numberOfLines={1} style={styles.name}>
            {name}
          </Text>
          <Text numberOfLines={1} style={styles.fact}>
            {`ID: ${id}`}
          </Text>
          {!!fact && (
            <Text numberOfLines={1} style={styles.fact}>
              {fact}
            </Text>
          )}
        </View>
      </View>
    </View>
  );
}

/**
 * `flex: 1` on `side` gives both people equal widths. On `words` it limits the text to the space
 * beside the avatar, so that long names are cut to one line.
 */
const styles = StyleSheet.create({
  people: { flexDirection: 'row', gap: 6 },
  arrow: { alignSelf: 'center' },
  side: { flex: 1, gap: 9 },
  heading: { color: colors.text.faint, fontSize: 11, lineHeight: 15, fontWeight: '700' },
  // Leaves room for avatar frames, which extend beyond the pictures.
  person: { flexDirection: 'row', alignItems: 'center', gap: 15, paddingStart: 7 },
  words: { flex: 1 },
  name: { color: hues.white, fontSize: 13, lineHeight: 18, fontWeight: '800' },
  fact: { color: hues.lilac[700], fontSize: 11.5, lineHeight: 16 },
});
