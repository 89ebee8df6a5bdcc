// State shared by all parts of the voice connection: inputs, outputs and the connected room.
import type { RoomVoiceInputs } from '@/lib/room-services';
import { useRoomStore } from '@/store/room.store';
import { audioRouteManager } from '../audio-route-manager';
import type { MediaClient, MediaRoom } from '../media/types';
import type { LinkQuality } from '../policies/subscriptions';
import { vWarn } from '../voice-debug';

export interface VoiceInputs extends RoomVoiceInputs {
  /** Volume of everybody else in the room, from 0 to 1. */
  speakerVolume?: number;
  onConnectionQualityChanged?: (quality: LinkQuality) => void;
}

export interface VoiceOutput {
  ready: boolean;
  reconnecting: boolean;
  error: string | null;
  isMicMuted: boolean;
  /** False while connecting. The microphone stays closed until the room's state is known. */
  stateKnown: boolean;
  voiceQuality: LinkQuality;
  audioOutput: string;
}

const nothing = () => {};

export const NO_INPUTS: VoiceInputs = {
  roomId: '',
  userId: '',
  isSeated: false,
  isSeatMuted: false,
  isMicMuted: true,
  seatedUserIds: [],
  enabled: false,
  forceRelay: false,
  speakerMuted: false,
  onUserSpeaking: nothing,
  onRemoteMuteChanged: nothing,
};

export class VoiceCore {
  inputs = NO_INPUTS;
  room: MediaRoom | null = null;
  /** The user's own music is sent through the microphone's track. */
  musicPlayingHere = false;
  output: VoiceOutput = {
    ready: false,
    reconnecting: false,
    error: null,
    isMicMuted: true,
    stateKnown: true,
    voiceQuality: 'good',
    audioOutput: 'default',
  };
  private readonly listeners = new Set<(before: VoiceOutput) => void>();

  constructor(readonly media: MediaClient) {}

  set(changes: Partial<VoiceOutput>): void {
    const before = this.output;
    const isNew = (Object.keys(changes) as (keyof VoiceOutput)[]).some((key) => before[key] !== changes[key]);
    if (!isNew) return;
    this.output = { ...before, ...changes };
    for (const listener of [...this.listeners]) listener(before);
  }

  subscribe(listener: (before: VoiceOutput) => void): () => void {
    this.listeners.add(listener);
    return () => void this.listeners.delete(listener);
  }

  get connectedRoom(): MediaRoom | null {
    return this.room?.state === 'connected' ? this.room : null;
  }

  /** The user has muted the room's sound. The store knows it first, the inputs after the next render. */
  get isSpeakerOff(): boolean {
    return this.inputs.speakerMuted || useRoomStore.getState().isSpeakerMuted;
  }

  get speakerVolume(): number {
    return this.inputs.speakerVolume ?? 1;
  }

  get ownUserId(): string {
    return this.inputs.userId || this.room?.userId || '';
  }

  /** Routes the room's sound to the right output. `fallback` is reported if no output was selected. */
  async route(reason: string, fallback?: 'default'): Promise<void> {
    const { roomId } = this.inputs;
    try {
      const { targetOutput } = await audioRouteManager.reconcileRoute(reason);
      const audioOutput = targetOutput ?? fallback;
      if (audioOutput && this.inputs.roomId === roomId) this.set({ audioOutput });
    } catch (error) {
      vWarn('[AudioRoute] Route reconcile failed:', error);
    }
  }

  /** Starts the phone's audio session. Never fails, because some phones refuse it and still play the sound. */
  async startAudio(): Promise<void> {
    try {
      await this.media.audio.start();
    } catch (error) {
      vWarn('[useRoomVoice] Starting the audio session failed:', error);
    }
  }
}
