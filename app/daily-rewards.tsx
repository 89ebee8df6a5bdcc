import { PlaceScreen } from '@/features/shell/place-screen';

export default function DailyRewardsScreen() {
  return <PlaceScreen place="dailyRewards" />;
}
