// Provides soundboard, music and voice changer to the rooms.
import { setMusicMixerDropVoice, useRoomMusicMixer } from '@/features/room-music/use-room-music-mixer';
import { provideMicrophoneExtras } from '@/features/voice/microphone-extras';
import { provideRoomServices } from '@/lib/room-services';
import { useVoiceChangerRoomSync } from './voice-changer/use-room-sync';
import { useVoiceChangerStore } from './voice-changer.store';

provideMicrophoneExtras({ useRoomMusicMixer, setMusicMixerDropVoice, useVoiceChangerRoomSync });

provideRoomServices({
  resetVoiceChangerActivation: () => useVoiceChangerStore.getState().resetRoomActivation(),
  // Loaded with the first pad that is played, because most users don't hear one during their first minute.
  playRemoteSoundboardPad: async (padId) => {
    const { playRemoteSoundboardPad } = await import('@/features/rooms/soundboard-player');
    await playRemoteSoundboardPad(padId);
  },
  rippleSoundboardPlayer: async (userId, padId, onSpeaking) => {
    const { rippleSoundboardPlayer } = await import('@/features/rooms/soundboard-ripple');
    rippleSoundboardPlayer(userId, padId, onSpeaking);
  },
});
