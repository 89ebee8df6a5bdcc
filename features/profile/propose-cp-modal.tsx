/*
 * Loads the people eligible for a proposal and lets the user send one of them a request. The list
 * gets the query for its rows and the deed for its buttons. A sent request shows a toast and
 * closes the sheet, while a failed one goes to the bond failure handler and leaves the sheet open.
 */
import { useQuery } from '@tanstack/react-query';
import { StyleSheet, View } from 'react-native';
import { listEligibleForProposal, requestCpBind } from '@/features/social/api';
import { useCloseIfMounted } from '@/hooks/use-close-if-mounted';
import { useDeed } from '@/hooks/use-deed';
import { showAppToast } from '@/lib/alert';
import { formatNumber } from '@/lib/formatters';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import type { EligiblePerson } from '@/shared/wire/social';
import { RoomSheet } from '@/ui/sheets/room-sheet';
import { colors, tint } from '@/ui/theme';
import { bondFailureHandler } from './bonds/bond-toasts';
import { EligibleList } from './parts/eligible-list';
import { nameOf } from './parts/person-row';

interface ProposeCpModalProps {
  visible: boolean;
  onClose: () => void;
}

/** Lists the people whom the user can ask to become a couple. They answer in their chat. */
export const ProposeCpModal = ({ visible, onClose }: ProposeCpModalProps) =>
  visible ? <Proposal onClose={onClose} /> : null;

function Proposal(props: { onClose: () => void }) {
  // Serves both the sheet's own closing and the end of a request, by which time the user may have
  // closed the sheet already.
  const close = useCloseIfMounted(props.onClose);
  const eligible = useQuery({
    queryKey: APP_QUERY_KEYS.bonds.eligible('cp'),
    queryFn: () => listEligibleForProposal('cp'),
  });
  // Has the `busy` and `run` that the list expects of `ask`, so it is passed on as it is.
  // `eligible()` is named without a kind here, unlike in the query above.
  const proposal = useDeed((person: EligiblePerson) => requestCpBind(person.userId), {
    changes: [APP_QUERY_KEYS.bonds.eligible(), APP_QUERY_KEYS.bonds.couple()],
    failure: bondFailureHandler('Could not send request', 'Please try again.'),
    // The second argument is the person given to `run`, so the toast names the one who was asked.
    onDone(_, person) {
      showAppToast('CP Request Sent 💖', `Sent to ${nameOf(person)}. They'll see it in their DMs.`);
      close();
    },
  });
  // The 1,00,000 coins (100,000) appear only in the texts. Who is listed depends on the answer to
  // the request, so a new limit means changing both texts too.
  return (
    <RoomSheet
      visible
      onClose={close}
      ignoresBackdropTaps
      title="Propose CP 💖"
      subtitle="People you have gifted 1,00,000 coins or more"
      style={styles.sheet}
    >
      <View style={styles.body}>
        <EligibleList
          of={eligible}
          maxHeight={380}
          size={40}
          describe={(coins) => `Gifted ${formatNumber(coins)} coins`}
          action="Propose"
          ask={proposal}
          empty={{
            title: 'No one eligible yet',
            text: 'Gift someone 1,00,000 coins in total to unlock proposing CP to them.',
          }}
        />
      </View>
    </RoomSheet>
  );
}

const styles = StyleSheet.create({
  sheet: { borderColor: tint(colors.accent.pink, 0.45), backgroundColor: colors.surface.sheet },
  body: { paddingHorizontal: 16, paddingTop: 6 },
});
