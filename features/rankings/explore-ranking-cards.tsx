// The cards on the home screen that open the leaderboards.

import { Image } from 'expo-image';
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';
import { tapLightly } from '@/lib/platform/haptics';
import { Pressable } from '@/ui/pressable';
import { useScale } from '@/ui/scale';
import { Text } from '@/ui/text';
import { colors, fonts, hues, radii } from '@/ui/theme';

interface RankingCardProps {
  title: string;
  subtitle: string;
  label: string;
  picture: number;
  subtitleColor: string;
  gradient: readonly [string, string];
  /** Red, green and blue of the border and the glow. */
  glow: string;
  onOpen: () => void;
}

interface ExploreRankingCardsProps {
  onOpenLove: () => void;
  onOpenGlory: () => void;
  onOpenPower: () => void;
}

export function ExploreRankingCards({ onOpenLove, onOpenGlory, onOpenPower }: ExploreRankingCardsProps) {
  return (
    <View style={styles.strip}>
      <RankingCard
        title="Love"
        subtitle="CP & Kinship"
        label="Love Ranking"
        picture={require('@/assets/rankings/ranking_love.jpg')}
        subtitleColor={hues.pink[400]}
        gradient={['#3b0724', '#1a0512']}
        glow="244, 63, 94"
        onOpen={onOpenLove}
      />
      <RankingCard
        title="Glory"
        subtitle="Gifter & Room"
        label="Glory Ranking"
        picture={require('@/assets/rankings/ranking_glory.jpg')}
        subtitleColor={hues.yellow[400]}
        gradient={[colors.onGold, hues.brown[900]]}
        glow="245, 158, 11"
        onOpen={onOpenGlory}
      />
      <RankingCard
        title="Power"
        subtitle="Noble & Battle"
        label="Power Ranking"
        picture={require('@/assets/rankings/ranking_power.jpg')}
        subtitleColor={hues.purple[400]}
        gradient={['#210936', '#0d0417']}
        glow="168, 85, 247"
        onOpen={onOpenPower}
      />
    </View>
  );
}

const between = (low: number, value: number, high: number) => Math.min(high, Math.max(low, value));

function RankingCard({
  title,
  subtitle,
  label,
  picture,
  subtitleColor,
  gradient,
  glow,
  onOpen,
}: RankingCardProps) {
  const { s, fs } = useScale();
  const side = between(34, s(42), 44);
  const press = () => {
    tapLightly();
    onOpen();
  };
  return (
    <Pressable
      accessibilityLabel={label}
      onPress={press}
      style={[styles.card, { height: Math.max(50, s(58)), borderColor: `rgba(${glow}, 0.3)` }]}
    >
      <LinearGradient
        colors={gradient}
        start={{ x: 0, y: 0 }}
        end={{ x: 1, y: 1 }}
        style={StyleSheet.absoluteFill}
      />
      <View style={[styles.pictureBox, { width: side + 4 }]}>
        <View style={[styles.disc, { backgroundColor: `rgba(${glow}, 0.25)` }]} />
        <Image
          source={picture}
          contentFit="contain"
          transition={150}
          style={[styles.picture, { width: side, height: side }]}
        />
      </View>
      <View style={[styles.texts, { paddingEnd: side + 4 }]}>
        <Text
          numberOfLines={1}
          adjustsFontSizeToFit
          minimumFontScale={0.75}
          style={[styles.title, { fontSize: fs(13, 11.5) }]}
        >
          {title}
        </Text>
        <Text
          numberOfLines={1}
          adjustsFontSizeToFit
          minimumFontScale={0.75}
          style={[styles.subtitle, { fontSize: fs(9.5, 8.5), color: subtitleColor }]}
        >
          {subtitle}
        </Text>
      </View>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  strip: { flexDirection: 'row', gap: 6, width: '100%' },
  card: { flex: 1, justifyContent: 'center', borderWidth: 1, borderRadius: radii.md, overflow: 'hidden' },
  texts: { paddingStart: 8 },
  title: {
    color: hues.white,
    fontFamily: fonts.displayExtraBold,
    fontWeight: '800',
    textShadowColor: 'rgba(0, 0, 0, 0.5)',
    textShadowOffset: { width: 0, height: 1 },
    textShadowRadius: 2,
  },
  subtitle: { fontWeight: '700' },
  pictureBox: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    end: 2,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'none',
  },
  disc: { position: 'absolute', width: 34, height: 34, borderRadius: 17 },
  picture: { borderRadius: 8 },
});
