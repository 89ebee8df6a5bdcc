import { create } from 'zustand';

/** Whether a sheet covers the room. Animations behind it pause. */
export const useOpenSheetStore = create(() => ({ isOpen: false }));

export const setSheetOpen = (isOpen: boolean): void => useOpenSheetStore.setState({ isOpen });
