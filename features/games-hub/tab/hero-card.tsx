import { Image } from 'expo-image';
import { I18nManager, StyleSheet, View } from 'react-native';
import { Icon, type IconName } from '@/ui/icon';
import { down, gradient } from '@/ui/identity/gradient';
import { Pressable } from '@/ui/pressable';
import { useScale } from '@/ui/scale';
import { Text } from '@/ui/text';
import { colors, tint } from '@/ui/theme';
import type { Hero } from './lists';
import { tabStyles } from './styles';

interface HeroCardProps {
  hero: Hero;
  /** The text of the main button. */
  play: string;
  /** What screen readers say instead of `play`. */
  playLabel?: string;
  playIcon?: IconName;
  onPlay: () => void;
  onOpenRanks?: () => void;
  /** A second button, for another way to play. */
  more?: { label: string; onPress: () => void };
}

/** Darkens the image behind the text. */
const shade = (towards: string) =>
  gradient(
    `linear-gradient(to ${towards}, rgba(13, 5, 33, 0.94), rgba(13, 5, 33, 0.72) 42%, rgba(13, 5, 33, 0.06) 80%)`,
  );

/** A large card for one game, with image, description and buttons. */
export function HeroCard({ hero, play, playLabel, playIcon, onPlay, onOpenRanks, more }: HeroCardProps) {
  const { scale, s } = useScale();
  const styles = tabStyles(scale);
  const isRightToLeft = I18nManager.getConstants().isRTL;
  const [light, depth] = hero.colors;
  return (
    <View style={[styles.hero, { borderColor: tint(light, 0.47) }]}>
      <Image
        source={(isRightToLeft && hero.rightToLeftBanner) || hero.banner}
        contentFit="cover"
        style={[
          StyleSheet.absoluteFill,
          isRightToLeft && !hero.rightToLeftBanner && { transform: [{ scaleX: -1 }] },
        ]}
      />
      <View style={[StyleSheet.absoluteFill, shade(isRightToLeft ? 'left' : 'right')]} />
      <View style={styles.heroHead}>
        <Image source={hero.icon} contentFit="contain" style={styles.heroIcon} />
        <View style={styles.titles}>
          <Text accessibilityRole="header" numberOfLines={1} adjustsFontSizeToFit style={styles.heroTitle}>
            {hero.title}
          </Text>
          <Text numberOfLines={1} style={styles.heroTagline}>
            {hero.tagline}
          </Text>
        </View>
        {onOpenRanks && (
          <Pressable
            accessibilityLabel={`${hero.title} Leaderboard`}
            hitSlop={8}
            onPress={onOpenRanks}
            style={styles.ranks}
          >
            <Icon name="podium" size={s(17)} color={colors.text.gold} />
            <Text style={styles.ranksText}>RANKS</Text>
          </Pressable>
        )}
      </View>
      <Text style={styles.heroText}>{hero.description}</Text>
      <View style={styles.badges}>
        {hero.badges.map(({ icon, text }) => (
          <View key={text} style={styles.badge}>
            <Icon name={icon} size={s(15)} color={colors.text.gold} />
            <Text style={styles.badgeText}>{text}</Text>
          </View>
        ))}
      </View>
      <Pressable
        accessibilityLabel={playLabel}
        onPress={onPlay}
        pressedOpacity={0.85}
        pressedScale={0.98}
        style={[styles.play, gradient(down([light, depth]))]}
      >
        <Text numberOfLines={1} style={styles.playText}>
          {play}
        </Text>
        {playIcon && <Icon name={playIcon} size={s(20)} />}
      </Pressable>
      {more && (
        <Pressable onPress={more.onPress} style={styles.more}>
          <Icon name="people" size={s(18)} color={colors.text.gold} />
          <Text numberOfLines={1} style={styles.moreText}>
            {more.label}
          </Text>
        </Pressable>
      )}
    </View>
  );
}
