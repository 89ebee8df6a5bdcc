import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { tapFirmly, tapLightly } from '@/lib/platform/haptics';
import { SURPRISE_MS, TapShield } from '@/lib/platform/tap-shield';
import type { SeatInvitation } from '@/store/room.store';
import { AppModal } from '@/ui/app-modal';
import { Avatar } from '@/ui/identity/avatar';
import { down, gradient } from '@/ui/identity/gradient';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, fonts, hues } from '@/ui/theme';
import { seatName } from '../seats/seat-indices';

interface SeatInvitationModalProps {
  visible: boolean;
  invitation: SeatInvitation | null;
  /** Called with the offered seat, or with null for any. */
  onAccept: (seatIndex: number | null) => unknown;
  onDecline: () => void;
  /** For a tap beside the card, and the phone's back button. */
  onClose: () => void;
}

const firstText = (...values: unknown[]) =>
  values.find((value): value is string => typeof value === 'string' && value !== '');

/** Invites a listener to take a seat. */
export function SeatInvitationModal({
  visible,
  invitation,
  onAccept,
  onDecline,
  onClose,
}: SeatInvitationModalProps) {
  const { t } = useTranslation('rooms');
  if (!visible || !invitation) return null;
  const name = firstText(invitation.hostName, invitation.inviterName) ?? 'The Host';
  const picture = firstText(invitation.hostAvatarUrl, invitation.inviterAvatarUrl);
  const seatIndex = invitation.seatIndex ?? null;
  const lightly = (act: () => void) => () => {
    tapLightly();
    act();
  };
  const accept = () => {
    tapFirmly();
    onAccept(seatIndex);
  };
  return (
    <AppModal visible safeBottom onClose={lightly(onClose)} contentStyle={styles.place}>
      <View style={styles.card}>
        {picture ? (
          <View>
            <Avatar uri={picture} label={name} size={64} />
            <View style={styles.badge}>
              <Text style={styles.badgeIcon}>🎙️</Text>
            </View>
          </View>
        ) : (
          <View style={styles.ring}>
            <Text style={styles.ringIcon}>🎙️</Text>
          </View>
        )}
        <Text accessibilityRole="header" style={styles.title}>
          {t('stageInvitation')}
        </Text>
        <Text style={styles.text}>
          <Text style={styles.golden}>{name}</Text> invited you to take{' '}
          {seatIndex === null ? 'an open seat' : <Text style={styles.golden}>{seatName(seatIndex)}</Text>} and
          turn on your mic.
        </Text>
        <TapShield ms={SURPRISE_MS} style={styles.buttons}>
          <Pressable
            accessibilityLabel="Decline Invitation"
            onPress={lightly(onDecline)}
            style={styles.decline}
          >
            <Text numberOfLines={1} style={styles.declineText}>
              {t('decline')}
            </Text>
          </Pressable>
          <Pressable
            accessibilityLabel="Accept and Take Seat"
            onPress={accept}
            style={[styles.accept, golden]}
          >
            <Text numberOfLines={2} adjustsFontSizeToFit style={styles.acceptText}>
              {t('acceptMicUp')}
            </Text>
          </Pressable>
        </TapShield>
      </View>
    </AppModal>
  );
}

const golden = gradient(down(['#ffd95c', '#f5a50a']));

const styles = StyleSheet.create({
  place: { alignItems: 'center', justifyContent: 'center', padding: 24 },
  card: {
    width: '100%',
    maxWidth: 360,
    alignItems: 'center',
    padding: 22,
    borderRadius: 26,
    borderWidth: 1,
    borderColor: 'rgba(255, 200, 77, 0.35)',
    backgroundColor: '#1d1038',
    boxShadow: '0px 12px 40px rgba(0, 0, 0, 0.5)',
  },
  badge: {
    position: 'absolute',
    right: -6,
    bottom: -6,
    width: 28,
    height: 28,
    borderRadius: 14,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 2,
    borderColor: colors.accent.gold,
    backgroundColor: '#1d1038',
  },
  badgeIcon: { fontSize: 13, lineHeight: 17 },
  ring: {
    width: 68,
    height: 68,
    borderRadius: 34,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 2,
    borderColor: colors.accent.gold,
  },
  ringIcon: { fontSize: 30, lineHeight: 38 },
  title: { marginTop: 14, fontFamily: fonts.displayBold, fontSize: 20, lineHeight: 30, color: hues.white },
  text: { marginTop: 4, fontSize: 14, lineHeight: 21, color: '#c9c4de', textAlign: 'center' },
  golden: { color: colors.accent.gold, fontWeight: '700' },
  buttons: { flexDirection: 'row', alignItems: 'center', gap: 10, marginTop: 20, alignSelf: 'stretch' },
  decline: {
    minHeight: 46,
    paddingHorizontal: 16,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 23,
    backgroundColor: 'rgba(255, 255, 255, 0.09)',
  },
  declineText: { color: hues.white, fontSize: 14, fontWeight: '600' },
  accept: {
    flex: 1,
    minHeight: 46,
    paddingHorizontal: 12,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 23,
    boxShadow: '0px 3px 14px rgba(255, 179, 0, 0.4)',
  },
  acceptText: {
    color: '#0a0714',
    fontFamily: fonts.displayExtraBold,
    fontSize: 15,
    lineHeight: 22,
    textAlign: 'center',
  },
});
