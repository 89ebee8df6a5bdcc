import { tapFirmly } from './platform/haptics';
import { prepareShare, saveToFolder } from './platform/save-picture';
import { showToast } from './platform/toast';

/** Saves a photo on the phone, or else opens the share sheet. Shows the outcome in a toast; never rejects. */
export async function downloadAndSavePhoto(address: string, prefix = 'Tavrio_photo'): Promise<boolean> {
  if (!address) return false;
  tapFirmly();
  const name = `${prefix}_${Date.now()}.jpg`;
  if (await saveToFolder(address, name)) {
    showToast('Photo saved to device! 📸');
    return true;
  }
  try {
    const share = await prepareShare(address, name);
    showToast('Photo downloaded! 📸');
    await share();
    return true;
  } catch {
    showToast('Could not download photo');
    return false;
  }
}
