import { authenticateAsync, hasHardwareAsync, isEnrolledAsync } from 'expo-local-authentication';

/**
 * Asks for a fingerprint, a face or the screen lock. True only if the check was passed: false also if the
 * phone has none or the prompt fails.
 */
export async function confirmOwner(promptMessage: string, fallbackLabel: string): Promise<boolean> {
  try {
    if (!(await hasHardwareAsync()) || !(await isEnrolledAsync())) return false;
    return (await authenticateAsync({ promptMessage, fallbackLabel })).success;
  } catch {
    return false;
  }
}
