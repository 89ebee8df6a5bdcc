import { AppAlert } from '@/lib/alert';
import { askForPictures, pickPictures, toJpeg } from '@/lib/platform/pictures';
import { uploadImageToMediaStorage } from './api';

interface Choice {
  /** What is said to somebody who does not open the library. */
  refusal: [title: string, text: string];
  fileName: string;
  /** A picture was chosen: from here on it takes a moment. */
  onChosen: () => void;
}

/** Lets the user choose a square picture; the address where it then lies, or null when nothing was chosen. */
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
