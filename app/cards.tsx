export { CardsScreen as default } from '@/features/wallet/cards-screen';
