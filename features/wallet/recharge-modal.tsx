/** The coin shop, under the name that other features use when the user needs coins. */
export { TopUpModal, TopUpModal as RechargeModal } from './top-up-modal';
