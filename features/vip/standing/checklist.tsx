import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { UserIdentity } from '@/shared/wire/identity';
import { perScale } from '@/ui/per-scale';
import { useScale } from '@/ui/scale';
import { Text } from '@/ui/text';
import { colors, fonts, hues } from '@/ui/theme';

const FEATURE_COUNT = 9;

/** Roughly how many features of the rank the user has set up. */
function setUpCount(user: UserIdentity | undefined, currentTier: number): number {
  const { customTitle, avatarFrame, isAnonymous, hideLastSeen, hideCountry } = user ?? {};
  const done = [customTitle, avatarFrame, isAnonymous, hideLastSeen, hideCountry].filter(Boolean).length;
  return Math.min(FEATURE_COUNT, done + (currentTier >= 1 ? 2 : 0));
}

export function Checklist({ user, currentTier }: { user?: UserIdentity; currentTier: number }) {
  const { t } = useTranslation('vip');
  const styles = stylesFor(useScale().scale);
  const count = setUpCount(user, currentTier);
  return (
    <View style={styles.card}>
      <View style={styles.ring}>
        <Text style={styles.count}>{`${count}/${FEATURE_COUNT}`}</Text>
        <Text numberOfLines={1} style={styles.word}>
          {t('setUpLabel')}
        </Text>
      </View>
      <View style={styles.texts}>
        <Text style={styles.title}>{t('privilegesChecklist')}</Text>
        <Text style={styles.line}>
          {currentTier === 0
            ? t('unlockPrivilegesToCustomize')
            : `${FEATURE_COUNT - count} perks ready to customize`}
        </Text>
      </View>
    </View>
  );
}

const stylesFor = perScale((px, font) =>
  StyleSheet.create({
    card: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: px(18),
      padding: px(18),
      borderRadius: px(26),
      borderWidth: 1,
      borderColor: 'rgba(190, 140, 255, 0.25)',
      backgroundColor: 'rgba(255, 255, 255, 0.05)',
    },
    ring: {
      width: px(84),
      height: px(84),
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: px(42),
      borderWidth: 3,
      borderColor: colors.accent.gold,
      backgroundColor: 'rgba(255, 190, 60, 0.12)',
      boxShadow: '0px 0px 14px rgba(255, 190, 60, 0.35)',
    },
    count: { fontSize: font(20, 15), lineHeight: font(20, 15) * 1.25, fontWeight: '800', color: hues.white },
    word: { maxWidth: px(70), fontSize: font(11, 9), lineHeight: 13, color: hues.lilac[200] },
    texts: { flex: 1, gap: 2 },
    title: { fontFamily: fonts.displaySemiBold, fontSize: font(20, 15), lineHeight: 24, color: hues.white },
    line: { fontSize: font(15, 12), lineHeight: 18, color: hues.gold[500] },
  }),
);
