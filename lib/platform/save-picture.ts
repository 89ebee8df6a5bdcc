import { Directory, File, Paths } from 'expo-file-system';
import { shareAsync } from 'expo-sharing';

const TYPE = 'image/jpeg';

/** Puts a picture into the cache folder; its address may carry the picture itself. */
async function cached(address: string, name: string): Promise<File> {
  const file = new File(Paths.cache, name);
  if (!address.startsWith('data:')) return File.downloadFileAsync(address, file, { idempotent: true });
  file.create({ overwrite: true });
  file.write(address.slice(address.indexOf(',') + 1), { encoding: 'base64' });
  return file;
}

/** Saves a picture where the user says. False when the user names no folder or it cannot be written to. */
export async function saveToFolder(address: string, name: string): Promise<boolean> {
  try {
    const folder = await Directory.pickDirectoryAsync();
    const copy = await cached(address, `dl_${name}`);
    try {
      folder.createFile(name, TYPE).write(await copy.bytes());
    } finally {
      copy.delete();
    }
    return true;
  } catch {
    return false;
  }
}

/** Fetches a picture; gives the action that offers it to the other applications of the phone. */
export async function prepareShare(address: string, name: string): Promise<() => Promise<void>> {
  const { uri } = await cached(address, name);
  return async () => shareAsync(uri, { mimeType: TYPE, dialogTitle: 'Save Photo' });
}
