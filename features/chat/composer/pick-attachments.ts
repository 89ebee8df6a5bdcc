// Pickers for attachments. Each returns null if the user cancels, and reports errors itself.
import { AppAlert } from '@/lib/alert';
import { showOutcome } from '@/lib/api/server-error';
import { t } from '@/lib/i18n/i18n';
import { pickDocument } from '@/lib/platform/documents';
import { pickPictures, toJpeg } from '@/lib/platform/pictures';
import { readFileAsBase64 } from '@/lib/platform/read-file';
import type { ChatFile } from '../api';

/** Large enough for a phone's screen. */
const JPEG = { width: 1600, quality: 0.8 };
/** The whole document is loaded into memory before sending. */
const MAX_DOCUMENT_BYTES = 10 * 1024 * 1024;

function showFailure(error: unknown, otherwise: string): null {
  showOutcome(error, t('chat:error'), otherwise);
  return null;
}

export async function pickPhoto(): Promise<string | null> {
  try {
    const [picked] = await pickPictures();
    return picked ? (await toJpeg(picked, JPEG)).base64 : null;
  } catch (error) {
    return showFailure(error, 'Failed to pick image');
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
    return showFailure(error, 'Failed to attach document');
  }
}
