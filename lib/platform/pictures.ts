// Pictures out of the user's library, made as small as they are needed.
import { ImageManipulator, SaveFormat } from 'expo-image-manipulator';
import { launchImageLibraryAsync, requestMediaLibraryPermissionsAsync } from 'expo-image-picker';

export interface Picture {
  uri: string;
  width: number;
  height: number;
}

export interface PickedPicture extends Picture {
  fileName: string | null;
  /** In bytes. */
  fileSize: number | null;
  mimeType: string | null;
}

interface PickOptions {
  /** Width to height of the frame in which the phone lets the user cut the picture. A browser has no such step. */
  frame?: [number, number];
  /** More than one needs no frame. */
  most?: number;
}

interface JpegOptions {
  width?: number;
  /** With a width: the middle of the picture is cut to this shape, so that nothing is squashed. */
  height?: number;
  /** 0 to 1. */
  quality: number;
}

export interface Jpeg {
  uri: string;
  base64: string;
  /** The picture as an address that carries it whole. */
  dataUri: string;
}

export const askForPictures = async (): Promise<boolean> =>
  (await requestMediaLibraryPermissionsAsync()).granted;

/** The files as they are. Empty when the user chose nothing. */
export async function pickPictures({ frame, most = 1 }: PickOptions = {}): Promise<PickedPicture[]> {
  const { assets } = await launchImageLibraryAsync({
    mediaTypes: ['images'],
    ...(frame && { allowsEditing: true, aspect: frame }),
    ...(most > 1 && { allowsMultipleSelection: true, selectionLimit: most }),
  });
  return (assets ?? []).slice(0, most).map(({ uri, width, height, fileName, fileSize, mimeType }) => ({
    uri,
    width,
    height,
    fileName: fileName ?? null,
    fileSize: fileSize ?? null,
    mimeType: mimeType ?? null,
  }));
}

/** The largest part of this shape in the middle of a picture. */
function middle({ width, height }: Picture, shape: number) {
  const cut = {
    width: Math.min(width, Math.round(height * shape)),
    height: Math.min(height, Math.round(width / shape)),
  };
  return {
    ...cut,
    originX: Math.floor((width - cut.width) / 2),
    originY: Math.floor((height - cut.height) / 2),
  };
}

/** Without a height the shape stays, and small pictures stay small. */
export async function toJpeg(picture: Picture, { width, height, quality }: JpegOptions): Promise<Jpeg> {
  const work = ImageManipulator.manipulate(picture.uri);
  if (width && height) work.crop(middle(picture, width / height)).resize({ width, height });
  else if (width && width < picture.width) work.resize({ width });
  const image = await work.renderAsync();
  const saved = await image.saveAsync({ base64: true, compress: quality, format: SaveFormat.JPEG });
  work.release();
  image.release();
  const base64 = saved.base64?.replace(/^data:[^,]*,/, '');
  if (!base64) throw new Error("Couldn't read that image");
  return { uri: saved.uri, base64, dataUri: `data:image/jpeg;base64,${base64}` };
}

/** What a family or an agency wears: a small square as a data address; nothing when the user chose none. */
export async function pickIcon(): Promise<string | undefined> {
  const [picture] = await pickPictures({ frame: [1, 1] });
  return picture && (await toJpeg(picture, { width: 512, height: 512, quality: 0.8 })).dataUri;
}
