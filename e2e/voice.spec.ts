import type { Page } from '@playwright/test';
import { idsOf } from './support/rooms';
import { expect, test, type World } from './support/test';
import { openPhone, type Phone } from './support/voices';

const LOUNGE = 'Sunset Lounge';
/** The tones that the two microphones pick up, in hertz. */
const ASHA = 600;
const RAVI = 1500;

/** A busy machine may need this long to connect two phones. */
const PATIENCE = { timeout: 30_000 };

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });

const expectStatus = ({ page }: Phone, status: string) =>
  expect(page.getByText(status, { exact: true })).toBeVisible(PATIENCE);

async function enter(phone: Phone, world: World) {
  const { rooms } = await idsOf(world);
  await expect(phone.page).not.toHaveURL(/login/, PATIENCE);
  await phone.page.goto(`/room/${rooms[LOUNGE]}`);
  await expectStatus(phone, 'Listening');
}

/** Presses a button on the card of a seated user. The label of a muted seat has a mark before the name. */
async function pressOnCardOf(name: string, { page }: Phone, action: string) {
  await page
    .getByRole('button', { name: new RegExp(`${name}$`) })
    .first()
    .click();
  await button(page, action).click();
  await expect(button(page, action)).toBeHidden(PATIENCE);
}

test('people hear everybody who sits with an open microphone, also after a lost connection', async ({
  world,
}) => {
  test.setTimeout(180_000);
  const [asha, ravi] = await Promise.all([openPhone(world, 'asha', ASHA), openPhone(world, 'ravi', RAVI)]);
  for (const { page } of [asha, ravi]) page.setDefaultTimeout(PATIENCE.timeout);
  const press = ({ page }: Phone, name: string) => button(page, name).click();
  /** Waits until each phone plays exactly these tones. */
  const expectHeard = (byAsha: number[], byRavi: number[]) =>
    Promise.all([
      expect.poll(asha.hears, PATIENCE).toEqual(byAsha),
      expect.poll(ravi.hears, PATIENCE).toEqual(byRavi),
    ]);
  /** Checks both Ravi's microphone button and what Asha hears of him. */
  const expectRavi = async (state: 'heard' | 'silent') => {
    await expect(button(ravi.page, state === 'heard' ? 'Mute Mic' : 'Unmute Mic')).toBeVisible(PATIENCE);
    await expectHeard(state === 'heard' ? [RAVI] : [], [ASHA]);
  };

  await Promise.all([enter(asha, world), enter(ravi, world)]);
  await press(asha, 'Owner');
  await expectRavi('silent');
  await press(ravi, 'Seat 7');
  await expectRavi('heard');

  await press(ravi, 'Mute Mic');
  await expectRavi('silent');
  await ravi.page.reload();
  await expectRavi('silent');
  await press(ravi, 'Unmute Mic');
  await expectRavi('heard');
  // Ravi's microphone is on again after a reload, because he was speaking and has not left the room.
  await ravi.page.reload();
  await expectRavi('heard');

  await pressOnCardOf('Ravi', asha, 'Mute seat');
  await expectRavi('silent');
  await pressOnCardOf('Ravi', asha, 'Unmute seat');
  await expectRavi('silent');
  await expect(asha.page.getByRole('button', { name: /Ravi$/ }).first()).not.toContainText('Speaking');
  await press(ravi, 'Unmute Mic');
  await expectRavi('heard');

  await press(ravi, 'Mute Speaker');
  await expectHeard([], []);
  await press(ravi, 'Unmute Speaker');
  await expectRavi('heard');

  await world.post('/voice', { user: 'ravi', cutMs: 3000 });
  await expectStatus(ravi, 'Reconnecting…');
  await expectHeard([], []);
  await expectStatus(ravi, 'Listening');
  await expectRavi('heard');

  await pressOnCardOf('Ravi', asha, 'Remove Seat');
  await expectRavi('silent');
  await press(ravi, 'Seat 8');
  await expectRavi('heard');
  await pressOnCardOf('Asha', asha, 'Leave');
  await expectHeard([RAVI], []);

  await press(ravi, 'Minimize or Exit Room');
  await press(ravi, 'Disconnect audio and exit room');
  await expectHeard([], []);
  await Promise.all([asha.close(), ravi.close()]);
});
