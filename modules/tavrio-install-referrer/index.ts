import { requireOptionalNativeModule } from 'expo';

export interface InstallReferrerResult {
  /** "unavailable": there is no module on this device, or nothing to read. */
  status: 'success' | 'unavailable' | 'error';
  installReferrer?: string;
  error?: string;
}

interface NativeInstallReferrer {
  getInstallReferrer: () => Promise<InstallReferrerResult>;
}

const KNOWN = ['success', 'unavailable', 'error'];

/** The text that the store kept from the link which led to this installation. Never fails. */
export async function getInstallReferrer(): Promise<InstallReferrerResult> {
  const native = requireOptionalNativeModule<NativeInstallReferrer>('TavrioInstallReferrer');
  if (!native) return { status: 'unavailable' };
  try {
    const result = await native.getInstallReferrer();
    return KNOWN.includes(result?.status) ? result : { status: 'unavailable' };
  } catch (error) {
    const message = error instanceof Error ? error.message : '';
    return { status: 'error', error: message || 'Failed to call install referrer' };
  }
}
