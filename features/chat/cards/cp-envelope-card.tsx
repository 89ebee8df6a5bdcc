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
import { confirmCpBind, declineCpBind, declineFriendCp } from '@/features/social/api';
import { tapLightly, tapSuccess } from '@/lib/platform/haptics';
import { Text } from '@/ui/text';
import { useActive } from '@/ui/use-active';
import { CpAcceptSheet } from './cp-accept-sheet';
import { AnswerButtons, cardStyles, Outcome, type RequestCardProps } from './request-parts';
import { useRequestAnswer } from './use-request-answer';

const PULSE_MS = 1100;

function Seal({ emoji, color, isPulsing }: { emoji: string; color: string; isPulsing: boolean }) {
  const scale = useSharedValue(1);
  useEffect(() => {
    if (!isPulsing) return;
    scale.set(
      withRepeat(
        withSequence(withTiming(1.06, { duration: PULSE_MS }), withTiming(1, { duration: PULSE_MS })),
        -1,
      ),
    );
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

/** An invitation to be a couple, or closest friends. */
export function CpEnvelopeCard({ message, isMine, footer }: RequestCardProps) {
  const { t } = useTranslation('chat');
  const { isAnswering, answer, mark } = useRequestAnswer(message);
  const [isSheetOpen, setSheetOpen] = useState(false);
  const { content = '', bondId, ringName, requestStatus = 'pending' } = message;
  const isFriends = /Friends CP|🤝/.test(content);
  const isPending = requestStatus === 'pending';
  const isActive = useActive();

  const decline = () => {
    if (!bondId) return;
    tapLightly();
    void answer({
      status: 'declined',
      send: () => (isFriends ? declineFriendCp : declineCpBind)(bondId),
      title: 'Decline Invitation',
      otherwise: 'Failed to decline invitation. Please try again.',
    });
  };
  const accept = () => {
    if (!bondId) return;
    if (isFriends) return setSheetOpen(true);
    tapSuccess();
    void answer({
      status: 'accepted',
      send: () => confirmCpBind(bondId),
      title: 'CP Request',
      otherwise: 'Failed to accept CP request. Please try again.',
    });
  };

  const outcomes: Record<string, string> = {
    pending: `💌 ${t('InvitationSentWaitingForResponse')}`,
    accepted: `✨ ${isFriends ? 'Friends CP Bond Formed! 💜' : t('CpBondedForeverTogether')}`,
    declined: 'Invitation Declined',
    expired: 'Invitation Expired',
  };
  const outcome = outcomes[requestStatus];
  return (
    <LinearGradient
      colors={isFriends ? ['#2c0d48', '#170529'] : ['#ff4d79', '#b31b4d']}
      start={{ x: 0, y: 0 }}
      end={{ x: 1, y: 1 }}
      style={[
        cardStyles.card,
        isMine ? cardStyles.mine : cardStyles.theirs,
        { borderColor: isFriends ? '#a855f7' : '#ff758c' },
      ]}
    >
      <View style={styles.header}>
        <Seal
          emoji={isFriends ? '👑' : '💕'}
          color={isFriends ? '#7e22ce' : '#e11d48'}
          isPulsing={isPending && isActive}
        />
        <View style={styles.titles}>
          <Text style={cardStyles.title}>
            {isFriends ? 'Friends CP Invitation 💜' : t('cpBondInvitation')}
          </Text>
          <Text style={styles.subtitle}>
            {isFriends ? 'Companionship & Mutual Support' : t('loveCompanionship')}
          </Text>
        </View>
      </View>
      <Text style={cardStyles.body}>{content || 'Would you like to bind as CP with me? 💕'}</Text>
      {!!ringName && <Text style={styles.ring}>{`💍 Ring: ${ringName}`}</Text>}
      {isPending && !isMine ? (
        <AnswerButtons
          no="Decline"
          yes={isFriends ? 'Accept 💜' : 'Accept 💖'}
          yesColor={isFriends ? '#9333ea' : '#e11d48'}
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
          inviterName={message.senderName || 'Friend'}
          inviterAvatarUrl={message.senderAvatarUrl}
          onClose={() => setSheetOpen(false)}
          onAccepted={() => mark('accepted')}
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
  ring: { fontSize: 12, lineHeight: 17, fontWeight: '700', color: '#fde68a' },
});
