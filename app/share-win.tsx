export { ShareWinScreen as default } from '@/features/campaigns/share-win-screen';
