// Writes to the log of the phone's voice service. Without that service, the lines are dropped.
import { logVoice } from '@/modules/tavrio-voice-service';

export const nativeVoiceLog = (line: string): void => logVoice(line);
export const nativeVoiceWarn = (line: string): void => logVoice(`WARN ${line}`);
export const nativeVoiceError = (line: string): void => logVoice(`ERROR ${line}`);
