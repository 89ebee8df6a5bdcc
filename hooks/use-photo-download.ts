import { useEffect, useState } from 'react';
import { downloadAndSavePhoto } from '@/lib/download-media';

const SAVED_MS = 2500;

/** Saves the photo of a viewer. `isSaved` is true for a moment afterwards. */
export function usePhotoDownload(address: string, filePrefix?: string) {
  const [isSaving, setSaving] = useState(false);
  const [saved, setSaved] = useState<string | null>(null);
  useEffect(() => {
    if (saved === null) return;
    const timer = setTimeout(() => setSaved(null), SAVED_MS);
    return () => clearTimeout(timer);
  }, [saved]);

  const download = async () => {
    if (isSaving) return;
    setSaving(true);
    if (await downloadAndSavePhoto(address, filePrefix)) setSaved(address);
    setSaving(false);
  };
  return { isSaving, isSaved: saved === address, download };
}
