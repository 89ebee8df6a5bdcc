export { ClanScreen as default } from '@/features/clans/clan-screen';
