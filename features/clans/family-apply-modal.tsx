// Opens when the viewer taps a family on somebody's card or profile. It shows the family, and offers to apply to it.
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { useOwnRecord } from '@/features/users/use-own-record';
import { useCloseIfMounted } from '@/hooks/use-close-if-mounted';
import { useDeed } from '@/hooks/use-deed';
import { AppAlert } from '@/lib/alert';
import { serverNow } from '@/lib/time/server-clock';
import { Icon, type IconName } from '@/ui/icon';
import { FamilyTierBadge } from '@/ui/identity/family-tier-badge';
import { diagonal, gradient } from '@/ui/identity/gradient';
import { Pressable } from '@/ui/pressable';
import { CenterModal } from '@/ui/sheets/center-modal';
import { PremiumCard } from '@/ui/sheets/premium-card';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';
import { applyToClan, withdrawClanApplication } from './api';
import { hoursToWait, type Standing, standingOf } from './apply/standing';
import { useMyFamilyApplication } from './apply/use-my-family-application';
import { familyIdIn } from './hub/family-view';
import { CLAN_KEYS } from './refresh';

/**
 * What the caller already knows about the family, so the dialog can show it without loading its
 * details. Just the viewer's application is looked up inside.
 */
interface FamilyApplyModalProps {
  visible: boolean;
  onClose: () => void;
  clanId: string;
  clanName: string;
  /**
   * Shown as a badge together with `clanTier`, or as a plain pill if there is no tier. Without a
   * tag, the tier isn't shown either.
   */
  clanTag?: string | null;
  clanTier?: string | null;
  /** Undefined if it is unknown. */
  memberCount?: number;
  /** The viewer's own family. */
  userClanId?: string | null;
  /**
   * Called after an application was sent, just before the dialog closes. Withdrawing an
   * application doesn't call it.
   */
  onApplied?: () => void;
}

/**
 * Unmounts the dialog while it is hidden. Each opening therefore starts with fresh state,
 * including the time that the waiting period is measured from.
 */
export const FamilyApplyModal = ({ visible, ...props }: FamilyApplyModalProps) =>
  visible ? <ApplyDialog {...props} /> : null;

/** Looks up the viewer's own family, for callers that don't know it. */
export function FamilySheet(props: Omit<FamilyApplyModalProps, 'visible' | 'userClanId'>) {
  const { user } = useOwnRecord();
  // `visible` is fixed here, so the parent shows and hides this sheet by mounting and unmounting
  // it.
  return <FamilyApplyModal {...props} visible userClanId={familyIdIn(user)} />;
}

/**
 * Icon, colour and translation key of the status box. `open` is left out because it uses the
 * neutral box and the text `applyPrompt`. The `Record` type makes the compiler ask for an entry
 * here whenever `Standing` gains another value.
 */
const LOOKS: Record<Exclude<Standing, 'open'>, { icon: IconName; color: string; text: string }> = {
  own: { icon: 'checkmark-circle', color: hues.green[400], text: 'alreadyMember' },
  elsewhere: { icon: 'information-circle', color: hues.amber[400], text: 'leaveCurrentFamilyFirst' },
  pending: { icon: 'time', color: hues.sky[300], text: 'applicationUnderReview' },
  declined: { icon: 'alert-circle', color: hues.red[400], text: 'reapplyCooldown' },
};

/**
 * Reduces the viewer's family, their application and the waiting period to one `standing`, which
 * picks the title and the status box. The main button also depends on `isPending`, which decides
 * between sending and withdrawing.
 */
