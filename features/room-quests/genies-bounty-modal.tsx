/*
 * Mounts the bounty sheet only while it is visible, so closing it also resets the chosen tab and
 * drops an open dialog. One query, keyed by room, feeds both tabs, the list of taken users for the
 * add dialog, and the owner check when the caller gives no answer of its own. Removing a partner
 * runs outside the component: a confirmation leads to the request, which names the same query key
 * as changed and so ties the result back to what is on screen.
 */
import { useQuery } from '@tanstack/react-query';
import { memo, useState } from 'react';
import { StyleSheet } from 'react-native';
import { getGeniesBounty, removeGeniePartnerApi } from '@/features/rooms/api';
import { useNewDays } from '@/hooks/use-new-days';
import { AppAlert } from '@/lib/alert';
import { listOf } from '@/lib/api/json';
import { perform } from '@/lib/api/perform';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { type Tab, Tabs } from '@/ui/primitives/tabs';
import { InfoHelpModal } from '@/ui/sheets/info-help-modal';
import { AddPartnerDialog } from './bounty/add-partner-dialog';
import { bountyRules } from './bounty/bounty-rules';
import { Milestones } from './bounty/milestones';
import { PayoutBanner } from './bounty/payout-banner';
import { type BountyStatus, ladderOf } from './bounty/progress';
import { ProgressCard } from './bounty/progress-card';
import { type Partner, Squad } from './bounty/squad';
import { QuestHero } from './parts/quest-hero';
import { QuestScreen } from './parts/quest-screen';
import { QuestPill, QuestTopBar } from './parts/quest-top-bar';
import { TaskPanel } from './parts/task-panel';

interface GeniesBountyModalProps {
  visible: boolean;
  roomId: string;
  /** Takes precedence over `isOwner` of the server's response. */
  isOwner?: boolean;
  onClose: () => void;
}

/**
 * The bounty, a weekly reward for rooms. Gifts raise the room's tier during the week, and the owner and their partners
 * share the gold.
 */
export const GeniesBountyModal = memo(({ visible, ...props }: GeniesBountyModalProps) =>
  visible ? (
    <QuestScreen onClose={props.onClose}>
      <Bounty {...props} />
    </QuestScreen>
  ) : null,
);

type TabKey = 'squad' | 'milestones';

const TABS: Tab<TabKey>[] = [
  { key: 'squad', label: 'Squad & Progress', icon: 'people' },
  { key: 'milestones', label: '20 Milestones', icon: 'trophy' },
];

function Bounty({ roomId, isOwner, onClose }: Omit<GeniesBountyModalProps, 'visible'>) {
  // The answer counts as fresh for 10 seconds, so reopening the sheet within that time shows the
  // cached bounty without a new request, unless the key has been invalidated meanwhile.
  const query = useQuery<BountyStatus>({
    queryKey: APP_QUERY_KEYS.room.bounty(roomId),
    queryFn: () => getGeniesBounty(roomId),
    staleTime: 10_000,
  });
  // The week ends at midnight.
  useNewDays(APP_QUERY_KEYS.room.bounty(roomId));
  // Kept here and not inside the tabs, because the progress card switches to the milestones as
  // well.
  const [tab, setTab] = useState<TabKey>('squad');
  const [areRulesOpen, setRulesOpen] = useState(false);
  const [isAdding, setAdding] = useState(false);
  // The empty object keeps the destructuring from throwing before the first response; all three
  // values are then undefined.
  const { ownerId, partners, isOwner: isOwnRoom } = query.data ?? {};
  // `??` skips only null and undefined, so a passed `false` beats a `true` from the server. While
  // neither is known, the user may not manage the squad.
  const mayManage = isOwner ?? isOwnRoom ?? false;

  // Users who may not manage the squad get an explanation instead of a dialog, so the callback can
  // be handed down whatever their role.
  const openAdding = () => {
    if (mayManage) setAdding(true);
    else AppAlert.alert('Room Owner Only', 'Only the room owner can assign partners to the squad.');
  };

  // The top bar and tabs stay outside the panel, so they remain usable while the query loads or
  // fails. The dialog's `taken` list puts the owner before the partners: owner 7 with partners 8
  // and 9 gives [7, 8, 9].
  return (
    <>
      <QuestTopBar onBack={onClose} rulesLabel="Vovar's Bounty Rules" onOpenRules={() => setRulesOpen(true)}>
        <QuestPill mark="✨" text="Vovar's Bounty • 15% Return" />
      </QuestTopBar>
      <QuestHero
        picture={require('@/assets/banners/genies_bounty_banner.png')}
        maxHeight={200}
        transition={300}
        ribbon="GENIE'S WEEKLY BOUNTY"
        look="gold"
      />
      <Tabs look="outline" tabs={TABS} activeKey={tab} onSelect={setTab} style={styles.tabs} />
      <TaskPanel of={query} bottomGap={40}>
        {(status) => (
          <>
            <PayoutBanner payout={status.claimEligibility} />
            {tab === 'squad' ? (
              <>
                <ProgressCard status={status} onViewMilestones={() => setTab('milestones')} />
                <Squad
                  status={status}
                  mayManage={mayManage}
                  onAdd={openAdding}
                  onRemove={(partner) => askToRemove(roomId, partner)}
                />
              </>
            ) : (
              <Milestones tiers={ladderOf(status)} achievedLevel={status.achievedLevel ?? 0} />
            )}
          </>
        )}
      </TaskPanel>
      {isAdding && (
        <AddPartnerDialog
          roomId={roomId}
          taken={[ownerId, ...listOf(partners).map(({ userId }) => userId)]}
          onClose={() => setAdding(false)}
        />
      )}
      <InfoHelpModal visible={areRulesOpen} {...bountyRules} onClose={() => setRulesOpen(false)} />
    </>
  );
}

/**
 * Only the destructive button reaches `remove`. An empty name is replaced too, as `||` is used
 * rather than `??`. `void` drops the promise, which the alert has no use for.
 */
function askToRemove(roomId: string, { userId, userName }: Partner): void {
  AppAlert.alert('Remove Partner', `Remove ${userName || 'this user'} from your squad?`, [
    { text: 'Cancel', style: 'cancel' },
    { text: 'Remove', style: 'destructive', onPress: () => void remove(roomId, userId) },
  ]);
}

/**
 * The request is wrapped in a function, so `perform` decides when it starts and can pair it with
 * the changed key and both messages.
 */
const remove = (roomId: string, userId: string) =>
  perform(() => removeGeniePartnerApi(roomId, userId), {
    changes: [APP_QUERY_KEYS.room.bounty(roomId)],
    failure: ['Error', 'Failed to remove partner'],
    onDone: () => AppAlert.alert('Partner Removed', 'Partner removed from squad.'),
  });

const styles = StyleSheet.create({
  tabs: { marginHorizontal: 10, marginTop: 10 },
});
