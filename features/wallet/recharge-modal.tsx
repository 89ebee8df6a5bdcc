/** What opens wherever somebody is short of coins: the one coin shop. */
export { TopUpModal, TopUpModal as RechargeModal, type TopUpModalProps } from './top-up-modal';