function ApplyDialog(props: Omit<FamilyApplyModalProps, 'visible'>) {
  const { clanId, clanName, clanTag, clanTier, memberCount, userClanId } = props;
  // Besides the buttons, both requests call this when they finish, and by then the parent may
  // already have removed the dialog.
  const close = useCloseIfMounted(props.onClose);
  const { t } = useTranslation('clans');
  // Passes the function itself, so React calls it when the dialog mounts and keeps the result.
  // Later renders measure from the same moment, and the hours shown don't change while the user
  // reads them.
  const [openedAt] = useState(serverNow);
  const { application, isPending, isLoading } = useMyFamilyApplication(clanId);
  // Whole hours, rounded up, that a declined applicant still has to wait. For example, half an
  // hour after the refusal it is 24, and after a full day 0.
  const hours = hoursToWait(application, openedAt);
  // Belonging to a family comes first: a viewer in family `g` is `elsewhere` even while an
  // application to this family is pending.
  const standing = standingOf({ clanId, userClanId, isPending, hours });

  const apply = useDeed(() => applyToClan(clanId), {
    changes: [CLAN_KEYS.myApplications],
    failure: [t('applicationError'), t('genericError')],
    // The order matters to the caller: `onApplied` runs while the dialog is still open, and
    // `onClose` follows.
    onDone() {
      AppAlert.alert(t('familyApplied'), t('familyAppliedDesc', { clanName }));
      props.onApplied?.();
      close();
    },
  });
  // Uses the same query key as applying, because both change the viewer's list of applications.
  const withdraw = useDeed(() => withdrawClanApplication(clanId), {
    changes: [CLAN_KEYS.myApplications],
    failure: [t('withdrawError'), t('genericError')],
    onDone() {
      AppAlert.alert(t('applicationWithdrawn'), t('applicationWithdrawnDesc'));
      close();
    },
  });
  // The two requests share one button, so either of them has to block it and show the spinner.
  const busy = apply.busy || withdraw.busy;
  // Until the application has loaded, it isn't known whether the button should send or withdraw,
  // so it can't be pressed yet. The lower button waits too.
  const isDisabled = busy || isLoading;

  const look = standing === 'open' ? null : LOOKS[standing];
  // `pending` is missing here on purpose. Applying again makes no sense then, but the button has
  // to stay for withdrawing.
  const isApplyingRuledOut = standing === 'own' || standing === 'elsewhere' || standing === 'declined';
  // `isPending` alone is enough to keep the main button. A viewer who is in another family but
  // still has an application here sees the `elsewhere` notice and can withdraw. The suffixes `66`
  // and `1a` add an alpha of about 40% and 10% to the colour, so the colours in `LOOKS` have to be
  // six-digit hex values. `memberCount` is compared with `undefined`, so that a count of 0 is
  // still shown.
  return (
    <CenterModal visible onClose={close} maxWidth={380} accessibilityLabel={`Apply to ${clanName}`}>
      <PremiumCard variant="elevated" accentHighlight style={styles.card}>
        <View style={styles.shield}>
          <Icon name="shield-checkmark" size={34} color={hues.white} />
        </View>
        <Text accessibilityRole="header" style={styles.title}>
          {t(standing === 'own' ? 'yourFamily' : 'applyToFamily')}
        </Text>
        <Text numberOfLines={1} style={styles.name}>
          {clanName}
        </Text>
        <View style={styles.facts}>
          {!!clanTag && clanTier && <FamilyTierBadge tag={clanTag} tier={clanTier} size="md" />}
          {!!clanTag && !clanTier && (
            <View style={styles.pill}>
              <Icon name="shield-outline" size={12} color={hues.violet[300]} />
              <Text style={styles.pillText}>{clanTag}</Text>
            </View>
          )}
          {memberCount !== undefined && (
            <View style={styles.pill}>
              <Icon name="people" size={12} color={hues.violet[300]} />
              <Text numberOfLines={1} style={styles.pillText}>{`${memberCount} ${t('members')}`}</Text>
            </View>
          )}
        </View>
        <View
          style={[
            styles.status,
            look && { borderColor: `${look.color}66`, backgroundColor: `${look.color}1a` },
          ]}
        >
          {look && <Icon name={look.icon} size={20} color={look.color} style={styles.statusIcon} />}
          <Text style={styles.statusText}>{t(look?.text ?? 'applyPrompt', { hours, clanName })}</Text>
        </View>
        {(isPending || !isApplyingRuledOut) && (
          <Pressable
            accessibilityState={{ disabled: isDisabled, busy }}
            disabled={isDisabled}
            onPress={() => void (isPending ? withdraw : apply).run()}
            style={[styles.button, isPending ? styles.withdraw : styles.apply]}
          >
            {busy ? (
              <ActivityIndicator size="small" color={hues.white} />
            ) : (
              <Text style={styles.buttonText}>
                {t(isPending ? 'withdrawApplication' : 'sendApplication')}
              </Text>
            )}
          </Pressable>
        )}
        <Pressable disabled={isDisabled} onPress={close} style={[styles.button, styles.quiet]}>
          <Text style={styles.quietText}>{t(isApplyingRuledOut ? 'close' : 'cancel')}</Text>
        </Pressable>
      </PremiumCard>
    </CenterModal>
  );
}

/**
 * `status` holds the neutral colours of an open family, and the colours of a `look` come later in
 * the style array to replace them. `button` has the shared shape, to which `apply`, `withdraw` and
 * `quiet` add their own parts. The minimum height of `facts` keeps its row in place even without a
 * tag and a member count.
 */
const styles = StyleSheet.create({
  card: { width: '100%', padding: 22 },
  shield: {
    alignSelf: 'center',
    alignItems: 'center',
    justifyContent: 'center',
    width: 72,
    height: 72,
    marginBottom: 12,
    borderRadius: 36,
    ...gradient(diagonal(['#818cf8', '#6366f1', hues.violet[500]])),
    boxShadow: '0px 4px 22px rgba(124, 92, 246, 0.6)',
  },
  title: {
    color: hues.white,
    fontFamily: fonts.displayExtraBold,
    fontSize: 21,
    lineHeight: 31,
    textAlign: 'center',
  },
  name: { color: hues.gold[500], fontSize: 15, lineHeight: 22, fontWeight: '700', textAlign: 'center' },
  facts: { flexDirection: 'row', justifyContent: 'center', gap: 8, minHeight: 22, marginVertical: 10 },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 5,
    paddingHorizontal: 9,
    paddingVertical: 2,
    borderRadius: 11,
    backgroundColor: 'rgba(139, 92, 246, 0.25)',
  },
  pillText: { color: '#ece4ff', fontSize: 11.5, lineHeight: 17, fontWeight: '700' },
  status: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 10,
    marginBottom: 16,
    padding: 14,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.1)',
    backgroundColor: 'rgba(255, 255, 255, 0.05)',
  },
  statusIcon: { flexShrink: 0 },
  statusText: { flexShrink: 1, color: '#ece4ff', fontSize: 14, lineHeight: 20, textAlign: 'center' },
  button: {
    alignItems: 'center',
    justifyContent: 'center',
    minHeight: 48,
    borderRadius: 24,
    paddingHorizontal: 18,
  },
  apply: {
    ...gradient(diagonal(['#6366f1', hues.violet[500]])),
    boxShadow: '0px 4px 16px rgba(99, 102, 241, 0.5)',
  },
  withdraw: {
    borderWidth: 1,
    borderColor: 'rgba(248, 113, 113, 0.6)',
    backgroundColor: 'rgba(239, 68, 68, 0.25)',
  },
  buttonText: { color: hues.white, fontSize: 15, lineHeight: 22, fontWeight: '800', textAlign: 'center' },
  quiet: { marginTop: 6 },
  quietText: { color: hues.lilac[600], fontSize: 14, lineHeight: 20, fontWeight: '700' },
});
