import { File, Paths } from 'expo-file-system';
import { shareAsync } from 'expo-sharing';

export interface SharedPicture {
  /** Where `keepPng` has put it. */
  address: string;
  title: string;
  /** Goes along where the phone can send words with a picture. */
  message: string;
}

/** Puts a PNG into the cache folder, over an older one of that name; gives its address. */
export async function keepPng(base64: string, name: string): Promise<string> {
  const file = new File(Paths.cache, name);
  file.create({ overwrite: true });
  file.write(base64, { encoding: 'base64' });
  return file.uri;
}

/** Offers a picture to the phone's other applications. */
export const sharePng = ({ address, title }: SharedPicture): Promise<void> =>
  shareAsync(address, { mimeType: 'image/png', dialogTitle: title });
