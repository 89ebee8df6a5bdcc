import type { SharedPicture } from './share-picture';

const kept = new Map<string, File>();

export async function keepPng(base64: string, name: string): Promise<string> {
  const bytes = Uint8Array.from(atob(base64), (letter) => letter.charCodeAt(0));
  kept.set(name, new File([bytes], name, { type: 'image/png' }));
  return name;
}

/** Opens the share sheet if the browser has one, else saves the picture. */
export async function sharePng({ address, title, message }: SharedPicture): Promise<void> {
  const file = kept.get(address);
  if (!file) throw new Error('There is no such picture.');
  const offer = { files: [file], title, text: message };
  if (!navigator.canShare?.(offer)) return save(file);
  try {
    await navigator.share(offer);
  } catch (error) {
    // Closing the share sheet is no error.
    if (!(error instanceof DOMException && error.name === 'AbortError')) throw error;
  }
}

function save(file: File): void {
  const href = URL.createObjectURL(file);
  Object.assign(document.createElement('a'), { href, download: file.name }).click();
  setTimeout(() => URL.revokeObjectURL(href), 60_000);
}
