// The reward for each friend, the user's code, and the buttons to copy and share it.

import { Image } from 'expo-image';
import { StyleSheet, View } from 'react-native';
import { useCopy } from '@/hooks/use-copy';
import { formatKnown, formatNumber } from '@/lib/formatters';
import { tapFirmly, tapLightly } from '@/lib/platform/haptics';
import { openWhatsApp } from '@/lib/platform/whatsapp';
import { share } from '@/lib/share';
import { buildInviteShareMessage, buildWhatsAppInviteUrl } from '@/lib/share-links';
import { CurrencyIcon } from '@/ui/currency-icon';
import { Icon } from '@/ui/icon';
import { diagonal, down, gradient } from '@/ui/identity/gradient';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, fonts, hues } from '@/ui/theme';
import { GOLD_PER_FRIEND, STEPS } from '../invite-rules';
import { styles as shared } from './styles';

/** The index of the step that stands out: the friend's first recharge. */
const BRIGHT_STEP = 2;
const COPIED = 'Invite link copied';

interface HeroProps {
  code: string | null;
  isLoading: boolean;
  /** Undefined if it isn't known. */
  monthlyCount?: number;
  monthlyCap: number;
}

export function Hero({ code, isLoading, monthlyCount, monthlyCap }: HeroProps) {
  const { isCopied, copy } = useCopy();

  const copyCode = async () => {
    if (code && (await copy(code))) tapLightly();
  };
  const shareAnywhere = () => {
    if (!code) return;
    tapLightly();
    void share(buildInviteShareMessage(code), COPIED);
  };
  const shareOnWhatsApp = () => {
    if (!code) return;
    tapFirmly();
    openWhatsApp(buildWhatsAppInviteUrl(code)).catch(() => share(buildInviteShareMessage(code), COPIED));
  };

  return (
    <View style={[shared.card, styles.hero]}>
      <View style={styles.picture}>
        <Image
          source={require('@/assets/banners/invite_friends.webp')}
          contentFit="cover"
          style={StyleSheet.absoluteFill}
        />
        <View style={styles.shade} />
      </View>
      <View style={styles.body}>
        <Text accessibilityRole="header" style={styles.title}>
          {`Earn up to ${formatNumber(GOLD_PER_FRIEND)} Gold per Friend`}
        </Text>
        <Text style={[shared.text, styles.centred]}>
          Instant reward + first recharge + level up bonuses as friends progress!
        </Text>
        <View style={styles.steps}>
          {STEPS.map(({ icon, title, note, gold }, index) => {
            const isBright = index === BRIGHT_STEP;
            return (
              <View key={title} style={[styles.step, index > 0 && styles.nextStep]}>
                <Text style={[styles.number, isBright && styles.brightNumber]}>{index + 1}</Text>
                <Icon name={icon} size={17} color={isBright ? hues.gold[500] : '#c9b8ee'} />
                <View style={styles.stepWords}>
                  <Text style={[styles.stepTitle, isBright && styles.gold]}>{title}</Text>
                  {note && <Text style={styles.note}>{note}</Text>}
                </View>
                <CurrencyIcon type="gold" size={14} />
                <Text style={[styles.stepGold, isBright && styles.gold]}>{`+${formatNumber(gold)}`}</Text>
              </View>
            );
          })}
          <Text style={styles.total}>{`Total Per Friend: ${formatNumber(GOLD_PER_FRIEND)} Gold Coins`}</Text>
        </View>
        <Pressable disabled={!code} onPress={shareOnWhatsApp} style={styles.whatsApp}>
          <Icon name="call" size={19} />
          <Text style={styles.whatsAppText}>Share on WhatsApp</Text>
        </Pressable>
        <View style={styles.codeRow}>
          <Pressable
            accessibilityLabel="Copy invite code"
            accessibilityValue={{ text: code ?? undefined }}
            onPress={copyCode}
            style={styles.code}
          >
            <Text style={styles.codeLabel}>CODE:</Text>
            <Text numberOfLines={1} adjustsFontSizeToFit style={styles.codeText}>
              {code ?? (isLoading ? '...' : '--------')}
            </Text>
            <Icon
              name={isCopied ? 'checkmark-circle' : 'copy-outline'}
              size={18}
              color={isCopied ? colors.status.success : hues.gold[500]}
            />
          </Pressable>
          <Pressable disabled={!code} onPress={shareAnywhere} style={styles.share}>
            <Icon name="share-social" size={17} color={hues.brown[700]} />
            <Text style={styles.shareText}>Share</Text>
          </Pressable>
        </View>
        <Text style={[styles.note, styles.centred]}>
          {`Monthly reward quota: ${formatKnown(monthlyCount)} / ${monthlyCap} friends rewarded this month (resets 1st of month)`}
        </Text>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  hero: {
    gap: 0,
    padding: 0,
    borderWidth: 1.5,
    borderColor: 'rgba(255, 200, 77, 0.5)',
    overflow: 'hidden',
    boxShadow: '0px 10px 30px rgba(0, 0, 0, 0.45)',
  },
  picture: { width: '100%', aspectRatio: 1107 / 420 },
  shade: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    height: 26,
    ...gradient(down(['rgba(35, 17, 68, 0)', '#231144'])),
  },
  body: { gap: 10, paddingHorizontal: 14, paddingTop: 4, paddingBottom: 15 },
  title: {
    color: hues.gold[300],
    fontFamily: fonts.displayExtraBold,
    fontSize: 22,
    lineHeight: 28,
    textAlign: 'center',
  },
  centred: { textAlign: 'center' },
  steps: { paddingHorizontal: 9, borderRadius: 16, backgroundColor: 'rgba(10, 4, 22, 0.45)' },
  step: { flexDirection: 'row', alignItems: 'center', gap: 6, minHeight: 42, paddingVertical: 5 },
  nextStep: { borderTopWidth: 1, borderColor: 'rgba(255, 255, 255, 0.07)' },
  number: {
    width: 21,
    borderRadius: 11,
    overflow: 'hidden',
    backgroundColor: 'rgba(139, 92, 246, 0.5)',
    color: hues.white,
    fontSize: 11.5,
    lineHeight: 21,
    fontWeight: '800',
    textAlign: 'center',
  },
  brightNumber: { backgroundColor: hues.amber[500], color: hues.brown[800] },
  stepWords: { flex: 1 },
  stepTitle: { color: '#f2ecff', fontSize: 12, lineHeight: 17, fontWeight: '600' },
  stepGold: { color: '#7df0ae', fontSize: 13, lineHeight: 18, fontWeight: '900' },
  gold: { color: hues.gold[500] },
  note: { color: '#a99bc9', fontSize: 11, lineHeight: 15 },
  total: {
    paddingVertical: 9,
    borderTopWidth: 1,
    borderColor: 'rgba(255, 200, 77, 0.3)',
    color: hues.gold[500],
    fontSize: 13.5,
    lineHeight: 19,
    fontWeight: '900',
    textAlign: 'center',
  },
  whatsApp: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 9,
    minHeight: 50,
    borderRadius: 25,
    ...gradient(diagonal(['#3ee07c', hues.green[600]])),
    boxShadow: '0px 4px 16px rgba(34, 197, 94, 0.4)',
  },
  whatsAppText: { color: hues.white, fontSize: 16, lineHeight: 22, fontWeight: '800' },
  codeRow: { flexDirection: 'row', gap: 9 },
  code: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 7,
    minHeight: 46,
    paddingHorizontal: 13,
    borderRadius: 15,
    borderWidth: 1.5,
    borderStyle: 'dashed',
    borderColor: 'rgba(255, 200, 77, 0.6)',
    backgroundColor: 'rgba(10, 4, 22, 0.45)',
  },
  codeLabel: { color: '#a99bc9', fontSize: 11, lineHeight: 16, fontWeight: '700' },
  codeText: {
    flex: 1,
    color: hues.white,
    fontSize: 17,
    lineHeight: 24,
    fontWeight: '900',
    letterSpacing: 1.5,
  },
  share: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    minHeight: 46,
    paddingHorizontal: 18,
    borderRadius: 15,
    ...gradient(diagonal([hues.gold[100], hues.gold[700], hues.amber[500]])),
  },
  shareText: { color: hues.brown[700], fontSize: 14.5, lineHeight: 20, fontWeight: '900' },
});
