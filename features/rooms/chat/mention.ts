import { create } from 'zustand';

/** What another part of the room wants in the message that is being written. */
export const useWantedDraft = create<{ text: string | null }>(() => ({ text: null }));

export const mention = (name: string): void => useWantedDraft.setState({ text: `@${name} ` });
export const forgetWantedDraft = (): void => useWantedDraft.setState({ text: null });
