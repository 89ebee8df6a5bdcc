// Highlights the seat of a user who has pressed a pad (a button of the soundboard), while it plays.
import { getSoundboardPad } from './soundboard/pads';

const SHORTEST_MS = 400;
const LONGEST_MS = 8000;

const endings = new Map<string, ReturnType<typeof setTimeout>>();

/** Marks the user as speaking while the pad plays. Works even if the soundboard is muted, to show who is playing. */
export function rippleSoundboardPlayer(
  userId: string,
  padId: string,
  onSpeaking: (userId: string, isSpeaking: boolean) => void,
): void {
  const pad = getSoundboardPad(padId);
  if (!userId || !pad) return;
  clearTimeout(endings.get(userId));
  onSpeaking(userId, true);
  const end = () => {
    endings.delete(userId);
    onSpeaking(userId, false);
  };
  endings.set(userId, setTimeout(end, Math.min(LONGEST_MS, Math.max(SHORTEST_MS, pad.durationMs))));
}

export function clearSoundboardRipples(): void {
  for (const timer of endings.values()) clearTimeout(timer);
  endings.clear();
}
