/*
 * Shows an invitation to a bond as a coloured card, and lets the recipient accept or decline it.
 * The message decides which of three kinds of bond it is, and the kind selects the colours, texts
 * and server calls. Couples and kin are answered straight from the card through the answer hook.
 * Accepting a closest friend opens a sheet instead, which sends its own request and reports the
 * result to the same hook. The seal pulses only while the invitation is pending.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import Animated, {
  cancelAnimation,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import {
  confirmCpBind,
  confirmKinship,
  declineCpBind,
  declineFriendCp,
  declineKinship,
} from '@/features/social/api';
import { showAppToast } from '@/lib/alert';
import { tapLightly, tapSuccess } from '@/lib/platform/haptics';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { useActive } from '@/ui/use-active';
import { CpAcceptSheet } from './cp-accept-sheet';
import { AnswerButtons, cardStyles, Outcome, type RequestCardProps } from './request-parts';
import { useRequestAnswer } from './use-request-answer';

const PULSE_MS = 1100;

function Seal({ emoji, color, isPulsing }: { emoji: string; color: string; isPulsing: boolean }) {
  const scale = useSharedValue(1);
  useEffect(() => {
    if (!isPulsing) return;
    // One pulse takes 2200 ms, from 1 to 1.06 and back. As it ends where it began, the endless
    // repeat (-1) has no visible jump.
    scale.set(
      withRepeat(
        withSequence(withTiming(1.06, { duration: PULSE_MS }), withTiming(1, { duration: PULSE_MS })),
        -1,
      ),
    );
    // Cancelling alone would leave the seal at the size it had just reached, so the scale is also
    // set back to 1.
    return () => {
      cancelAnimation(scale);
      scale.set(1);
    };
  }, [isPulsing, scale]);
  const motion = useAnimatedStyle(() => ({ transform: [{ scale: scale.get() }] }));
  return (
    <Animated.View style={[styles.seal, { backgroundColor: color }, motion]}>
      <Text style={styles.sealText}>{emoji}</Text>
    </Animated.View>
  );
}

/**
 * A kinRole decides before the text is looked at. Without one, "Friends CP" or 🤝 in the text means
 * friends, and other texts, even an empty one, mean couple. If the wording of the friends
 * invitations changes, the pattern must follow, or their answers go to the calls for couples.
 */
type Bond = 'couple' | 'friends' | 'kin';

/**
 * The ink colours both the seal and the accept button. "as const" keeps each paper a tuple of two
 * colours instead of a plain array of strings.
 */
const LOOKS = {
  couple: { paper: ['#ff4d79', '#b31b4d'], edge: '#ff758c', emoji: '💕', ink: '#e11d48', yes: 'Accept 💖' },
  friends: {
    paper: ['#2c0d48', '#170529'],
    edge: hues.purple[500],
    emoji: '👑',
    ink: '#7e22ce',
    yes: 'Accept 💜',
  },
  kin: {
    paper: ['#2c0d48', '#170529'],
    edge: hues.yellow[500],
    emoji: '🤝',
    ink: '#a16207',
    yes: 'Accept 🤝',
  },
} as const;

