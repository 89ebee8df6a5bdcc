import { LinearGradient } from 'expo-linear-gradient';
import { type DimensionValue, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import type { CampaignEvent } from '@/shared/wire/campaign';
import { Icon } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { fonts, radii } from '@/ui/theme';
import { getEventAccent } from './art';
import { EventDaysChip } from './event-days-chip';

const BANNER_ASPECT = 168 / 1080;

interface EventFallbackArtProps {
  event: CampaignEvent;
  mode?: 'banner' | 'hero' | 'tile';
  width?: number;
  onOpen?: () => void;
  style?: StyleProp<ViewStyle>;
}

/** Replaces the image of a campaign that has none. */
export function EventFallbackArt({ event, mode = 'banner', width, onOpen, style }: EventFallbackArtProps) {
  const [from, to] = getEventAccent(event);
  const [first = ''] = (event.title || 'E').trim();
  const initial = first.toUpperCase();
  if (mode === 'tile') {
    return (
      <LinearGradient
        colors={[from, to]}
        start={{ x: 0, y: 0 }}
        end={{ x: 1, y: 1 }}
        style={[styles.tile, style]}
      >
        <View style={styles.circle}>
          <Text style={styles.tileInitial}>{initial}</Text>
        </View>
      </LinearGradient>
    );
  }
  const size: { width: DimensionValue; height: number } = width
    ? { width, height: Math.round(width * BANNER_ASPECT) }
    : { width: '100%', height: 60 };
  const art = (
    <LinearGradient
      colors={[from, to]}
      start={{ x: 0, y: 0 }}
      end={{ x: 1, y: 0.8 }}
      style={[styles.banner, size, mode === 'hero' && styles.hero, style]}
    >
      <Text style={styles.faintInitial}>{initial}</Text>
      <View style={styles.titleRow}>
        <Icon name="sparkles" size={16} color="#ffd76a" />
        <Text numberOfLines={1} style={styles.title}>
          {event.title}
        </Text>
      </View>
      <EventDaysChip event={event} style={styles.chip} />
    </LinearGradient>
  );
  if (!onOpen) return art;
  return (
    <Pressable accessibilityLabel={event.title} onPress={onOpen} style={[size, style]}>
      {art}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  tile: {
    width: '100%',
    height: '100%',
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radii.md,
    overflow: 'hidden',
  },
  circle: {
    width: 40,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 20,
    backgroundColor: 'rgba(255, 255, 255, 0.18)',
  },
  tileInitial: { color: '#ffffff', fontFamily: fonts.displayBold, fontSize: 20, lineHeight: 28 },
  banner: { justifyContent: 'center', paddingHorizontal: 16, overflow: 'hidden' },
  hero: { alignItems: 'center', borderRadius: radii.md },
  faintInitial: {
    position: 'absolute',
    right: 26,
    color: '#ffffff',
    opacity: 0.18,
    fontSize: 64,
    lineHeight: 78,
    fontWeight: '900',
  },
  titleRow: { flexDirection: 'row', alignItems: 'center', gap: 8, maxWidth: '80%' },
  title: { flexShrink: 1, color: '#ffffff', fontFamily: fonts.displayBold, fontSize: 17, lineHeight: 24 },
  chip: { position: 'absolute', top: 6, right: 8 },
});
