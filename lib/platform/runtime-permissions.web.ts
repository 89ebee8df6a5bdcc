import type { RuntimePermission } from './runtime-permissions';

export type { RuntimePermission } from './runtime-permissions';

export const androidApiLevel = (): number => 0;

/** Browsers ask when the microphone is opened, so this opens it for a moment. */
async function openMicrophone(): Promise<string> {
  try {
    const stream = await navigator.mediaDevices.getUserMedia({ audio: true });
    for (const track of stream.getTracks()) track.stop();
    return 'granted';
  } catch (error) {
    return (error as Error).name;
  }
}

export const runtimePermissions = {
  exists: (permission: RuntimePermission): boolean => permission === 'microphone',
  async check(_permission: RuntimePermission): Promise<boolean> {
    try {
      const { state } = await navigator.permissions.query({ name: 'microphone' as PermissionName });
      return state === 'granted';
    } catch {
      // Some browsers don't support this query.
      return false;
    }
  },
  isLastQuestion: async (_permission: RuntimePermission): Promise<boolean> => false,
  request: (_permission: RuntimePermission): Promise<string> => openMicrophone(),
};
