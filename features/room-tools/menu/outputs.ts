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
  const [listed, setListed] = useState<readonly string[]>([]);
  const [shown, setShown] = useState(currentOutput);
  // biome-ignore lint/correctness/useExhaustiveDependencies: each page reloads them, as devices may have changed
  useEffect(() => {
    let isCurrent = true;
    setShown(currentOutput());
    mediaClient.audio
      .getOutputs()
      .then((outputs) => isCurrent && setListed(outputs))
      .catch(() => {});
    return () => {
      isCurrent = false;
    };
  }, [page]);
  const pick = (output: string) => {
    audioRouteManager.setUserSelectedOutput(output);
    setShown(output);
  };
  return { listed, shown, pick };
}
