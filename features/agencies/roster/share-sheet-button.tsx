/*
 * Draws a button that passes the agency's name, the month and the tiers to the generator of the
 * target sheet. A tap goes through the one-at-a-time hook, whose `busy` disables the button and
 * swaps its icon for a spinner. An error thrown on the way ends in a message to the user.
 */
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, StyleSheet } from 'react-native';
import { useOneAtATime } from '@/hooks/use-one-at-a-time';
import { showOutcome } from '@/lib/api/server-error';
import { PictureDesk } from '@/lib/platform/draw-picture';
import type { TargetTier } from '@/shared/wire/agency';
import { Icon } from '@/ui/icon';
import { diagonal, gradient } from '@/ui/identity/gradient';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { generateAndShareTargetSheet } from '../lib/generateTargetSheet';

interface ShareSheetButtonProps {
  agencyName?: string | null;
  monthKey?: string;
  /** Lowest first. */
  tiers: readonly TargetTier[];
}

/** Shares the month's target table as a picture. */
export function ShareSheetButton({ agencyName, monthKey = '', tiers }: ShareSheetButtonProps) {
  const { t } = useTranslation('agencies');
  const { busy, run } = useOneAtATime();
  // The error is caught inside the task, so `onPress` can drop the promise without leaving a
  // failed share unhandled.
  const share = () =>
    run(async () => {
      try {
        // `||` also replaces an empty name, whereas the default of `monthKey` only stands in for
        // undefined.
        await generateAndShareTargetSheet({ agencyName: agencyName || 'Agency', monthKey, tiers });
      } catch (error) {
        showOutcome(error, t('ts_shareErrorTitle'), t('ts_shareErrorMessage'));
      }
    });
  // While there are no tiers, a tap does nothing, as the table would have no rows.
  return (
    <Pressable
      accessibilityLabel={t('ts_downloadSheet')}
      accessibilityState={{ busy, disabled: busy }}
      disabled={busy}
      onPress={() => tiers.length > 0 && void share()}
      disabledOpacity={0.6}
      style={styles.button}
    >
      {busy ? (
        <ActivityIndicator size="small" color={hues.brown[800]} />
      ) : (
        <Icon name="share-social" size={16} color={hues.brown[800]} />
      )}
      <Text numberOfLines={2} style={styles.label}>
        {t('ts_downloadSheet')}
      </Text>
      {/* Invisible. Phones can only draw the picture in a mounted view. */}
      <PictureDesk />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 7,
    maxWidth: 170,
    minHeight: 40,
    paddingVertical: 6,
    paddingHorizontal: 13,
    borderRadius: 20,
    ...gradient(diagonal([hues.gold[400], hues.gold[800]])),
    boxShadow: '0px 3px 12px rgba(255, 200, 77, 0.35)',
  },
  label: { flexShrink: 1, color: hues.brown[800], fontSize: 12, lineHeight: 16, fontWeight: '800' },
});
