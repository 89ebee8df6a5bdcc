import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { openRoom } from '@/features/room-session/open-room';
import { useSecondsLeft } from '@/hooks/use-seconds-left';
import { serverNow } from '@/lib/time/server-clock';
import type { ActiveWedding } from '@/shared/wire/social';
import { AssetImage } from '@/ui/media/asset-image';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, fonts } from '@/ui/theme';

const DEFAULT_COUNTDOWN_SECONDS = 180;

export interface WeddingPayload extends Pick<ActiveWedding, 'roomId' | 'headlineBg'> {
  coupleNames: string;
  totalGold: number;
  /** When the gold drops, in the server's time. */
  dropsAt: number;
}

/** What the bar shows of a wedding that has just been received. Null if a name or the gold is missing. */
export function weddingPayload(wedding?: ActiveWedding): WeddingPayload | null {
  const names = [wedding?.couple?.userA?.displayName, wedding?.couple?.userB?.displayName];
  if (!wedding?.totalGold || !names[0] || !names[1]) return null;
  const { roomId, headlineBg, countdownSeconds, totalGold } = wedding;
  const dropsAt = serverNow() + (countdownSeconds || DEFAULT_COUNTDOWN_SECONDS) * 1000;
  return { roomId, headlineBg, totalGold, dropsAt, coupleNames: names.join(' & ') };
}

const clockOf = (seconds: number): string =>
  [Math.floor(seconds / 60), seconds % 60].map((part) => String(part).padStart(2, '0')).join(':');

interface GlobalWeddingCountdownBarProps {
  payload: WeddingPayload | null;
  /** Called when the gold drops. */
  onDismiss?: () => void;
}

export const GlobalWeddingCountdownBar = ({ payload, onDismiss }: GlobalWeddingCountdownBarProps) =>
  payload && <Countdown payload={payload} onDismiss={onDismiss} />;

function Countdown({ payload, onDismiss }: { payload: WeddingPayload; onDismiss?: () => void }) {
  const { width } = useWindowDimensions();
  const left = useSecondsLeft(payload.dropsAt, onDismiss);
  if (left === 0) return null;

  const { roomId, headlineBg, coupleNames, totalGold } = payload;
  return (
    <Pressable onPress={() => roomId && void openRoom(roomId)} style={[styles.bar, { width: width - 24 }]}>
      {headlineBg && <AssetImage uri={headlineBg} resizeMode="cover" style={StyleSheet.absoluteFill} />}
      <View style={styles.words}>
        <Text numberOfLines={2} style={styles.title}>
          {`💒 ${coupleNames}'s Wedding`}
        </Text>
        <Text numberOfLines={1} style={styles.line}>
          {`${Math.round(totalGold / 1_000_000)}M Gold Red Packet dropping!`}
        </Text>
      </View>
      <View style={styles.badge}>
        <Text style={styles.clock}>{clockOf(left)}</Text>
        <Text style={styles.grab}>Grab Red Packet</Text>
      </View>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  bar: {
    alignSelf: 'center',
    minHeight: 58,
    paddingVertical: 4,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    marginTop: 10,
    paddingHorizontal: 14,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: 'rgba(255, 210, 140, 0.7)',
    backgroundColor: '#8c1c50',
    overflow: 'hidden',
  },
  words: { flex: 1, minWidth: 0 },
  title: {
    fontFamily: fonts.displayBold,
    fontSize: 13,
    lineHeight: 17,
    color: colors.text.bright,
    textShadowColor: 'rgba(60, 0, 30, 0.9)',
    textShadowRadius: 5,
  },
  line: {
    fontSize: 11.5,
    lineHeight: 16,
    fontWeight: '700',
    color: colors.text.gold,
    textShadowColor: 'rgba(60, 0, 30, 0.9)',
    textShadowRadius: 5,
  },
  badge: {
    alignItems: 'center',
    paddingHorizontal: 10,
    paddingVertical: 3,
    borderRadius: 12,
    backgroundColor: 'rgba(70, 4, 34, 0.82)',
  },
  clock: { fontFamily: fonts.displayExtraBold, fontSize: 16, lineHeight: 22, color: colors.accent.gold },
  grab: { fontSize: 10.5, lineHeight: 15, fontWeight: '700', color: colors.text.bright },
});
