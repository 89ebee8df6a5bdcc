import { create } from 'zustand';

/**
 * Whether a sheet lies over the room. The room's sheets keep it up to date; decorations that nobody sees
 * behind a sheet read it to stand still.
 */
export const useOpenSheetStore = create(() => ({ isOpen: false }));

export const setSheetOpen = (isOpen: boolean): void => useOpenSheetStore.setState({ isOpen });
