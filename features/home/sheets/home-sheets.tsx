/*
 * Renders the sheets of the home tab. The caller's `open` record decides on search, ranking and
 * host center, while `useDailyRewards` decides on the two reward sheets. Closing a sheet goes back
 * to the same owner, through `onChange` or through `rewards`.
 */
import { useOwnRecord } from '@/features/users/use-own-record';
import { homeChildren, type RankingCategory } from '../children';
import type { useDailyRewards } from './use-daily-rewards';

/** Which of the tab's sheets are open. */
export interface OpenSheets {
  search: boolean;
  hostCenter: boolean;
  /**
   * The category also serves as the open flag, and null means closed.
   */
  ranking: RankingCategory | null;
}

interface HomeSheetsProps {
  open: OpenSheets;
  /**
   * Passes just the field that changes, so the caller must merge it into its record.
   */
  onChange: (change: Partial<OpenSheets>) => void;
  rewards: ReturnType<typeof useDailyRewards>;
}

/** Sheets are mounted only while they are open, so each opening starts fresh. */
export function HomeSheets({ open, onChange, rewards }: HomeSheetsProps) {
  const { DailyRewardsModal, LeaderboardModal, HostCenterModal, UniversalSearchSheet, WelcomeRewardModal } =
    homeChildren;
  const { user } = useOwnRecord();
  return (
    <>
      {open.search && <UniversalSearchSheet visible onClose={() => onChange({ search: false })} />}
      {rewards.isOpen && <DailyRewardsModal visible onClose={() => rewards.setOpen(false)} />}
      {open.ranking && (
        <LeaderboardModal visible category={open.ranking} onClose={() => onChange({ ranking: null })} />
      )}
      {open.hostCenter && <HostCenterModal visible onClose={() => onChange({ hostCenter: false })} />}
      {rewards.isWelcoming && (
        <WelcomeRewardModal visible user={user} onClose={rewards.handleDismissWelcomeModal} />
      )}
    </>
  );
}
