import { rmSync } from 'node:fs';
import { dirname } from 'node:path';
import { idsOf } from './support/rooms';
import { expect, test } from './support/test';
import { openPhone, toneFile } from './support/voices';

/** The tones of Asha's microphone and of the song, in hertz. */
const VOICE = 600;
const SONG = 2400;
const PATIENCE = { timeout: 30_000 };

test('a song repeats for the whole room, although the user who plays it has muted the microphone', async ({
  world,
}) => {
  test.setTimeout(180_000);
  const [asha, ravi] = await Promise.all([openPhone(world, 'asha', VOICE), openPhone(world, 'ravi', 1500)]);
  const { rooms } = await idsOf(world);
  for (const { page } of [asha, ravi]) {
    page.setDefaultTimeout(PATIENCE.timeout);
    await expect(page).not.toHaveURL(/login/, PATIENCE);
    await page.goto(`/room/${rooms['Sunset Lounge']}`);
  }
  const button = (name: string) => asha.page.getByRole('button', { name, exact: true });
  const press = (name: string) => button(name).click();
  const raviHears = (tones: number[]) => expect.poll(ravi.hears, PATIENCE).toEqual(tones);

  await press('Owner');
  await raviHears([VOICE]);
  await press('Mute Mic');
  await raviHears([]);

  await press('More Room Tools');
  await press('Music Player, Sync Audio');
  await press('Add songs from your phone');
  const chooser = asha.page.waitForEvent('filechooser');
  await press('Allow access');
  const song = toneFile(SONG);
  await (await chooser).setFiles(song);
  await asha.page.getByRole('checkbox', { name: 'tone' }).click();
  await press('Add 1 song');
  await press('Play tone');
  await raviHears([SONG]);

  // It is the only song in the queue, so it starts again when it ends.
  const position = asha.page.getByLabel(/^Song position/);
  await expect(position).toHaveAccessibleName(/position 0:03/, PATIENCE);
  await expect(position).toHaveAccessibleName(/position 0:01/, PATIENCE);
  await raviHears([SONG]);

  await press('Pause');
  await raviHears([]);
  await asha.page.getByRole('button', { name: 'Close', exact: true }).click();
  await press('Unmute Mic');
  await raviHears([VOICE]);
  await Promise.all([asha.close(), ravi.close()]);
  rmSync(dirname(song), { recursive: true });
});
