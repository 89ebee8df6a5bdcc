/** For object URLs, which only this page can read. */
export async function readFileAsBase64(uri: string): Promise<string> {
  const file = await (await fetch(uri)).blob();
  const address = await new Promise<string>((resolve, reject) => {
    const reader = new FileReader();
    reader.onload = () => resolve(String(reader.result));
    reader.onerror = () => reject(reader.error);
    reader.readAsDataURL(file);
  });
  return address.slice(address.indexOf(',') + 1);
}

export const fileBody = async (uri: string): Promise<XMLHttpRequestBodyInit> => (await fetch(uri)).blob();

/** Pages leave no files. */
export const discardLeftovers = (): void => {};

export const discardFile = (uri: string): void => URL.revokeObjectURL(uri);
