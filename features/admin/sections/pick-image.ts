import { pickPictures, toJpeg } from '@/lib/platform/pictures';

interface PickedImage {
  base64: string;
  uri: string;
  width: number;
  height: number;
}

/** Lets the user choose a picture. Returns it as a JPEG in its original size, or null if none was chosen. */
export async function pickImage({ quality = 0.8 } = {}): Promise<PickedImage | null> {
  const [picture] = await pickPictures();
  if (!picture) return null;
  const { base64, uri } = await toJpeg(picture, { quality });
  return { base64, uri, width: picture.width, height: picture.height };
}
