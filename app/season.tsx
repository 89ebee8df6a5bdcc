export { SeasonPassScreen as default } from '@/features/season/season-pass-screen';
