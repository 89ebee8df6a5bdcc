import { LinearGradient } from 'expo-linear-gradient';
import { router } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { tapFirmly } from '@/lib/platform/haptics';
import { Icon } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, fonts, hues, tint } from '@/ui/theme';

const BACK = ['rgba(124, 58, 237, 0.5)', 'rgba(190, 24, 93, 0.28)'] as const;
const GOLD = [hues.amber[200], hues.amber[500]] as const;
const PERKS = ['🎙️ HD Audio', '🎁 Real Gifts', '🎲 Games'];

/** Invites users without a room to create one. */
export function CreateRoomCard() {
  const { t } = useTranslation('common');
  const create = () => {
    tapFirmly();
    router.push('/room-create');
  };
  return (
    <Pressable onPress={create}>
      <LinearGradient colors={BACK} start={{ x: 0, y: 0 }} end={{ x: 1, y: 1 }} style={styles.card}>
        <LinearGradient colors={GOLD} style={styles.mic}>
          <Icon name="mic" size={30} color={colors.onGold} />
        </LinearGradient>
        <Text style={styles.title}>{t('launchYourVoiceRoom')}</Text>
        <Text style={styles.text}>{t('launchYourVoiceRoomDesc')}</Text>
        <View style={styles.perks}>
          {PERKS.map((perk) => (
            <Text key={perk} allowFontScaling={false} style={styles.perk}>
              {perk}
            </Text>
          ))}
        </View>
        <LinearGradient colors={GOLD} style={styles.call}>
          <Text numberOfLines={1} style={styles.callText}>
            + {t('createVoiceRoom')}
          </Text>
        </LinearGradient>
      </LinearGradient>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  card: {
    alignItems: 'center',
    padding: 18,
    borderRadius: 22,
    borderWidth: 1,
    borderColor: tint(colors.accent.pink, 0.45),
    boxShadow: '0px 8px 24px rgba(76, 29, 149, 0.45)',
  },
  mic: {
    width: 64,
    height: 64,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 32,
    boxShadow: `0px 0px 26px ${tint(colors.accent.gold, 0.45)}`,
  },
  title: {
    marginTop: 12,
    fontFamily: fonts.displayBold,
    fontSize: 20,
    lineHeight: 29,
    color: colors.text.bright,
    textAlign: 'center',
  },
  text: { maxWidth: 300, fontSize: 13.5, lineHeight: 20, color: colors.text.soft, textAlign: 'center' },
  perks: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 6, marginVertical: 14 },
  perk: {
    paddingHorizontal: 10,
    fontSize: 12,
    lineHeight: 24,
    fontWeight: '600',
    color: colors.text.primary,
    borderRadius: 12,
    backgroundColor: colors.surface.strong,
    overflow: 'hidden',
  },
  call: {
    alignSelf: 'stretch',
    height: 46,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 23,
    boxShadow: `0px 3px 12px ${tint(colors.accent.gold, 0.35)}`,
  },
  callText: { fontSize: 16, lineHeight: 23, fontWeight: '800', color: colors.onGold },
});
