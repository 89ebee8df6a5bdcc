import { create } from 'zustand';

/** Text that another part of the room wants to insert into the message being written. */
export const useWantedDraft = create<{ text: string | null }>(() => ({ text: null }));

export const mention = (name: string): void => useWantedDraft.setState({ text: `@${name} ` });
export const forgetWantedDraft = (): void => useWantedDraft.setState({ text: null });
