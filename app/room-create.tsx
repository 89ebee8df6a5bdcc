export { RoomCreateScreen as default } from '@/features/room-administration/room-create-screen';
