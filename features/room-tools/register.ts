// Gives rooms their soundboard, their music and the user's other voice.
import { setMusicMixerDropVoice, useRoomMusicMixer } from '@/features/room-music/use-room-music-mixer';
import { provideMicrophoneExtras } from '@/features/voice/microphone-extras';
import { provideRoomServices } from '@/lib/room-services';
import { useVoiceChangerRoomSync } from './voice-changer/use-room-sync';
import { useVoiceChangerStore } from './voice-changer.store';

provideMicrophoneExtras({ useRoomMusicMixer, setMusicMixerDropVoice, useVoiceChangerRoomSync });

provideRoomServices({
  resetVoiceChangerActivation: () => useVoiceChangerStore.getState().resetRoomActivation(),
  // Loaded at the first pad: most people never hear one before their first minute in a room is over.
  playRemoteSoundboardPad: async (padId) => {
    const { playRemoteSoundboardPad } = await import('@/features/rooms/soundboard-player');
    await playRemoteSoundboardPad(padId);
  },
  rippleSoundboardPlayer: async (userId, padId, onSpeaking) => {
    const { rippleSoundboardPlayer } = await import('@/features/rooms/soundboard-ripple');
    rippleSoundboardPlayer(userId, padId, onSpeaking);
  },
});
