import { useEffect, useState } from 'react';
import { audioRouteManager } from '@/features/voice/audio-route-manager';
import { mediaClient } from '@/features/voice/media-client';

export const outputLabelKey = (output: string) => {
  if (output === 'bluetooth') return 'audioDeviceBluetooth';
  return output === 'headset' ? 'audioDeviceHeadset' : 'audioDeviceSpeaker';
};

const currentOutput = () =>
  audioRouteManager.getUserSelectedOutput() ?? audioRouteManager.getLastAppliedTarget() ?? 'speaker';

/** The available audio outputs, and the current one. Reloaded for each page of the menu. */
export function useOutputs(page: string) {
  const [available, setAvailable] = useState<readonly string[]>([]);
  const [current, setCurrent] = useState(currentOutput);
  // biome-ignore lint/correctness/useExhaustiveDependencies: each page reloads them, as devices may have changed
  useEffect(() => {
    let isSamePage = true;
    setCurrent(currentOutput());
    mediaClient.audio
      .getOutputs()
      .then((outputs) => isSamePage && setAvailable(outputs))
      .catch(() => {});
    return () => {
      isSamePage = false;
    };
  }, [page]);
  const pick = (output: string) => {
    audioRouteManager.setUserSelectedOutput(output);
    setCurrent(output);
  };
  return { available, current, pick };
}
