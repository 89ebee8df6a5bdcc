import { File, Paths } from 'expo-file-system';
import { shareAsync } from 'expo-sharing';

export interface SharedPicture {
  /** The address that `keepPng` has returned. */
  address: string;
  title: string;
  /** Text that is sent along if the phone allows it. */
  message: string;
}

/** Saves a PNG in the cache folder, replacing an older one with the same name. Returns its address. */
export async function keepPng(base64: string, name: string): Promise<string> {
  const file = new File(Paths.cache, name);
  file.create({ overwrite: true });
  file.write(base64, { encoding: 'base64' });
  return file.uri;
}

/** Opens the share sheet for a picture. */
export const sharePng = ({ address, title }: SharedPicture): Promise<void> =>
  shareAsync(address, { mimeType: 'image/png', dialogTitle: title });
