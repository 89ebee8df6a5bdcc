import type { Page } from '@playwright/test';
import { another, arriveHome, idsOf } from './support/rooms';
import { expect, test } from './support/test';

const messages = (page: Page) => page.getByTestId('message');

async function openChat(page: Page, peerId: string) {
  await page.goto(`/dev/chat?with=${peerId}`);
  await expect(messages(page)).not.toHaveCount(0);
}

async function write(page: Page, text: string) {
  await page.getByLabel('Message').fill(text);
  await page.getByRole('button', { name: 'Send', exact: true }).click();
  await expect(messages(page).filter({ hasText: text })).toBeVisible();
}

test('after one was without network while both wrote, both see every message once and in order', async ({
  browser,
  page: asha,
  world,
}) => {
  const { people } = await idsOf(world);
  const [ravi] = await Promise.all([another(browser, world, 'ravi'), arriveHome(asha, 'asha')]);
  await Promise.all([openChat(asha, people.ravi!), openChat(ravi, people.asha!)]);
  const before = await messages(asha).allInnerTexts();
  await write(asha, 'Can you hear me?');
  await expect(messages(ravi)).toHaveText([...before, 'Can you hear me?']);

  // The browser refuses new connections now, but keeps the open one.
  await ravi.context().setOffline(true);
  await world.post('/close', { user: 'ravi', code: 4000 });
  await write(asha, 'Hello?');
  await write(ravi, 'In the tunnel');
  await write(asha, 'Are you there?');
  await write(ravi, 'Still in the tunnel');
  const again = ravi.getByRole('button', { name: 'Send again' });
  await expect(again).toHaveCount(2);
  await expect(messages(asha)).toHaveText([...before, 'Can you hear me?', 'Hello?', 'Are you there?']);

  await ravi.context().setOffline(false);
  await expect(messages(ravi).filter({ hasText: 'Are you there?' })).toBeVisible();
  for (const text of ['In the tunnel', 'Still in the tunnel']) {
    await again.first().click();
    await expect(messages(asha).getByText(text, { exact: true })).toBeVisible();
  }
  await write(asha, 'There you are');

  const talk = [
    'Can you hear me?',
    'Hello?',
    'Are you there?',
    'In the tunnel',
    'Still in the tunnel',
    'There you are',
  ];
  for (const phone of [asha, ravi]) await expect(messages(phone)).toHaveText([...before, ...talk]);
});
