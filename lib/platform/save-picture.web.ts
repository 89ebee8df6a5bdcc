/** Browsers save downloads in a folder of their own choice. */
export async function saveToFolder(address: string, name: string): Promise<boolean> {
  try {
    const picture = await fetch(address);
    if (!picture.ok) return false;
    const href = URL.createObjectURL(await picture.blob());
    Object.assign(document.createElement('a'), { href, download: name }).click();
    setTimeout(() => URL.revokeObjectURL(href), 60_000);
    return true;
  } catch {
    return false;
  }
}

export const prepareShare = async (): Promise<() => Promise<void>> => {
  throw new Error('There is nothing to share with.');
};
