import { getInstallReferrerAsync } from 'expo-application';

export interface InstallReferrerResult {
  /** "unavailable": this device has no store that could tell. */
  status: 'success' | 'unavailable' | 'error';
  installReferrer?: string;
  error?: string;
}

/** Of a store that knows no referrers, and of a browser. */
const UNAVAILABLE = ['ERR_APPLICATION_INSTALL_REFERRER_UNAVAILABLE', 'ERR_UNAVAILABLE'];

/** The text that the store kept from the link which led to this installation. Never fails. */
export async function getInstallReferrer(): Promise<InstallReferrerResult> {
  try {
    return { status: 'success', installReferrer: await getInstallReferrerAsync() };
  } catch (error) {
    const { code = '', message } = error as { code?: string; message?: string };
    if (UNAVAILABLE.includes(code)) return { status: 'unavailable' };
    return { status: 'error', error: message || 'Failed to call install referrer' };
  }
}
