import { StoreSheet, type StoreSheetProps } from './sheet/store-sheet';

/** The store of cosmetics. Every opening begins anew. */
export const StoreModal = ({ visible, ...props }: StoreSheetProps & { visible: boolean }) =>
  visible ? <StoreSheet {...props} /> : null;
