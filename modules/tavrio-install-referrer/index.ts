import { getInstallReferrerAsync } from 'expo-application';

export interface InstallReferrerResult {
  /** "unavailable": the device has no store that knows the referrer. */
  status: 'success' | 'unavailable' | 'error';
  installReferrer?: string;
  error?: string;
}

/** Error codes of stores without referrers, and of browsers. */
const UNAVAILABLE = ['ERR_APPLICATION_INSTALL_REFERRER_UNAVAILABLE', 'ERR_UNAVAILABLE'];

/** The referrer of the link that led to this installation, as the store has kept it. Never rejects. */
export async function getInstallReferrer(): Promise<InstallReferrerResult> {
  try {
    return { status: 'success', installReferrer: await getInstallReferrerAsync() };
  } catch (error) {
    const { code = '', message } = error as { code?: string; message?: string };
    if (UNAVAILABLE.includes(code)) return { status: 'unavailable' };
    return { status: 'error', error: message || 'Failed to call install referrer' };
  }
}
