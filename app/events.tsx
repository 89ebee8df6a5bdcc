// The quests of the account. The screens of events are in event/ (campaigns) and room-event/ (parties in rooms).
export { QuestsScreen as default } from '@/features/quests/quests-screen';
