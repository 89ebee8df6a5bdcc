import { loadModel, type Pose, renderModel } from './model';

const SHARPNESS = 2;

export interface Part extends Pose {
  model: string;
  /** The centre and size, relative to the picture's width. Without them the model fills the picture. */
  at?: [number, number];
  size?: number;
  mirrored?: boolean;
}

/** A picture of one model or several as a data address. */
export async function photograph(parts: Part | Part[], size: number): Promise<string> {
  const canvas = new OffscreenCanvas(size, size);
  const context = canvas.getContext('2d')!;
  context.imageSmoothingQuality = 'high';
  for (const { model, at = [0.5, 0.5], size: share = 1, mirrored = false, ...pose } of [parts].flat()) {
    await loadModel(model);
    const side = Math.round(size * share);
    const picture = renderModel(model, side * SHARPNESS, pose);
    context.save();
    const [x = 0, y = 0] = at;
    context.translate(x * size, y * size);
    if (mirrored) context.scale(-1, 1);
    context.drawImage(picture, -side / 2, -side / 2, side, side);
    context.restore();
  }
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
