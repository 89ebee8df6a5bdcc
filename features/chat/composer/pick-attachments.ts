// What can be added to a chat out of the phone. Each gives nothing when the user chose nothing, and says what went wrong.
import { AppAlert } from '@/lib/alert';
import { t } from '@/lib/i18n/i18n';
import { pickDocument } from '@/lib/platform/documents';
import { pickPictures, toJpeg } from '@/lib/platform/pictures';
import { readFileAsBase64 } from '@/lib/platform/read-file';
import type { ChatFile } from '../api';

/** As large as a phone shows it. */
const JPEG = { width: 1600, quality: 0.8 };
/** It is sent whole, out of the phone's memory. */
const MAX_DOCUMENT_BYTES = 10 * 1024 * 1024;

const showFailure = (error: unknown, otherwise: string) =>
  AppAlert.alert(t('chat:error'), (error as Error)?.message || otherwise);

export async function pickPhoto(): Promise<string | null> {
  try {
    const [picked] = await pickPictures();
    return picked ? (await toJpeg(picked, JPEG)).base64 : null;
  } catch (error) {
    showFailure(error, 'Failed to pick image');
    return null;
  }
}

export async function pickFile(types?: string[]): Promise<ChatFile | null> {
  try {
    const picked = await pickDocument(types);
    if (!picked) return null;
    if ((picked.size ?? 0) > MAX_DOCUMENT_BYTES) {
      AppAlert.alert('File too large', 'Documents can be up to 10 MB.');
      return null;
    }
    return { dataBase64: await readFileAsBase64(picked.uri), kind: 'document', fileName: picked.name };
  } catch (error) {
    showFailure(error, 'Failed to attach document');
    return null;
  }
}
