import type { Page } from '@playwright/test';
import { idsOf } from './support/rooms';
import { expect, test, type World } from './support/test';
import { openPhone, type Phone } from './support/voices';

const LOUNGE = 'Sunset Lounge';
const ASHA = 600;
const RAVI = 1500;

/** Longer than a busy machine needs to connect a call. */
const PATIENCE = { timeout: 30_000 };

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });

const isListening = (page: Page) => expect(page.getByText('Listening', { exact: true })).toBeVisible(PATIENCE);

async function enter({ page }: Phone, world: World) {
  const { rooms } = await idsOf(world);
  await expect(page).not.toHaveURL(/login/);
  await page.goto(`/room/${rooms[LOUNGE]}`);
  await isListening(page);
}

/** What the owner may do to somebody's seat, on the card that a tap on the seat opens. */
async function onSeatOf(name: string, { page }: Phone, deed: string) {
  await button(page, name).first().click();
  await button(page, deed).click();
  await expect(button(page, deed)).toBeHidden();
}

test('people hear who sits and has the microphone on, also after the link was cut', async ({ world }) => {
  test.setTimeout(180_000);
  const [asha, ravi] = await Promise.all([openPhone(world, 'asha', ASHA), openPhone(world, 'ravi', RAVI)]);
  const press = (phone: Phone, name: string) => button(phone.page, name).click();
  const shows = (phone: Phone, name: string) => expect(button(phone.page, name)).toBeVisible();
  const heard = (byAsha: number[], byRavi: number[]) =>
    Promise.all([
      expect.poll(asha.hears, PATIENCE).toEqual(byAsha),
      expect.poll(ravi.hears, PATIENCE).toEqual(byRavi),
    ]);

  await Promise.all([enter(asha, world), enter(ravi, world)]);
  await press(asha, 'Owner');
  await press(ravi, 'Seat 7');
  await heard([RAVI], [ASHA]);
  await shows(ravi, 'Mute Mic');

  await press(ravi, 'Mute Mic');
  await heard([], [ASHA]);
  await press(ravi, 'Unmute Mic');
  await heard([RAVI], [ASHA]);

  await onSeatOf('Ravi', asha, 'Mute seat');
  await heard([], [ASHA]);
  await onSeatOf('Ravi', asha, 'Unmute seat');
  await heard([RAVI], [ASHA]);

  await press(ravi, 'Mute Speaker');
  await heard([], []);
  await press(ravi, 'Unmute Speaker');
  await heard([RAVI], [ASHA]);

  await world.post('/voice', { user: 'asha', cutMs: 4000 });
  await expect(asha.page.getByText('Reconnecting…')).toBeVisible(PATIENCE);
  await isListening(asha.page);
  await heard([RAVI], [ASHA]);

  await onSeatOf('Ravi', asha, 'Remove Seat');
  await heard([], [ASHA]);
  await press(ravi, 'Seat 8');
  await heard([RAVI], [ASHA]);
  await onSeatOf('Asha', asha, 'Leave');
  await heard([RAVI], []);

  await press(ravi, 'Minimize or Exit Room');
  await press(ravi, 'Disconnect audio and exit room');
  await heard([], []);
  await Promise.all([asha.close(), ravi.close()]);
});
