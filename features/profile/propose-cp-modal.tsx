import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { listEligibleForProposal, requestCpBind } from '@/features/social/api';
import { useOneAtATime } from '@/hooks/use-one-at-a-time';
import { formatNumber } from '@/lib/formatters';
import { queryClient } from '@/lib/query-client';
import type { EligiblePerson } from '@/shared/wire/social';
import { RoomSheet } from '@/ui/sheets/room-sheet';
import { colors, tint } from '@/ui/theme';
import { tell, tellFailure } from './bonds/tell';
import { EligibleList } from './parts/eligible-list';
import { nameOf } from './parts/person-row';

interface ProposeCpModalProps {
  visible: boolean;
  onClose: () => void;
}

/** Whom the user may ask to be a couple. They answer in their chat. */
export const ProposeCpModal = ({ visible, onClose }: ProposeCpModalProps) =>
  visible ? <Proposal onClose={onClose} /> : null;

function Proposal({ onClose }: { onClose: () => void }) {
  const [askedId, setAskedId] = useState<string | null>(null);
  const { run } = useOneAtATime();
  const { data, isLoading } = useQuery({
    queryKey: ['cp-eligible', 'cp'],
    queryFn: () => listEligibleForProposal('cp'),
  });
  const propose = (person: EligiblePerson) =>
    run(async () => {
      setAskedId(person.userId);
      try {
        await requestCpBind(person.userId);
        tell('CP Request Sent 💖', `Sent to ${nameOf(person)}. They'll see it in their DMs.`);
        for (const key of ['cp-eligible', 'cp-profile'])
          void queryClient.invalidateQueries({ queryKey: [key] });
        onClose();
      } catch (error) {
        tellFailure('Could not send request', error, 'Please try again.');
      }
      setAskedId(null);
    });
  return (
    <RoomSheet
      visible
      onClose={onClose}
      deafBackdrop
      title="Propose CP 💖"
      subtitle="People you have gifted 1,00,000 coins or more"
      style={styles.sheet}
    >
      <View style={styles.body}>
        <EligibleList
          people={data}
          isLoading={isLoading}
          maxHeight={380}
          describe={(coins) => `Gifted ${formatNumber(coins)} coins`}
          action="Propose"
          askedId={askedId}
          isExclusive
          onAsk={(person) => void propose(person)}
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
