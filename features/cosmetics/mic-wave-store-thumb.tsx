import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { Icon, type IconName } from '@/ui/icon';
import { diagonal, gradient } from '@/ui/identity/gradient';
import { Text } from '@/ui/text';
import { DEFAULT_MIC_WAVE, MIC_WAVE_REGISTRY, normalizeMicWaveStyleKey } from './mic-wave-styles';

interface ThumbTheme {
  icon: IconName;
  tag: string;
  background: string[];
  bars: string[];
}

const theme = (icon: IconName, tag: string, background: string, bars: string): ThumbTheme => ({
  icon,
  tag,
  background: background.split(' '),
  bars: bars.split(' '),
});

/** By style. Other styles use the default's colours. */
const THEMES: Record<string, ThumbTheme> = {
  'fire-pulse': theme('flame', 'FIRE', '#450D02 #1F0400', '#ff4400 #ff7700 #ffaa00 #ff5500 #ff2200'),
  'lightning-ring': theme('flash', 'THUNDER', '#2B0C47 #120324', '#a855f7 #c084fc #60a5fa #38bdf8 #c084fc'),
  'angel-halo': theme('sunny', 'HALO', '#3D2A04 #1F1500', '#eab308 #fde047 #ffffff #fde047 #eab308'),
  heartbeat: theme('heart', 'HEART', '#470814 #210207', '#f43f5e #ff1744 #fb7185 #ff1744 #f43f5e'),
  'sakura-swirl': theme('flower', 'SAKURA', '#450E22 #1F040E', '#f472b6 #fb7185 #fda4af #fb7185 #f472b6'),
  'bubble-pop': theme('water', 'BUBBLE', '#0B2B47 #031321', '#38bdf8 #818cf8 #a5b4fc #818cf8 #38bdf8'),
  'sound-bars': theme(
    'musical-notes',
    'EQUALIZER',
    '#240A42 #0E021C',
    '#a855f7 #3b82f6 #06b6d4 #a855f7 #3b82f6',
  ),
  [DEFAULT_MIC_WAVE]: theme('planet', 'COSMIC', '#0B2F3D #03141C', '#00f0ff #38bdf8 #818cf8 #00f0ff #38bdf8'),
  'gold-aura': theme('trophy', '24K GOLD', '#422904 #1F1300', '#f59e0b #fde047 #fef08a #fde047 #f59e0b'),
  'neon-pulse': theme('pulse', 'NEON', '#07332D #021714', '#00f5d4 #2dd4bf #f43f5e #00f5d4 #b5179e'),
  'dual-aura': theme('infinite', 'DUAL', '#3D0C30 #1A0214', '#ff4da6 #f43f5e #fbbf24 #ff4da6 #f59e0b'),
  'soft-glow': theme('sparkles', 'SOFT', '#3B1430 #1C0616', '#f472b6 #fda4af #fed7aa #fda4af #f472b6'),
};

const BAR_HEIGHTS = [8, 14, 20, 14, 8];

interface MicWaveStoreThumbProps {
  styleKey: string;
  /** Side length of a square tile. By default, the tile is 52 wide and 48 high. */
  size?: number;
}

/** A small tile for a mic wave, which has no picture. */
export const MicWaveStoreThumb = memo(function MicWaveStoreThumb({ styleKey, size }: MicWaveStoreThumbProps) {
  const key = normalizeMicWaveStyleKey(styleKey);
  const { primaryColor, secondaryColor } = MIC_WAVE_REGISTRY[key]!;
  const { icon, tag, background, bars } = THEMES[key] ?? THEMES[DEFAULT_MIC_WAVE]!;
  const box = { width: size ?? 52, height: size ?? 48, borderColor: `${primaryColor}66` };
  return (
    <View style={[styles.tile, box, gradient(diagonal(background))]}>
      <View style={[styles.pill, { borderColor: `${primaryColor}55` }]}>
        <Text allowFontScaling={false} numberOfLines={1} style={[styles.tag, { color: secondaryColor }]}>
          {tag}
        </Text>
      </View>
      <View style={styles.bars}>
        {bars.map((color, i) => (
          <View key={i} style={[styles.bar, { height: BAR_HEIGHTS[i], backgroundColor: color }]} />
        ))}
      </View>
      <Icon name={icon} size={11} color={primaryColor} style={styles.icon} />
    </View>
  );
});

const styles = StyleSheet.create({
  tile: {
    alignItems: 'center',
    justifyContent: 'space-evenly',
    overflow: 'hidden',
    borderRadius: 10,
    borderWidth: 1.2,
    backgroundColor: 'rgba(10, 5, 26, 0.9)',
  },
  pill: {
    paddingHorizontal: 3,
    borderRadius: 4,
    borderWidth: 0.6,
    backgroundColor: 'rgba(0, 0, 0, 0.45)',
  },
  tag: { fontSize: 6.5, lineHeight: 9, fontWeight: '900' },
  bars: { height: 20, flexDirection: 'row', alignItems: 'flex-end', gap: 2.5 },
  bar: { width: 3.2, borderRadius: 1.8 },
  icon: { opacity: 0.9 },
});
