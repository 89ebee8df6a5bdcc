import { QueryClientProvider } from '@tanstack/react-query';
import { act, fireEvent, screen } from '@testing-library/react-native';
import { router, Stack, useLocalSearchParams } from 'expo-router';
import { renderRouter } from 'expo-router/testing-library';
import { Text } from 'react-native';
import FriendsLayout from '@/app/(tabs)/friends/_layout';
import MessagesLayout from '@/app/(tabs)/messages/_layout';
import { goBackOrParent, openChat } from '@/lib/navigation';
import { queryClient } from '@/lib/query-client';
import { fakeBackend } from '@/scripts/jest/backend';
import { HomeTabs } from './home-tabs';

const page = (text: string) => () => <Text>{text}</Text>;
const pages = {
  _layout: () => (
    <QueryClientProvider client={queryClient}>
      <Stack />
    </QueryClientProvider>
  ),
  '(tabs)/_layout': HomeTabs,
  '(tabs)/index': page('Home'),
  '(tabs)/friends/_layout': FriendsLayout,
  '(tabs)/friends/index': page('Feed'),
  '(tabs)/friends/add': page('Add Friend'),
  '(tabs)/games': page('Games'),
  '(tabs)/profile': page('Me'),
  '(tabs)/messages/_layout': MessagesLayout,
  '(tabs)/messages/index': page('Inbox'),
  '(tabs)/messages/new-dm': page('New chat'),
  '(tabs)/messages/new-group': page('New group'),
  '(tabs)/messages/starred': page('Starred'),
  '(tabs)/messages/group/[groupId]': page('Group'),
  '(tabs)/messages/dm/[userId]': () => <Text>{`Chat with ${useLocalSearchParams().userId}`}</Text>,
};

const run = async (step: () => unknown) => {
  await act(async () => void step());
  await act(async () => jest.advanceTimersByTime(1_000));
};
const pressTab = (name: string) => run(() => fireEvent.press(screen.getByRole('tab', { name })));

beforeEach(async () => {
  fakeBackend({});
  await renderRouter(pages, { initialUrl: '/' });
});
afterAll(() => queryClient.clear());

test('going back from a chat that was opened from another tab leads to the inbox, with its tab bar', async () => {
  await pressTab('Messages');
  await pressTab('Explore');
  await run(() => openChat('ravi'));
  await run(goBackOrParent);
  expect(screen.getByText('Inbox')).toBeVisible();
  expect(screen.getAllByRole('tab')).toHaveLength(5);
});

test('opens the requested chat from another tab, not the one that was opened before', async () => {
  await run(() => openChat('ravi'));
  await run(goBackOrParent);
  await pressTab('Messages');
  await pressTab('Explore');
  await run(() => openChat('meera'));
  expect(screen.getByText('Chat with meera')).toBeVisible();
});

test('a tab shows its own page, although another tab has first opened one inside it', async () => {
  await run(() => router.push('/friends/add'));
  await run(goBackOrParent);
  await pressTab('Social');
  expect(screen.getByText('Feed')).toBeVisible();
});

test('no page that another tab has opened stays below those of the tab', async () => {
  await run(() => openChat('ravi'));
  await run(goBackOrParent);
  await pressTab('Messages');
  await run(goBackOrParent);
  expect(screen.getByText('Home')).toBeVisible();

  await run(() => openChat('meera'));
  await run(goBackOrParent);
  expect(screen.getByText('Inbox')).toBeVisible();
});

test('a tab does not open its own page twice after another tab has opened one inside it', async () => {
  await pressTab('Social');
  await pressTab('Explore');
  await run(() => router.push('/friends/add'));
  await pressTab('Explore');
  await pressTab('Social');
  expect(screen.getByText('Feed')).toBeVisible();
  await run(goBackOrParent);
  expect(screen.getByText('Home')).toBeVisible();
});
