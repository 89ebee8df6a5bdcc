import type { Page } from '@playwright/test';
import { callAs, idsOf, openPageAs } from './support/rooms';
import { expect, openAs, test } from './support/test';

const PATIENCE = { timeout: 30_000 };

/** The video as this phone shows it. */
const videoOn = (page: Page) => {
  const frame = page.frameLocator('iframe');
  const position = async () => {
    const [minutes = 0, seconds = 0] = (await frame.locator('#time').innerText()).split(/[:/]/).map(Number);
    return minutes * 60 + seconds;
  };
  return {
    position,
    expectPlaying: () => expect(frame.getByRole('button', { name: 'Pause video' })).toBeVisible(PATIENCE),
    expectPaused: () => expect(frame.getByRole('button', { name: 'Play video' })).toBeVisible(PATIENCE),
  };
};

/**
 * Returns a function that sends a message over the page's room socket, for messages that its buttons do not
 * send.
 */
async function captureRoomSocket(page: Page) {
  const senders: ((text: string) => void)[] = [];
  await page.routeWebSocket(/\/ws\/rooms\//, (socket) => {
    const server = socket.connectToServer();
    senders.push((text) => server.send(text));
  });
  return (message: object) => senders.at(-1)?.(JSON.stringify(message));
}

test('a video chosen by the owner plays in sync, and pauses, resumes and ends for everybody', async ({
  page,
  browser,
  world,
}) => {
  test.setTimeout(180_000);
  const { rooms } = await idsOf(world);
  const path = `/room/${rooms['Sunset Lounge']}`;
  const sendToRoom = await captureRoomSocket(page);
  await openAs(page, 'asha', path);
  const press = (name: string | RegExp, on = page) =>
    on.getByRole('button', { name, exact: true }).click(PATIENCE);

  await press('More Room Tools');
  await press(/^Watch YouTube/);
  await page.getByPlaceholder('Search YouTube or paste video link…').fill('ragas');
  await press('Search');
  await press('Monsoon Ragas: one hour of rain');
  const ashasVideo = videoOn(page);
  await ashasVideo.expectPlaying();

  // A user who enters later sees the same part of the video.
  await expect.poll(ashasVideo.position, PATIENCE).toBeGreaterThan(6);
  const ravi = await openPageAs(browser, world, 'ravi', path);
  const ravisVideo = videoOn(ravi);
  await ravisVideo.expectPlaying();
  await expect.poll(ravisVideo.position, PATIENCE).toBeGreaterThan(6);
  await expect(ravi.getByRole('button', { name: 'End Video' })).toBeHidden();

  sendToRoom({ type: 'YT_PAUSE', positionSec: await ashasVideo.position() });
  await Promise.all([ashasVideo.expectPaused(), ravisVideo.expectPaused()]);
  expect(Math.abs((await ashasVideo.position()) - (await ravisVideo.position()))).toBeLessThanOrEqual(3);

  await press('LIVE');
  await Promise.all([ashasVideo.expectPlaying(), ravisVideo.expectPlaying()]);

  await press('End Video');
  for (const phone of [page, ravi]) await expect(phone.locator('iframe')).toHaveCount(0, PATIENCE);
});

test('on a small phone a video and a battle leave every seat and button accessible', async ({
  page,
  world,
}) => {
  const room = (await idsOf(world)).rooms['Sunset Lounge']!;
  await callAs(world, 'asha', 'POST', `/rooms/${room}/watch/start`, { urlOrId: 'rainragas01' });
  await callAs(world, 'asha', 'POST', `/rooms/${room}/pk/team/start`, { durationMinutes: 15 });
  await page.setViewportSize({ width: 360, height: 640 });
  await openAs(page, 'asha', `/room/${room}`);

  // The click fails if something else covers the button.
  for (const name of [
    'Start',
    'End Video',
    'Mic off Sanjay Menon',
    'Seat 10',
    'Seat Requests',
    'Super Room Chest',
  ])
    await page.getByRole('button', { name, exact: true }).click({ ...PATIENCE, trial: true });
  const chat = await page.getByTestId('room-chat').boundingBox();
  expect(chat?.height).toBeGreaterThan(60);
});
