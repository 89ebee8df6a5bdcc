/*
 * Shows the result of `mutualIntimacy` as a card: level, experience points, a progress meter and,
 * below them, an ending chosen by `action`. The ending is a button that proposes a partnership, a
 * line of advice, or a strip that states how things stand. The card computes no intimacy itself.
 * The one thing it starts is the proposal, which goes through `useOneAtATime`, so that the button
 * can be locked while the request runs.
 */
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { useOneAtATime } from '@/hooks/use-one-at-a-time';
import { formatNumber } from '@/lib/formatters';
import { Icon } from '@/ui/icon';
import { diagonal, gradient } from '@/ui/identity/gradient';
import { AssetImage } from '@/ui/media/asset-image';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, fonts, hues, tint, ZefaTokens } from '@/ui/theme';
import { askToBeCouple } from './couple-actions';
import { RING_BOX } from './couple-card';
import type { mutualIntimacy } from './intimacy';
import { Meter } from './meter';

interface MutualCardProps {
  userId: string;
  /**
   * Derived from the function that makes the value, so a change to its result shows up here when
   * types are checked. The result may be null, and the caller must rule that out before it draws
   * the card.
   */
  mutual: NonNullable<ReturnType<typeof mutualIntimacy>>;
}

/** The intimacy between the viewer and the profile's owner. */
export function MutualCard({ userId, mutual }: MutualCardProps) {
  const { t } = useTranslation('profile');
  // `busy` both disables the button and swaps its content for a spinner, so a second tap can't
  // send another proposal while the first is under way.
  const { busy, run } = useOneAtATime();
  // 'propose' and 'hint' have branches of their own, and 'couple' gets the ring box with the
  // partner text. Whatever is left is drawn as a proposal that was sent and is pending, so a new
  // action needs its own branch below.
  const { xp, level, percent, label, action } = mutual;
  return (
    <View style={[styles.card, night]}>
      <View style={styles.head}>
        <Text accessibilityRole="header" numberOfLines={2} style={styles.title}>
          {`💖 ${t('mutualIntimacyBond')}`}
        </Text>
        <Text style={styles.level}>{`🤝 Lv.${level}`}</Text>
      </View>
      <Text style={styles.xp}>{`💖 ${formatNumber(xp)} Intimacy XP`}</Text>
      <Meter percent={percent} middle={label} />
      {action === 'propose' ? (
        <Pressable
          accessibilityLabel={t('proposeCouplePartnershipCp')}
          disabled={busy}
          onPress={() => void run(() => askToBeCouple(userId))}
          style={[styles.propose, pink]}
        >
          {busy ? (
            <ActivityIndicator size="small" color={colors.text.bright} />
          ) : (
            <>
              <Icon name="heart" size={18} />
              <Text numberOfLines={1} adjustsFontSizeToFit style={styles.proposeText}>
                {t('proposeCouplePartnershipCp')}
              </Text>
            </>
          )}
        </Pressable>
      ) : action === 'hint' ? (
        <Text style={styles.hint}>{t('sendGiftsToEachOtherIn')}</Text>
      ) : (
        <View style={styles.state}>
          {action === 'couple' && <AssetImage uri={RING_BOX} width={24} height={24} animated={false} />}
          <Text style={styles.stateText}>
            {action === 'couple' ? t('YouAreCpPartners') : `⏳ ${t('CpProposalSentPending')}`}
          </Text>
        </View>
      )}
    </View>
  );
}

/**
 * Both gradients depend on constants alone, so they are built once, when the module loads. They
 * come after the sheet's style in the style arrays and would win if both set the same property.
 */
const night = gradient(diagonal([hues.violet[900], hues.violet[950], '#1a0b38']));
const pink = gradient(diagonal(ZefaTokens.colors.pinkGradient));

/**
 * The button and the state strip have a radius of half their minimum height, 24 for 48 and 21 for
 * 42, which makes their ends fully round. The level's radius of 99 is far more than half its line
 * height of 23, with the same effect, and its hidden overflow clips the background to that shape.
 */
const styles = StyleSheet.create({
  card: { gap: 11, padding: 16, borderRadius: 24, borderWidth: 1, borderColor: colors.border.lilac },
  head: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  title: { flex: 1, fontFamily: fonts.displayBold, fontSize: 17, lineHeight: 25, color: colors.text.bright },
  level: {
    paddingHorizontal: 12,
    borderRadius: 99,
    fontSize: 12.5,
    lineHeight: 23,
    fontWeight: '800',
    color: colors.text.bright,
    backgroundColor: tint(colors.accent.purple, 0.3),
    overflow: 'hidden',
  },
  xp: { fontSize: 14, lineHeight: 20, fontWeight: '700', color: colors.text.pink },
  propose: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    minHeight: 48,
    paddingHorizontal: 14,
    borderRadius: 24,
  },
  proposeText: { flexShrink: 1, fontSize: 15, lineHeight: 22, fontWeight: '800', color: colors.text.bright },
  hint: { fontSize: 12.5, lineHeight: 18, color: colors.text.soft },
  state: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    minHeight: 42,
    borderRadius: 21,
    backgroundColor: colors.surface.strong,
  },
  stateText: { fontSize: 14, lineHeight: 20, fontWeight: '700', color: colors.text.bright },
});
