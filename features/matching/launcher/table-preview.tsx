import { LinearGradient } from 'expo-linear-gradient';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { UserRecord } from '@/shared/wire/identity';
import { Icon } from '@/ui/icon';
import { Avatar } from '@/ui/identity/avatar';
import { Text } from '@/ui/text';
import { colors, fonts, hues, radii } from '@/ui/theme';
import type { LaunchGame } from './launch-games';

const SEATS = [
  { name: 'Seat 2', tag: 'GREEN', color: hues.emerald[500] },
  { name: 'Seat 3', tag: 'BLUE', color: hues.blue[500] },
  { name: 'Seat 4', tag: 'YELLOW', color: hues.yellow[500] },
];

interface TablePreviewProps {
  game: LaunchGame;
  profile?: UserRecord | null;
}

/** The user's seat at the table, and the free ones. */
export function TablePreview({ game, profile }: TablePreviewProps) {
  const frame = [styles.card, { borderColor: `${game.color}4d` }];
  if (game.seats === 2)
    return (
      <View style={[frame, styles.row]}>
        <You profile={profile} size={64} />
        <View style={styles.middle}>
          <LinearGradient colors={['#ffe082', '#ff8f00']} style={styles.versus}>
            <Text style={styles.versusText}>VS</Text>
          </LinearGradient>
          <Text style={styles.small}>READY</Text>
        </View>
        <EmptySeat name="Opponent" tag="Auto-Join" color={hues.violet[400]} size={64} />
      </View>
    );
  const [second, third, fourth] = SEATS.map((seat) => <EmptySeat key={seat.name} size={54} {...seat} />);
  return (
    <View style={frame}>
      <View style={styles.row}>
        <You profile={profile} size={54} />
        <View style={styles.middle}>
          <LinearGradient colors={[game.color, '#1c0a38']} style={styles.centre}>
            <Text style={styles.gameIcon}>{game.icon}</Text>
          </LinearGradient>
          <Text style={styles.small}>4 PLAYERS</Text>
        </View>
        {second}
      </View>
      <View style={styles.divider} />
      <View style={styles.row}>
        {third}
        <View style={styles.middle} />
        {fourth}
      </View>
    </View>
  );
}

/** Some servers send only `accountLevel`. */
const levelOf = (profile?: (UserRecord & { accountLevel?: number }) | null): number =>
  profile?.blueLevel || profile?.accountLevel || 1;

function You({ profile, size }: { profile?: UserRecord | null; size: number }) {
  const { t } = useTranslation('games');
  const name = profile?.displayName || profile?.username || 'Player';
  return (
    <View style={styles.seat}>
      <View style={[styles.ring, { borderRadius: size }]}>
        <Avatar
          size={size}
          uri={profile?.avatarUrl}
          avatarFrame={profile?.avatarFrame}
          userId={profile?.userId}
          label={name}
        />
        <View style={styles.you}>
          <Text style={styles.youText}>YOU</Text>
        </View>
      </View>
      <Text style={styles.name} numberOfLines={1}>
        {name}
      </Text>
      <Text style={styles.level}>{t('matchmaking.levelPill', { level: levelOf(profile) })}</Text>
    </View>
  );
}

interface EmptySeatProps {
  name: string;
  tag: string;
  color: string;
  size: number;
}

const EmptySeat = ({ name, tag, color, size }: EmptySeatProps) => (
  <View style={styles.seat}>
    <View
      style={[
        styles.empty,
        { width: size + 7, height: size + 7, borderColor: color, backgroundColor: `${color}22` },
      ]}
    >
      <Icon name="person-outline" size={size * 0.42} color={color} />
    </View>
    <Text style={styles.name} numberOfLines={1}>
      {name}
    </Text>
    <Text style={[styles.level, { color, borderColor: `${color}88` }]}>{tag}</Text>
  </View>
);

const styles = StyleSheet.create({
  card: {
    padding: 14,
    borderWidth: 1,
    borderRadius: radii.lg,
    backgroundColor: 'rgba(10, 3, 26, 0.55)',
  },
  row: { flexDirection: 'row', alignItems: 'center' },
  seat: { flex: 1, alignItems: 'center', gap: 4 },
  ring: {
    padding: 2,
    borderWidth: 2,
    borderColor: colors.accent.gold,
    boxShadow: '0px 0px 16px rgba(255, 200, 77, 0.5)',
  },
  you: {
    position: 'absolute',
    top: -6,
    end: -8,
    paddingHorizontal: 6,
    borderRadius: radii.pill,
    backgroundColor: colors.accent.gold,
  },
  youText: { fontSize: 10, lineHeight: 15, fontWeight: '900', color: '#2a1100' },
  name: { maxWidth: '96%', fontFamily: fonts.displayBold, fontSize: 14, lineHeight: 20, color: hues.white },
  level: {
    paddingHorizontal: 8,
    overflow: 'hidden',
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.2)',
    borderRadius: 9,
    fontSize: 11,
    lineHeight: 16,
    fontWeight: '700',
    color: '#d8c8f5',
  },
  middle: { width: 86, alignItems: 'center', gap: 6 },
  versus: {
    width: 48,
    height: 48,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 24,
    boxShadow: '0px 0px 20px rgba(255, 160, 0, 0.6)',
  },
  versusText: { fontFamily: fonts.displayExtraBold, fontSize: 19, lineHeight: 27, color: '#3b1600' },
  centre: { width: 56, height: 56, alignItems: 'center', justifyContent: 'center', borderRadius: 18 },
  gameIcon: { fontSize: 28, lineHeight: 38 },
  small: { fontSize: 11, fontWeight: '800', letterSpacing: 0.8, color: '#bba9dc' },
  divider: { height: 1, marginVertical: 12, backgroundColor: 'rgba(255, 255, 255, 0.1)' },
  empty: {
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1.5,
    borderStyle: 'dashed',
    borderRadius: 18,
  },
});
