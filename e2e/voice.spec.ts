import type { Page } from '@playwright/test';
import { idsOf } from './support/rooms';
import { expect, test, type World } from './support/test';
import { openPhone, type Phone } from './support/voices';

const LOUNGE = 'Sunset Lounge';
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
async function onCardOf(name: string, { page }: Phone, deed: string) {
  await page
    .getByRole('button', { name: new RegExp(`${name}$`) })
    .first()
    .click();
  await button(page, deed).click();
  await expect(button(page, deed)).toBeHidden(PATIENCE);
}

test('people hear everybody who sits with an open microphone, also after a lost connection', async ({
  world,
}) => {
  test.setTimeout(180_000);
  const [asha, ravi] = await Promise.all([openPhone(world, 'asha', ASHA), openPhone(world, 'ravi', RAVI)]);
  for (const { page } of [asha, ravi]) page.setDefaultTimeout(PATIENCE.timeout);
  const press = ({ page }: Phone, name: string) => button(page, name).click();
  const heard = (byAsha: number[], byRavi: number[]) =>
    Promise.all([
      expect.poll(asha.hears, PATIENCE).toEqual(byAsha),
      expect.poll(ravi.hears, PATIENCE).toEqual(byRavi),
    ]);
  /** Checks both Ravi's microphone button and what Asha hears of him. */
  const raviIs = async (state: 'heard' | 'silent') => {
    await expect(button(ravi.page, state === 'heard' ? 'Mute Mic' : 'Unmute Mic')).toBeVisible(PATIENCE);
    await heard(state === 'heard' ? [RAVI] : [], [ASHA]);
  };

  await Promise.all([enter(asha, world), enter(ravi, world)]);
  await press(asha, 'Owner');
  await raviIs('silent');
  await press(ravi, 'Seat 7');
  await raviIs('heard');

  await press(ravi, 'Mute Mic');
  await raviIs('silent');
  await ravi.page.reload();
  await raviIs('silent');
  await press(ravi, 'Unmute Mic');
  await raviIs('heard');
  // Ravi's microphone is on again after a reload, because he was speaking and has not left the room.
  await ravi.page.reload();
  await raviIs('heard');

  await onCardOf('Ravi', asha, 'Mute seat');
  await raviIs('silent');
  await onCardOf('Ravi', asha, 'Unmute seat');
  await raviIs('silent');
  await press(ravi, 'Unmute Mic');
  await raviIs('heard');

  await press(ravi, 'Mute Speaker');
  await heard([], []);
  await press(ravi, 'Unmute Speaker');
  await raviIs('heard');

  await world.post('/voice', { user: 'ravi', cutMs: 3000 });
  await expectStatus(ravi, 'Reconnecting…');
  await heard([], []);
  await expectStatus(ravi, 'Listening');
  await raviIs('heard');

  await onCardOf('Ravi', asha, 'Remove Seat');
  await raviIs('silent');
  await press(ravi, 'Seat 8');
  await raviIs('heard');
  await onCardOf('Asha', asha, 'Leave');
  await heard([RAVI], []);

  await press(ravi, 'Minimize or Exit Room');
  await press(ravi, 'Disconnect audio and exit room');
  await heard([], []);
  await Promise.all([asha.close(), ravi.close()]);
});
