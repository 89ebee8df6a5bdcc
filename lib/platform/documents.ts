import { getDocumentAsync } from 'expo-document-picker';

export interface PickedDocument {
  uri: string;
  name: string;
  /** In bytes. */
  size: number | null;
  mimeType: string | null;
}

/** Null if the user picked nothing. `types` are MIME types, such as "application/pdf". */
export async function pickDocument(types: string | string[] = '*/*'): Promise<PickedDocument | null> {
  // A copy would be made before its size is known, and the application would stand still meanwhile.
  const { assets } = await getDocumentAsync({ type: types, copyToCacheDirectory: false, base64: false });
  const [file] = assets ?? [];
  if (!file) return null;
  return { uri: file.uri, name: file.name, size: file.size ?? null, mimeType: file.mimeType || null };
}
