// Checks that only run in the foreground: call volume, audio devices and the user's microphone.
import { currentAppState } from '@/lib/platform/app-state';
import {
  bindVoiceVolumeControl,
  getSystemVolumeInfo,
  onAudioDevicesChanged,
  onSystemVolumeChanged,
} from '@/modules/tavrio-voice-service';
import { vLog } from '../voice-debug';
import type { MicrophoneCare } from './microphone-care';
import type { Speakers } from './speakers';
import type { Speaking } from './speaking';
import type { VoiceCore } from './voice-core';

const LIVENESS_MS = 3000;
const DRIFT_MS = 2000;
/** When to choose the output again after a change of devices. A new device can only be selected after a moment. */
const SETTLE_MS = [250, 700, 1500];

export class ForegroundWatch {
  private stops: (() => void)[] = [];

  constructor(
    private readonly core: VoiceCore,
    private readonly speakers: Speakers,
    private readonly speaking: Speaking,
    private readonly care: MicrophoneCare,
  ) {}

  start(): void {
    this.stop();
    if (currentAppState() !== 'active' || !this.core.connectedRoom) return;
    bindVoiceVolumeControl(true);
    if (getSystemVolumeInfo()?.isCallZeroOrMin) this.setSilent(true);
    this.stops = [
      onSystemVolumeChanged(({ isCallZeroOrMin, callVolume, callMinVolume }) => {
        if (isCallZeroOrMin === this.speakers.isSystemVolumeSilent) return;
        vLog(
          `[useRoomVoice] Android system volume changed -> silent: ${isCallZeroOrMin} (callVol=${callVolume}, min=${callMinVolume})`,
        );
        this.setSilent(isCallZeroOrMin);
      }),
      onAudioDevicesChanged(() => this.devicesChanged()),
      every(LIVENESS_MS, () => this.care.checkLiveness()),
      every(DRIFT_MS, () => {
        this.care.checkDrift();
        this.speaking.update();
      }),
    ];
    this.route('watchdog-start');
  }

  stop(): void {
    if (this.stops.length === 0) return;
    for (const stop of this.stops) stop();
    this.stops = [];
    this.speakers.isSystemVolumeSilent = false;
    bindVoiceVolumeControl(false);
  }

  private setSilent(isSilent: boolean): void {
    this.speakers.isSystemVolumeSilent = isSilent;
    this.speakers.applyVolume();
  }

  private devicesChanged(): void {
    this.route('audio-device-change', 'default');
    SETTLE_MS.forEach((wait, i) => {
      setTimeout(() => this.route(`audio-device-change-settle-${i + 1}`, 'default'), wait);
    });
  }

  private route(reason: string, fallback?: 'default'): void {
    if (this.core.room && !this.core.inputs.speakerMuted) void this.core.route(reason, fallback);
  }
}

function every(ms: number, run: () => void): () => void {
  const timer = setInterval(run, ms);
  return () => clearInterval(timer);
}
