import { connect, createServer, type Socket } from 'node:net';
import { pipeline } from 'node:stream';
import type { Page } from '@playwright/test';
import { idsOf } from './support/rooms';
import { expect, test, type World } from './support/test';
import { openPhone } from './support/voices';

/** The tones that the microphones of Asha's phone and of Ravi's two phones pick up, in hertz. */
const ASHA = 600;
const RAVI = 1500;
const RAVIS_OTHER = 900;

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });

test("a blind date opens on the phone that accepted, mutes the user's other phone, and can move to it", async ({
  world,
}) => {
  const phones = await Promise.all([
    openPhone(world, 'asha', ASHA),
    openPhone(world, 'ravi', RAVI),
    openPhone(world, 'ravi', RAVIS_OTHER),
  ]);
  const [asha, ravi, ravisOther] = phones;
  const { rooms } = await idsOf(world);
  await ravisOther.page.goto(`/room/${rooms['Sunset Lounge']}`);
  await button(ravisOther.page, 'Seat 7').click();
  await button(ravisOther.page, 'Mute Mic').waitFor();
  const dating = [asha.page, ravi.page];
  for (const page of dating) {
    await page.goto('/blind-date');
    await button(page, 'Find Blind Date').click();
  }
  await button(ravisOther.page, 'Accept').waitFor();
  await Promise.all(dating.map((page) => button(page, 'Accept').click()));

  await expect.poll(asha.hears).toEqual([RAVI]);
  await expect.poll(ravi.hears).toEqual([ASHA]);
  await expect(button(ravisOther.page, 'Accept')).toBeHidden();
  await expect(button(ravisOther.page, 'Unmute Mic')).toBeVisible();

  await ravisOther.page.goto('/blind-date');
  await button(ravisOther.page, 'Return to your date').click();
  await button(ravi.page, 'Return to your date').waitFor();
  await expect.poll(asha.hears).toEqual([RAVIS_OTHER]);
  await button(ravisOther.page, 'Skip date').click();
  await button(ravi.page, 'Find Blind Date').waitFor();
  await Promise.all(phones.map((phone) => phone.close()));
});

/** Opens another address for the same world, through a proxy whose connections can be cut. */
async function openProxy(world: World) {
  const { hostname, port } = new URL(world.origin);
  const sockets = new Set<Socket>();
  let isCut = false;
  const server = createServer((client) => {
    if (isCut) {
      client.destroy();
      return;
    }
    sockets.add(client);
    pipeline(client, connect(Number(port), '127.0.0.1'), client, () => sockets.delete(client));
  });
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve));
  const { port: ownPort } = server.address() as { port: number };
  return {
    world: { ...world, origin: `http://${hostname}:${ownPort}` },
    setCut: (cut: boolean) => {
      isCut = cut;
      if (cut) for (const socket of sockets) socket.destroy();
    },
    close: () => server.close(),
  };
}

test('a phone that lost its connection leaves the room to the phone that took over meanwhile', async ({
  world,
}) => {
  const proxy = await openProxy(world);
  const [asha, oldPhone] = await Promise.all([
    openPhone(world, 'asha', ASHA),
    openPhone(proxy.world, 'ravi', RAVI),
  ]);
  const { rooms } = await idsOf(world);
  const room = `/room/${rooms['Sunset Lounge']}`;
  await Promise.all([asha, oldPhone].map(({ page }) => page.goto(room)));
  await button(oldPhone.page, 'Seat 7').click();
  await expect.poll(asha.hears).toEqual([RAVI]);

  proxy.setCut(true);
  await oldPhone.page.context().setOffline(true);
  await world.post('/tokens', { user: 'ravi', expire: true });
  const newPhone = await openPhone(world, 'ravi', RAVIS_OTHER);
  await newPhone.page.goto(room);
  await button(newPhone.page, 'Unmute Mic').click();
  await expect.poll(asha.hears).toEqual([RAVIS_OTHER]);

  // The old phone must stay silent until the server has refused its return to the room, however long that takes.
  await world.post('/answers', { method: 'POST', path: '/auth/refresh', delayMs: 2500 });
  proxy.setCut(false);
  await oldPhone.page.context().setOffline(false);
  // A request that hung during the cut may have to time out first.
  await expect(oldPhone.page.getByText('Room Switched')).toBeVisible({ timeout: 60_000 });
  await expect.poll(asha.hears).toEqual([RAVIS_OTHER]);
  await expect(newPhone.page.getByText('Listening', { exact: true })).toBeVisible();
  await Promise.all([asha, oldPhone, newPhone].map((phone) => phone.close()));
  proxy.close();
});
