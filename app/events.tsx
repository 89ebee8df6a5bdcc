export { QuestsScreen as default } from '@/features/quests/quests-screen';
