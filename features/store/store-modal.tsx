import { StoreSheet, type StoreSheetProps } from './sheet/store-sheet';

/** The store of cosmetics. Mounted only while open, so that each opening starts fresh. */
export const StoreModal = ({ visible, ...props }: StoreSheetProps & { visible: boolean }) =>
  visible ? <StoreSheet {...props} /> : null;
