// The browser versions of what the phone offers, such as files, sound and purchases. The developer page has a
// button for each.
import type { Page } from '@playwright/test';
import { expect, openAs, test } from './support/test';

const CLIP = 'sandbox/cdn/files/levels/level_up/level_up_lv10.mp4';

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const picture = (page: Page, name: string) => page.getByRole('img', { name, exact: true });

type Files = string | { name: string; mimeType: string; buffer: Buffer }[];

async function choose(page: Page, name: string, files: Files) {
  const opened = page.waitForEvent('filechooser');
  await button(page, name).click();
  await (await opened).setFiles(files);
}

/** A picture in red, green and blue, whose middle square is green. */
const FLAG =
  'iVBORw0KGgoAAAANSUhEUgAAASwAAABkCAMAAAAL3/3yAAAACVBMVEUAAP//AAAA/wBmtfVOAAAACXBIWXMAAAsTAAALEwEAmpwYAAAAoElEQVR42u3QMQEAAAgDoGn/0LaYD0QgU7AFaZAlS5YsWbJkyZIlS5YsWbJkyZIlS5YsWbJkyZIlS5YsWbJkyZIlS5YsWbJkyZIlS5YsWbJkyZIlS5YsWbJkyZIlS5YsWbJkyZIlS5YsWbJkyZIlS5YsWbJkyZIlS5YsWbJkyZIlS5YsWbJkyZIlS9Z31gGkWnUxpBuBvQAAAABJRU5ErkJggg==';
const flag = { name: 'flag.png', mimeType: 'image/png', buffer: Buffer.from(FLAG, 'base64') };

/** Whether the picture is green from edge to edge. */
const isGreen = (page: Page, name: string) =>
  picture(page, name).evaluate(async (found) => {
    const { src } = found instanceof HTMLImageElement ? found : found.querySelector('img')!;
    const bitmap = await createImageBitmap(await (await fetch(src)).blob());
    const canvas = new OffscreenCanvas(bitmap.width, bitmap.height).getContext('2d')!;
    canvas.drawImage(bitmap, 0, 0);
    return [5, bitmap.width - 5].every((x) => {
      const [red = 0, green = 0, blue = 0] = canvas.getImageData(x, bitmap.height / 2, 1, 1).data;
      return green > 200 && red < 50 && blue < 50;
    });
  });

test('files, sound, web pages and purchases work in a browser', async ({ page }) => {
  await openAs(page, 'asha', '/dev/services');

  await choose(page, 'Picture, cut to a square', [flag]);
  await expect(page.getByText('300 × 100, now 256 × 256')).toBeVisible();
  expect(await isGreen(page, 'Picture, cut to a square')).toBe(true);

  await choose(page, 'Up to three pictures', [flag, flag, flag, flag]);
  await expect(picture(page, 'Up to three pictures')).toHaveCount(3);

  await choose(page, 'Video with poster', CLIP);
  await expect(page.getByText(/^\d{4} ms, \d+ bytes, stored$/)).toBeVisible();
  await expect(picture(page, 'Video with poster')).toBeVisible();

  await choose(page, 'Document', [
    { name: 'songs.txt', mimeType: 'text/plain', buffer: Buffer.from('la la') },
  ]);
  await expect(page.getByText('songs.txt, 5 bytes, 8 letters as base64')).toBeVisible();

  for (const [answer, outcome] of [
    ['Pay', 'tavrio_topup_100: paid'],
    ['Pay later', 'tavrio_topup_100: not paid yet'],
    ['Cancel', 'user-cancelled'],
  ] as const) {
    await button(page, 'Purchase').click();
    await button(page, answer).click();
    await expect(page.getByText(outcome)).toBeVisible();
  }

  await button(page, 'Record sound').click();
  await expect(page.getByText('Recording 1 s')).toBeVisible();
  await button(page, 'Stop recording').click();
  await button(page, 'Play').click();
  await expect(page.getByText(/^Recorded [1-9]/)).toBeVisible();
  await expect(button(page, 'Play')).toBeVisible();

  await expect(page.frameLocator('iframe').getByText('Terms of Service')).toBeVisible();
  await expect(page.getByText(/\/terms$/)).toBeVisible();
});