/** An invitation to become a couple ("CP"), closest friends ("Friends CP"), or kin. */
export function CpEnvelopeCard({ message, isMine, footer }: RequestCardProps) {
  // The first namespace is the default: keys without a prefix come from "chat", while the role
  // names need "friends:".
  const { t } = useTranslation(['chat', 'friends']);
  // The buttons and the sheet share this state. The sheet doesn't go through answer, so it reports
  // its result with mark and noteFailure.
  const { isAnswering, answer, mark, noteFailure } = useRequestAnswer(message);
  const [isSheetOpen, setSheetOpen] = useState(false);
  const { content = '', bondId, ringName, kinRole } = message;
  const requestStatus = message.requestStatus || 'pending';
  // Invitations for couples and for closest friends differ only in their text.
  const bond: Bond = kinRole ? 'kin' : /Friends CP|🤝/.test(content) ? 'friends' : 'couple';
  const look = LOOKS[bond];
  // Without a kinRole this is empty. The kin texts below are still built then, but the lookup by
  // bond doesn't pick them.
  const role = kinRole && t(`friends:role_${kinRole}`);
  const inviterName = message.senderName || 'Friend';
  const isPending = requestStatus === 'pending';
  const isActive = useActive();

  const decline = () => {
    if (!bondId) return;
    tapLightly();
    void answer({
      status: 'declined',
      send: () => ({ couple: declineCpBind, friends: declineFriendCp, kin: declineKinship })[bond](bondId),
      title: 'Decline Invitation',
      otherwise: 'Failed to decline invitation. Please try again.',
    });
  };
  const accept = () => {
    if (!bondId) return;
    // A slot for closest friends may cost coins: the sheet shows the price first.
    if (bond === 'friends') return setSheetOpen(true);
    // Only couples and kin get this far, which is why the choices below distinguish just these
    // two.
    tapSuccess();
    void answer({
      status: 'accepted',
      send: () => (bond === 'kin' ? confirmKinship : confirmCpBind)(bondId),
      title: bond === 'kin' ? 'Invitation' : 'CP Request',
      otherwise: t(bond === 'kin' ? 'acceptFailed' : 'acceptCpFailed'),
      onDone() {
        if (bond !== 'kin') return;
        showAppToast(t('bondFormed'), t('youAreNowTheirRole', { name: inviterName, role }));
      },
    });
  };

  // Only the sender sees the pending text, as the recipient gets the buttons in its place. The
  // three accepted texts are all built, and then one is picked by bond.
  const outcomes: Record<string, string> = {
    pending: `💌 ${t('InvitationSentWaitingForResponse')}`,
    accepted: {
      couple: `✨ ${t('CpBondedForeverTogether')}`,
      friends: '✨ Friends CP Bond Formed! 💜',
      kin: t('roleBondFormed', { role }),
    }[bond],
    declined: 'Invitation Declined',
    expired: 'Invitation Expired',
  };
  // Undefined for a status that isn't listed; the card then shows no outcome at all.
  const outcome = outcomes[requestStatus];
  return (
    <LinearGradient
      colors={look.paper}
      start={{ x: 0, y: 0 }}
      end={{ x: 1, y: 1 }}
      style={[cardStyles.card, isMine ? cardStyles.mine : cardStyles.theirs, { borderColor: look.edge }]}
    >
      <View style={styles.header}>
        <Seal emoji={look.emoji} color={look.ink} isPulsing={isPending && isActive} />
        <View style={styles.titles}>
          <Text style={cardStyles.title}>
            {
              {
                couple: t('cpBondInvitation'),
                friends: 'Friends CP Invitation 💜',
                kin: t('roleInvitation', { role }),
              }[bond]
            }
          </Text>
          <Text style={styles.subtitle}>
            {bond === 'couple' ? t('loveCompanionship') : 'Companionship & Mutual Support'}
          </Text>
        </View>
      </View>
      <Text style={cardStyles.body}>{content || 'Would you like to bind as CP with me? 💕'}</Text>
      {!!ringName && <Text style={styles.ring}>{`💍 Ring: ${ringName}`}</Text>}
      {isPending && !isMine ? (
        <AnswerButtons
          no="Decline"
          yes={look.yes}
          yesColor={look.ink}
          isBusy={isAnswering}
          onNo={decline}
          onYes={accept}
        />
      ) : (
        !!outcome && <Outcome text={outcome} />
      )}
      <View style={cardStyles.footer}>{footer}</View>
      {isSheetOpen && !!bondId && (
        <CpAcceptSheet
          visible
          bondId={bondId}
          inviterName={inviterName}
          onClose={() => setSheetOpen(false)}
          onAccepted={() => mark('accepted')}
          onFailed={noteFailure}
        />
      )}
    </LinearGradient>
  );
}

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  seal: { width: 46, height: 46, borderRadius: 23, alignItems: 'center', justifyContent: 'center' },
  sealText: { fontSize: 24, lineHeight: 32 },
  titles: { flex: 1 },
  subtitle: { fontSize: 11, lineHeight: 15, color: 'rgba(255, 255, 255, 0.75)' },
  ring: { fontSize: 12, lineHeight: 17, fontWeight: '700', color: hues.amber[200] },
});
