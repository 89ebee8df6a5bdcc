// Logs and a debug panel for the voice connection. The released application shows neither.
import { create } from 'zustand';
import { nativeVoiceLog, nativeVoiceWarn } from '@/lib/native-logger';
import { appInfo } from '@/lib/platform/app-info';

export const PRODUCTION_APPLICATION_ID = 'com.tavrio.app';

export function resolveVoiceLogsEnabled(applicationId: string | null, override = false): boolean {
  if (applicationId === PRODUCTION_APPLICATION_ID) return false;
  return override || (applicationId?.endsWith('.test') ?? false);
}

/** Only development and test builds log the voice connection. */
export const VOICE_LOGS_ENABLED_BY_BUILD = __DEV__ || resolveVoiceLogsEnabled(appInfo.packageId);

export interface DebuggedSpeaker {
  identity: string;
  hasAudioPublication: boolean;
  isSubscribed: boolean;
  isMuted: boolean;
  inSeatedUserIds: boolean;
  lastAudioLevel: number;
  subscriptionState: string;
  tracks: { sid: string; kind: string; name: string; isSubscribed: boolean; isMuted: boolean }[];
}

export interface VoiceDebugRecord {
  connectionState: string;
  localCanPublish: boolean;
  localMicTrackSid: string | null;
  localAudioLevel: number;
  isMicMuted: boolean;
  audioSessionActive: boolean;
  speakerMuted: boolean;
  publishHealth: 'healthy' | 'idle' | 'retrying mic';
  remoteParticipants: DebuggedSpeaker[];
  activeSpeakers: { userId: string; level: number }[];
  /** Newest first. */
  recentLogs: string[];
  lastRouteDecision: string | null;
  lastRouteReason: string | null;
  lastAppliedTarget: string | null;
  androidApiLevel: number | null;
  audioMode: 'normal' | 'communication';
  forcedCorrectionCount: number;
}

interface VoiceDebugStore extends VoiceDebugRecord {
  updateDebugState: (changes: Partial<VoiceDebugRecord>) => void;
  addLog: (line: string) => void;
}

const MAX_LOGS = 30;

export const useVoiceDebugStore = create<VoiceDebugStore>((set) => ({
  connectionState: 'idle',
  localCanPublish: false,
  localMicTrackSid: null,
  localAudioLevel: 0,
  isMicMuted: true,
  audioSessionActive: false,
  speakerMuted: false,
  publishHealth: 'healthy',
  remoteParticipants: [],
  activeSpeakers: [],
  recentLogs: [],
  lastRouteDecision: null,
  lastRouteReason: null,
  lastAppliedTarget: null,
  androidApiLevel: null,
  audioMode: 'communication',
  forcedCorrectionCount: 0,
  updateDebugState: set,
  addLog: (line) =>
    set(({ recentLogs }) => ({
      recentLogs: [`${new Date().toLocaleTimeString()} ${line}`, ...recentLogs].slice(0, MAX_LOGS),
    })),
}));

let isPanelOpen = false;
export const isVoiceDebugPanelOpen = (): boolean => isPanelOpen;
/** Not called yet: the panel stays closed. */
export const setVoiceDebugPanelOpen = (isOpen: boolean): void => {
  isPanelOpen = isOpen;
};

const lineOf = (message: string, values: unknown[]) =>
  values.length > 0 ? `${message} ${JSON.stringify(values.map(readable))}` : message;
const readable = (value: unknown) => (value instanceof Error ? value.message : value);

export function vLog(message: string, ...values: unknown[]): void {
  if (!VOICE_LOGS_ENABLED_BY_BUILD) return;
  const line = lineOf(message, values);
  nativeVoiceLog(line);
  useVoiceDebugStore.getState().addLog(line);
}

export function vWarn(message: string, ...values: unknown[]): void {
  if (!VOICE_LOGS_ENABLED_BY_BUILD) return;
  const line = lineOf(message, values);
  nativeVoiceWarn(line);
  useVoiceDebugStore.getState().addLog(`WARN: ${line}`);
}

/** Not shown yet, and renders nothing. */
export const VoiceDebugModal = (_props: { visible: boolean; onClose: () => void; onToggleMic: () => void }) =>
  null;
