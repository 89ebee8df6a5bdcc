/** What opens wherever somebody is short of coins: the one coin shop. */
export { TopUpModal, TopUpModal as RechargeModal } from './top-up-modal';
