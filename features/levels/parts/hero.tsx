/*
 * Draws the head of a level track: a badge with the level, the titles, and a bar with the
 * experience still needed. Hero computes no progress itself; it takes normalized numbers from the
 * parent and a look that supplies the track's colours, images and words. Formula is a separate
 * strip fed by the same look, so the parent has to pass both the same one to keep them on one
 * track.
 */
import { StyleSheet, View } from 'react-native';
import { formatNumber } from '@/lib/formatters';
import type { NormalizedProgression } from '@/shared/levels';
import { CurrencyIcon } from '@/ui/currency-icon';
import { diagonal, down, gradient } from '@/ui/identity/gradient';
import { AssetImage } from '@/ui/media/asset-image';
import { Pressable } from '@/ui/pressable';
import { ProgressBar } from '@/ui/primitives/progress-bar';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';
import { rankWord, type TrackLook } from '../tracks';

interface HeroProps {
  /**
   * Its colour must be six-digit hex, because two more digits are appended as alpha in several
   * places: 40 gives 25% for the card's border, 26 about 15% for the rank's background.
   */
  look: TrackLook;
  progress: NormalizedProgression;
  /**
   * Carries no level, so the parent decides which one to celebrate.
   */
  onCelebrate: () => void;
}

/** The user's level on a track. A press on the badge opens the celebration of the level. */
export function Hero({ look, progress, onCelebrate }: HeroProps) {
  const { color, card, badge, plaque, plaqueText, title, subtitle } = look;
  // The next level, its threshold and the remaining experience are read only while isMaxLevel is
  // false, so their values at the top level don't matter here.
  const { currentLevel, currentXP, nextLevel, nextLevelThreshold, remainingXP, progressRatio, isMaxLevel } =
    progress;
  const experience = formatNumber(currentXP);
  // isMaxLevel switches three texts together. At level 12 with 1500 of 2000 XP they speak of
  // progress to Lv.13, of 1500 / 2000 XP and of 500 XP still needed. At the top they give the
  // total with "(MAX)" and a closing line whose 180 is fixed text. The bar takes progressRatio as
  // it comes in both cases.
  return (
    <View style={[styles.card, gradient(diagonal(card)), { borderColor: `${color}40` }]}>
      <View style={styles.top}>
        <Pressable accessibilityLabel={`${title} ${currentLevel}`} onPress={onCelebrate} style={styles.badge}>
          <View style={[styles.glow, { boxShadow: `0px 0px 34px 10px ${color}70` }]} />
          <AssetImage uri={badge} width={72} height={60} animated={false} />
          <View style={[styles.plaque, gradient(down(plaque))]}>
            <Text style={[styles.plaqueText, { color: plaqueText }]}>{`Lv.${currentLevel}`}</Text>
          </View>
        </Pressable>
        <View style={styles.titles}>
          <Text style={styles.title}>{title}</Text>
          <Text style={styles.subtitle}>{subtitle}</Text>
          <Text style={[styles.rank, { color, backgroundColor: `${color}26`, borderColor: `${color}55` }]}>
            {rankWord(currentLevel)}
          </Text>
        </View>
      </View>
      <View style={styles.progress}>
        <View style={styles.line}>
          <Text style={styles.label}>{isMaxLevel ? 'Max Level Reached' : `Progress to Lv.${nextLevel}`}</Text>
          <Text style={[styles.experience, { color }]}>
            {isMaxLevel ? `${experience} XP (MAX)` : `${experience} / ${formatNumber(nextLevelThreshold)} XP`}
          </Text>
        </View>
        <ProgressBar
          label={title}
          progress={progressRatio}
          color={color}
          trackColor="rgba(0, 0, 0, 0.45)"
          height={12}
        />
        <Text style={styles.need}>
          {isMaxLevel ? (
            <Text style={styles.strong}>Maximum Level 180 Achieved!</Text>
          ) : (
            <>
              {'Need '}
              <Text style={styles.strong}>{`${formatNumber(remainingXP)} XP`}</Text>
              {` for Lv.${nextLevel}`}
            </>
          )}
        </Text>
      </View>
    </View>
  );
}

/**
 * The border is the track's colour at 20% alpha, from the appended 33.
 */
export const Formula = ({ look: { currency, formula, color } }: { look: TrackLook }) => (
  <View style={[styles.formula, { borderColor: `${color}33` }]}>
    <CurrencyIcon type={currency} size={24} />
    <Text style={styles.formulaText}>{formula}</Text>
  </View>
);

/**
 * The glow is a small absolute shape whose wide shadow does the shining, so it doesn't push the
 * badge down. The plaque's negative margin pulls it over the lower edge of the image, and it is
 * rendered later to lie on top. The progress line may wrap, which moves long experience numbers
 * below the label instead of squeezing them.
 */
const styles = StyleSheet.create({
  card: { gap: 16, padding: 16, borderRadius: 24, borderWidth: 1 },
  top: { flexDirection: 'row', alignItems: 'center', gap: 16 },
  badge: { width: 80, alignItems: 'center' },
  glow: { position: 'absolute', top: 28, width: 24, height: 8, borderRadius: 12 },
  plaque: {
    marginTop: -10,
    minWidth: 62,
    alignItems: 'center',
    paddingHorizontal: 12,
    paddingVertical: 1,
    borderRadius: 12,
    boxShadow: '0px 2px 8px rgba(0, 0, 0, 0.5)',
  },
  plaqueText: { fontFamily: fonts.displayExtraBold, fontSize: 15, lineHeight: 22 },
  titles: { flex: 1, alignItems: 'flex-start' },
  title: { color: hues.white, fontFamily: fonts.displayExtraBold, fontSize: 22, lineHeight: 30 },
  subtitle: { color: hues.slate[300], fontSize: 13, lineHeight: 18 },
  rank: {
    marginTop: 8,
    paddingHorizontal: 12,
    paddingVertical: 3,
    borderRadius: 12,
    borderWidth: 1,
    overflow: 'hidden',
    fontSize: 12,
    lineHeight: 17,
    fontWeight: '800',
  },
  progress: { gap: 8 },
  line: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', columnGap: 10 },
  label: { color: hues.slate[200], fontSize: 13, lineHeight: 18, fontWeight: '600' },
  experience: { fontSize: 13, lineHeight: 18, fontWeight: '800' },
  need: { alignSelf: 'flex-end', color: hues.slate[300], fontSize: 12, lineHeight: 17 },
  strong: { color: hues.white, fontWeight: '800' },
  formula: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 10,
    paddingVertical: 11,
    borderRadius: 16,
    borderWidth: 1,
    backgroundColor: 'rgba(255, 255, 255, 0.05)',
  },
  formulaText: { color: hues.white, fontSize: 15, lineHeight: 21, fontWeight: '700' },
});
