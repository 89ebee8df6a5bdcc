/*
 * Shows a request to end a couple, and lets the partner who received it answer. While it is
 * pending, the recipient gets two buttons and the sender a waiting note; after that, both see only
 * the outcome. Keeping the couple is sent at once, ending it only after a confirming alert, and
 * both answers take the same path through the answer hook.
 */
import { View } from 'react-native';
import { respondCpBreak } from '@/features/social/api';
import { AppAlert } from '@/lib/alert';
import { tapLightly } from '@/lib/platform/haptics';
import { Text } from '@/ui/text';
import { AnswerButtons, cardStyles, Outcome, type RequestCardProps } from './request-parts';
import { useRequestAnswer } from './use-request-answer';

/**
 * A status that isn't listed here is shown as "Request expired".
 */
const OUTCOMES: Record<string, string> = {
  accepted: 'CP ended',
  declined: 'Request declined — your CP continues',
};

/** A request of one partner to end the couple ("CP"). */
export function CpBreakRequestCard({ message, isMine, footer }: RequestCardProps) {
  const { isAnswering, answer } = useRequestAnswer(message);
  // An empty or missing status counts as pending.
  const requestStatus = message.requestStatus || 'pending';
  // In these requests, the bond's id begins with "break:".
  const bondId = (message.bondId ?? '').replace(/^break:/, '');

  // Without a bond id there is nothing to answer, so a press has no effect. For the id "break:42",
  // respondCpBreak gets "42"; the prefix is removed only at the start.
  const respond = (isEnding: boolean) => {
    if (!bondId) return;
    tapLightly();
    void answer({
      status: isEnding ? 'accepted' : 'declined',
      send: () => respondCpBreak(bondId, isEnding),
      title: 'CP Request',
      otherwise: "Couldn't answer this request. Please try again.",
    });
  };
  const confirmEnd = () =>
    AppAlert.alert(
      'End your CP?',
      "Your CP partnership will end for both of you and your intimacy resets to zero. This can't be undone.",
      [
        { text: 'Keep CP', style: 'cancel' },
        { text: 'End CP', style: 'destructive', onPress: () => respond(true) },
      ],
    );

  return (
    <View style={[cardStyles.card, isMine ? cardStyles.mine : cardStyles.theirs, rose]}>
      <Text style={cardStyles.title}>💔 Request to end CP</Text>
      <Text style={cardStyles.body}>
        {isMine
          ? 'You asked your partner to end your CP partnership.'
          : 'Your partner asked to end your CP partnership.'}
      </Text>
      {requestStatus !== 'pending' ? (
        <Outcome text={OUTCOMES[requestStatus] ?? 'Request expired'} />
      ) : isMine ? (
        <Outcome text="Waiting for your partner to respond" />
      ) : (
        <AnswerButtons
          no="Keep CP"
          yes="End CP"
          yesColor="#c2255c"
          isBusy={isAnswering}
          onNo={() => respond(false)}
          onYes={confirmEnd}
        />
      )}
      <View style={cardStyles.footer}>{footer}</View>
    </View>
  );
}

/**
 * Comes last in the card's style array, so its colours replace those of the shared styles.
 */
const rose = { borderColor: '#7a2f4d', backgroundColor: '#2a1320' };
