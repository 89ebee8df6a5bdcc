import { create } from 'zustand';
import { WINDOW_FOCUS_MS } from '@/lib/platform/window-name';

/** Text that another part of the room wants to insert into the message being written. */
export const useWantedDraft = create<{ text: string | null }>(() => ({ text: null }));

/** The sheet that the user comes from must close first, or the field would get no keyboard. */
export const mention = (name: string): void =>
  void setTimeout(() => useWantedDraft.setState({ text: `@${name} ` }), WINDOW_FOCUS_MS);
export const forgetWantedDraft = (): void => useWantedDraft.setState({ text: null });
