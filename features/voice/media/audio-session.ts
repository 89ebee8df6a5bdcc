/*
 * Runs the phone's call audio by passing requests on to the native package or, for the list and
 * choice of outputs, to `voiceOutputs`. The other methods await `load` first, so whichever runs
 * first waits for the import and later ones reuse the loaded module.
 */
import { voiceOutputs } from '@/modules/tavrio-voice-service/outputs';
import type { AudioSession } from './types';

/** Imported on first use, because it loads the native WebRTC layer. */
const load = async () => import('@livekit/react-native');

export const audioSession: AudioSession = {
  async configure() {
    // Renamed here, because this file already uses the name `AudioSession` for its own type.
    const { AndroidAudioTypePresets, AudioSession: session } = await load();
    await session.configureAudio({
      android: {
        preferredOutputList: ['bluetooth', 'headset', 'speaker'],
        audioTypeOptions: { ...AndroidAudioTypePresets.communication, forceHandleAudioRouting: true },
      },
      ios: { defaultOutput: 'speaker' },
    });
  },
  start: async () => (await load()).AudioSession.startAudioSession(),
  stop: async () => (await load()).AudioSession.stopAudioSession(),
  getOutputs: voiceOutputs.list,
  selectOutput: voiceOutputs.select,
  setDefaultVolume: async (volume) => (await load()).AudioSession.setDefaultRemoteAudioTrackVolume(volume),
};
