// Reports who is speaking: other users by the voice server's list, the user by their own microphone.
import { SPEAKING_LEVEL } from '../policies/self-heal';
import type { VoiceCore } from './voice-core';

export class Speaking {
  private speakingUserIds = new Set<string>();

  constructor(
    private readonly core: VoiceCore,
    private readonly isMicWanted: () => boolean,
  ) {}

  private get isSpeakingMyself(): boolean {
    const microphone = this.core.room?.microphone;
    return (
      this.isMicWanted() &&
      microphone !== undefined &&
      (microphone.isSpeaking || microphone.audioLevel > SPEAKING_LEVEL)
    );
  }

  private currentSpeakers(): Set<string> {
    const { ownUserId, room } = this.core;
    const speakers = new Set(room?.activeSpeakers.map(({ userId }) => userId));
    // The server may list a user as speaking for a moment after their microphone was closed.
    speakers.delete(ownUserId);
    for (const { userId, audio } of room?.remoteUsers ?? [])
      if (audio.length > 0 && audio.every(({ isMuted }) => isMuted)) speakers.delete(userId);
    if (ownUserId && this.isSpeakingMyself) speakers.add(ownUserId);
    return speakers;
  }

  /**
   * Call it when the server's list of speakers has changed, and regularly: the server reports only changes, and loading the
   * room's state clears the marks of all speakers.
   */
  update(): void {
    const speakers = this.currentSpeakers();
    const stopped = [...this.speakingUserIds].filter((userId) => !speakers.has(userId));
    this.speakingUserIds = speakers;
    for (const userId of speakers) this.core.inputs.onUserSpeaking(userId, true);
    for (const userId of stopped) this.core.inputs.onUserSpeaking(userId, false);
  }

  ownChanged(isSpeaking: boolean): void {
    const { ownUserId, inputs } = this.core;
    if (!ownUserId) return;
    const isHeard = isSpeaking && this.isMicWanted();
    if (isHeard) this.speakingUserIds.add(ownUserId);
    else this.speakingUserIds.delete(ownUserId);
    inputs.onUserSpeaking(ownUserId, isHeard);
  }

  remoteMuteChanged(userId: string, isMuted: boolean): void {
    this.core.inputs.onRemoteMuteChanged(userId, isMuted);
    if (!isMuted) return;
    this.speakingUserIds.delete(userId);
    this.core.inputs.onUserSpeaking(userId, false);
  }
}
