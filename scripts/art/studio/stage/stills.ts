import { loadModel, type Pose, renderModel } from './model';

const SHARPNESS = 2;

/** A picture of one model as a data address. */
export async function photograph(name: string, size: number, pose: Pose): Promise<string> {
  await loadModel(name);
  const large = renderModel(name, size * SHARPNESS, pose);
  const canvas = new OffscreenCanvas(size, size);
  const context = canvas.getContext('2d')!;
  context.imageSmoothingQuality = 'high';
  context.drawImage(large, 0, 0, size, size);
  return addressOf(canvas);
}

export async function addressOf(canvas: OffscreenCanvas): Promise<string> {
  const reader = new FileReader();
  reader.readAsDataURL(await canvas.convertToBlob({ type: 'image/png' }));
  await new Promise((done) => {
    reader.onload = done;
  });
  return reader.result as string;
}
