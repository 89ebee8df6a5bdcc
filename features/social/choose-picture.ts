import { AppAlert } from '@/lib/alert';
import { askForPictures, pickPictures, toJpeg } from '@/lib/platform/pictures';
import { uploadImageToMediaStorage } from './api';

interface Choice {
  /** Shown if the user doesn't allow access to the photo library. */
  refusal: [title: string, text: string];
  fileName: string;
  /** Called when a picture was chosen and its upload starts. */
  onChosen: () => void;
}

/** Lets the user choose a square picture, and uploads it. Returns its URL, or null if none was chosen. */
export async function choosePicture({ refusal, fileName, onChosen }: Choice): Promise<string | null> {
  if (!(await askForPictures())) {
    AppAlert.alert(...refusal);
    return null;
  }
  const [picture] = await pickPictures({ frame: [1, 1] });
  if (!picture) return null;
  onChosen();
  const { dataUri } = await toJpeg(picture, { width: 512, height: 512, quality: 0.8 });
  return uploadImageToMediaStorage(dataUri, fileName);
}
