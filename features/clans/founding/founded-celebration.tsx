/*
 * Congratulates the user on a new family with its crest, name and tag, and draws confetti over the
 * card. It keeps no state and is visible whenever it is rendered, so the parent opens it by
 * mounting it with a family. The button and the modal's own way of closing both end in `onClose`.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { Confetti } from '@/ui/confetti';
import { ZefaGoldButton } from '@/ui/gold-button';
import { Avatar } from '@/ui/identity/avatar';
import { down, gradient } from '@/ui/identity/gradient';
import { CenterModal } from '@/ui/sheets/center-modal';
import { Text } from '@/ui/text';
import { colors, fonts, hues } from '@/ui/theme';
import type { NewFamily } from '../api';

interface FoundedCelebrationProps {
  /**
   * This is what the user submitted, not a record from the server. Its `image` is optional, and a
   * crown takes its place in the ring when there is none.
   */
  family: NewFamily;
  /**
   * Has to make the parent stop rendering this component, because `visible` is always true here.
   */
  onClose: () => void;
}

export function FoundedCelebration({ family: { name, tag, image }, onClose }: FoundedCelebrationProps) {
  const { t } = useTranslation('clans');
  return (
    <CenterModal visible onClose={onClose} maxWidth={380}>
      <View style={styles.card}>
        <View style={styles.crest}>
          {image ? (
            <Avatar uri={image} label={name} size={88} />
          ) : (
            <Text allowFontScaling={false} style={styles.crown}>
              👑
            </Text>
          )}
        </View>
        <Text accessibilityRole="header" style={styles.title}>
          {t('clanEmpireFounded')}
        </Text>
        <Text numberOfLines={2} style={styles.name}>
          {name}
        </Text>
        <Text style={styles.tag}>{`TAG: [${tag}]`}</Text>
        <Text style={styles.text}>{t('congratulationsYouAreNowTheClan')}</Text>
        <ZefaGoldButton title={t('enterClanHeadquarters')} onPress={onClose} style={styles.button} />
      </View>
      <Confetti style={styles.confetti} />
    </CenterModal>
  );
}

/**
 * The crest is 100 wide with a border of 3, which leaves 94 inside, so the avatar of 88 has a gap
 * of 3 on each side. The confetti is positioned absolutely to take no room in the layout, and it
 * ignores touches because it lies above the button and would otherwise catch its taps.
 */
const styles = StyleSheet.create({
  card: {
    width: '100%',
    alignItems: 'center',
    padding: 24,
    borderRadius: 30,
    borderWidth: 1.5,
    borderColor: 'rgba(255, 200, 77, 0.7)',
    ...gradient(down([hues.violet[800], hues.violet[950], '#16052e'])),
    boxShadow: '0px 0px 60px rgba(255, 190, 60, 0.45)',
  },
  crest: {
    alignItems: 'center',
    justifyContent: 'center',
    width: 100,
    height: 100,
    marginBottom: 12,
    borderRadius: 50,
    borderWidth: 3,
    borderColor: colors.accent.gold,
    backgroundColor: 'rgba(255, 200, 77, 0.14)',
    boxShadow: '0px 0px 34px rgba(255, 200, 77, 0.7)',
  },
  crown: { fontSize: 54, lineHeight: 72 },
  title: {
    color: hues.gold[300],
    fontFamily: fonts.displayExtraBold,
    fontSize: 22,
    lineHeight: 32,
    textAlign: 'center',
  },
  name: {
    color: hues.white,
    fontFamily: fonts.displayBold,
    fontSize: 26,
    lineHeight: 38,
    textAlign: 'center',
  },
  tag: {
    marginVertical: 8,
    paddingHorizontal: 13,
    borderRadius: 13,
    overflow: 'hidden',
    backgroundColor: 'rgba(255, 200, 77, 0.18)',
    color: colors.accent.gold,
    fontSize: 13,
    lineHeight: 26,
    fontWeight: '900',
  },
  text: { color: '#ddd2f7', fontSize: 13.5, lineHeight: 20, textAlign: 'center' },
  button: { alignSelf: 'stretch', marginTop: 18 },
  confetti: { position: 'absolute', top: -60, width: 360, height: 360, pointerEvents: 'none' },
});
