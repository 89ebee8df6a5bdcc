import { linesOfEveryKind } from '@/features/rooms/chat/every-kind';
import { idsOf, push } from './support/rooms';
import { expect, openAs, test } from './support/test';

const ROOM = 'Sunset Lounge';

test("the room's chat shows every kind of line, and stays at the newest one when it is full", async ({
  page,
  world,
}) => {
  const { rooms } = await idsOf(world);
  await openAs(page, 'ravi', `/room/${rooms[ROOM]}`);
  await page.getByRole('button', { name: 'Write a message' }).waitFor();
  const sendLine = (payload: object) => push(world, { room: ROOM }, 'CHAT_MESSAGE', payload);

  // The first line is a notice that the room shows by itself.
  for (const line of linesOfEveryKind().slice(1)) {
    await sendLine(line);
    const shownText = line.text || line.userName;
    await expect(page.getByText(shownText, { exact: true }).last(), line.id).toBeInViewport();
  }
  for (let i = 1; i <= 61; i++)
    await sendLine({ id: `more-${i}`, userId: 'u', userName: 'Meera', text: `Line ${i}` });
  await expect(page.getByText('Line 61', { exact: true })).toBeInViewport();
  await sendLine({ id: 'last', userId: 'u', userName: 'Meera', text: 'And one more' });
  await expect(page.getByText('And one more')).toBeInViewport({ ratio: 1 });

  // New lines do not scroll the list away from older lines that the user is reading.
  const older = page.getByText('Line 51', { exact: true });
  await page.getByText('And one more').hover();
  await expect(async () => {
    await page.mouse.wheel(0, -200);
    await expect(older).toBeInViewport({ timeout: 500 });
  }).toPass();
  for (let i = 1; i <= 10; i++)
    await sendLine({ id: `later-${i}`, userId: 'u', userName: 'Meera', text: `Later ${i}` });
  const newest = page.getByRole('button', { name: 'New messages ↓' });
  await newest.waitFor();
  await expect(older).toBeInViewport();
  await newest.click();
  await expect(page.getByText('Later 10')).toBeInViewport({ ratio: 1 });
});
