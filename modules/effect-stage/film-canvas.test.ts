import { filmCanvas } from './film-canvas';

const picture = new Blob(['RIFF....WEBPVP8 ....']);
const newCanvas = () =>
  ({ width: 2, height: 2, isConnected: true, toBlob: (give) => give(picture) }) as HTMLCanvasElement;

Object.assign(globalThis, {
  FileReader: class {
    result = 'data:,film';
    onload = () => {};
    readAsDataURL = () => this.onload();
  },
});

/** The duration of four pictures, at 15 per second. */
const SECONDS = 4 / 15;

test('continues a film that was interrupted, and repeats its last picture', async () => {
  const shown: number[] = [];
  const record = (until = 1) => {
    const canvas = newCanvas();
    return filmCanvas('wings.pag', canvas, SECONDS, async (share) => {
      shown.push(share);
      if (share === until) Object.assign(canvas, { isConnected: false });
    });
  };
  await expect(record(0.5)).rejects.toThrow();
  await expect(record()).resolves.toBe('film');
  expect(shown).toEqual([0, 0.25, 0.5, 0.5, 0.75]);
  // The next film starts from the beginning.
  await record();
  expect(shown.slice(5)).toEqual([0, 0.25, 0.5, 0.75]);
});
