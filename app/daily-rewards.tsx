export { DailyRewardsScreen as default } from '@/features/rewards/daily-rewards-screen';
