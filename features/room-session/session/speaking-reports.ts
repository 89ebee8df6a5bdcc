// Reports who is speaking. Short pauses between words count as speaking.
import { session } from '@/lib/session';
import { useRoomStore } from '@/store/room.store';

const SILENCE_MS = 600;

export class SpeakingReports {
  private readonly speaking = new Set<string>();
  private readonly stopping = new Map<string, ReturnType<typeof setTimeout>>();

  /** `tellRoom` is called when the user of this phone starts or stops speaking. */
  constructor(private readonly tellRoom: (isSpeaking: boolean) => void) {}

  report(userId: string, isSpeaking: boolean): void {
    if (isSpeaking) {
      clearTimeout(this.stopping.get(userId));
      this.stopping.delete(userId);
      this.change(userId, true);
    } else if (this.speaking.has(userId) && !this.stopping.has(userId)) {
      const stop = () => {
        this.stopping.delete(userId);
        this.change(userId, false);
      };
      this.stopping.set(userId, setTimeout(stop, SILENCE_MS));
    }
  }

  clear(): void {
    for (const timer of this.stopping.values()) clearTimeout(timer);
    this.stopping.clear();
    this.speaking.clear();
  }

  private change(userId: string, isSpeaking: boolean): void {
    const hasChanged = this.speaking.has(userId) !== isSpeaking;
    if (isSpeaking) this.speaking.add(userId);
    else this.speaking.delete(userId);
    // A snapshot clears the marks of all speakers, even of those who are still speaking.
    const { speakingUsers, setSpeakingUser } = useRoomStore.getState();
    if (hasChanged || Boolean(speakingUsers[userId]) !== isSpeaking) setSpeakingUser(userId, isSpeaking);
    if (hasChanged && userId === session.userId()) this.tellRoom(isSpeaking);
  }
}
