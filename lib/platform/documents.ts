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
  const { assets } = await getDocumentAsync({ type: types, copyToCacheDirectory: true, base64: false });
  const [file] = assets ?? [];
  if (!file) return null;
  return { uri: file.uri, name: file.name, size: file.size ?? null, mimeType: file.mimeType || null };
}
