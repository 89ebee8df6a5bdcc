// How the console shows users: a line of details, their ranks, and buttons below.

import { Image } from 'expo-image';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Icon, type IconName } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { usernameAndId } from '../region';

interface PortraitProps {
  uri?: string | null;
  size?: number;
  /** For agencies. */
  isSquare?: boolean;
}

/**
 * The icon lies under the picture, so it shows when there is no uri and stays visible until the
 * picture is drawn over it.
 */
export function Portrait({ uri, size = 44, isSquare }: PortraitProps) {
  // Frame and picture share these numbers so that their corners match. At the default size of 44
  // the radius is 22, which gives a circle, while a square keeps a radius of 12 at any size.
  const shape = { width: size, height: size, borderRadius: isSquare ? 12 : size / 2 };
  return (
    <View style={[styles.portrait, shape]}>
      <Icon name={isSquare ? 'business' : 'person'} size={size * 0.5} color="#6d6390" />
      {uri ? <Image source={uri} contentFit="cover" style={[StyleSheet.absoluteFill, shape]} /> : null}
    </View>
  );
}

interface PersonProps {
  person: {
    avatarUrl?: string | null;
    displayName?: string;
    username?: string;
    displayId?: string;
    officialTier?: string | null;
    vipTier?: number;
    svipTier?: number;
  };
  isBanned?: boolean;
  /** Shown if the user has no official tier. */
  tier?: string;
  /**
   * Leaves out the VIP chip only. An SVIP chip is still shown.
   */
  hideVip?: boolean;
  /**
   * Placed at the end of the row, after the texts, which take up the width that is left.
   */
  children?: ReactNode;
}

export function Person({ person, isBanned, tier, hideVip, children }: PersonProps) {
  // Missing levels must become 0 here: the VIP chip requires svipTier === 0, which undefined would
  // not meet. A user with both levels, such as VIP 3 and SVIP 2, gets just the SVIP 2 chip.
  const { officialTier, vipTier = 0, svipTier = 0 } = person;
  // An empty official tier falls through to the given one because of ||. Only the official tier is
  // put in capitals, so 'gold' becomes 'GOLD' while the fallback appears as passed.
  const shownTier = officialTier?.toUpperCase() || tier;
  return (
    <View style={styles.person}>
      <Portrait uri={person.avatarUrl} />
      <View style={styles.words}>
        <View style={styles.line}>
          <Text numberOfLines={1} style={styles.name}>
            {person.displayName || person.username}
          </Text>
          {isBanned && <Text style={styles.banned}>BANNED</Text>}
        </View>
        <Text numberOfLines={1} style={styles.fact}>
          {usernameAndId(person)}
        </Text>
        <View style={styles.chips}>
          {!!shownTier && <Text style={[styles.chip, styles.tier]}>{shownTier}</Text>}
          {svipTier > 0 && <Text style={[styles.chip, styles.svip]}>{`SVIP ${svipTier}`}</Text>}
          {!hideVip && vipTier > 0 && svipTier === 0 && (
            <Text style={[styles.chip, styles.vip]}>{`VIP ${vipTier}`}</Text>
          )}
        </View>
      </View>
      {children}
    </View>
  );
}

export interface RowButton {
  /**
   * Also the React key, so two buttons in a row must not share a label.
   */
  label: string;
  icon: IconName;
  /**
   * Must be a hex colour of six digits, because 24 is appended as its alpha for the background:
   * #ff0000 becomes #ff000024, about 14% opaque.
   */
  color: string;
  /**
   * Changes the opacity alone. A dimmed button still calls onPress, so its handler has to expect
   * the press.
   */
  isDimmed?: boolean;
  onPress: () => void;
}

/**
 * Buttons share the width equally. A long label first shrinks to 80% of its size, from 10.5 to
 * 8.4, and is cut off after that.
 */
export const RowButtons = ({ buttons }: { buttons: RowButton[] }) => (
  <View style={styles.buttons}>
    {buttons.map(({ label, icon, color, isDimmed, onPress }) => (
      <Pressable
        key={label}
        onPress={onPress}
        style={[styles.button, { backgroundColor: `${color}24` }, isDimmed && styles.dimmed]}
      >
        <Icon name={icon} size={16} color={color} />
        <Text
          numberOfLines={1}
          adjustsFontSizeToFit
          minimumFontScale={0.8}
          style={[styles.buttonText, { color }]}
        >
          {label}
        </Text>
      </Pressable>
    ))}
  </View>
);

const styles = StyleSheet.create({
  portrait: {
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    backgroundColor: '#241c3d',
  },
  person: { flexDirection: 'row', alignItems: 'center', gap: 11 },
  words: { flex: 1, gap: 1 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 7 },
  name: { flexShrink: 1, color: hues.white, fontSize: 14.5, lineHeight: 20, fontWeight: '800' },
  banned: {
    paddingHorizontal: 7,
    borderRadius: 7,
    overflow: 'hidden',
    backgroundColor: hues.red[600],
    color: hues.white,
    fontSize: 9.5,
    lineHeight: 16,
    fontWeight: '900',
  },
  fact: { color: hues.lilac[800], fontSize: 11.5, lineHeight: 16 },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 5 },
  chip: {
    marginTop: 2,
    paddingHorizontal: 7,
    borderRadius: 7,
    overflow: 'hidden',
    fontSize: 10,
    lineHeight: 16,
    fontWeight: '800',
  },
  tier: { backgroundColor: 'rgba(245, 158, 11, 0.22)', color: hues.amber[300] },
  svip: { backgroundColor: 'rgba(192, 132, 252, 0.24)', color: '#e4c9ff' },
  vip: { backgroundColor: 'rgba(96, 165, 250, 0.22)', color: '#b9d4ff' },
  buttons: { flexDirection: 'row', gap: 6 },
  button: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 2,
    minHeight: 44,
    paddingHorizontal: 3,
    borderRadius: 11,
  },
  buttonText: { fontSize: 10.5, lineHeight: 15, fontWeight: '800' },
  dimmed: { opacity: 0.5 },
});
