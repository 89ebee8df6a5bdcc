import { Directory, File, Paths } from 'expo-file-system';
import { shareAsync } from 'expo-sharing';
import { downloadFile } from './files';

const TYPE = 'image/jpeg';

/** Saves a picture in the cache folder. `address` may be a data URI. */
async function cached(address: string, name: string): Promise<File> {
  const file = new File(Paths.cache, name);
  if (!address.startsWith('data:')) return downloadFile(address, file);
  file.create({ overwrite: true });
  file.write(address.slice(address.indexOf(',') + 1), { encoding: 'base64' });
  return file;
}

/** Saves a picture in a folder that the user picks. False if they pick none or it can't be written to. */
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

/** Downloads a picture, and resolves with a function that opens the share sheet for it. */
export async function prepareShare(address: string, name: string): Promise<() => Promise<void>> {
  const { uri } = await cached(address, name);
  return async () => shareAsync(uri, { mimeType: TYPE, dialogTitle: 'Save Photo' });
}
