import { QueryClientProvider } from '@tanstack/react-query';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import '@/lib/i18n/i18n';
import { queryClient } from '@/lib/query-client';
import { fakeBackend, type Reply } from '@/scripts/jest/backend';
import { SupportScreen } from './support-screen';

jest.mock(
  'react-native-safe-area-context',
  () => require('react-native-safe-area-context/jest/mock').default,
);

test('sends a failed question again as part of the next one', async () => {
  let answer: Reply = { status: 503, body: { message: 'The assistant rests.' } };
  const backend = fakeBackend({
    'GET /support/contacts': () => ({ body: { contacts: [] } }),
    'POST /support/chat': () => answer,
  });
  const view = await render(
    <QueryClientProvider client={queryClient}>
      <SupportScreen />
    </QueryClientProvider>,
  );
  const ask = async (question: string) => {
    await fireEvent.changeText(screen.getByLabelText('Type your question…'), question);
    await fireEvent.press(screen.getByLabelText('Send'));
  };
  await ask('Where are my coins?');
  expect(screen.getByText('The assistant rests.')).toBeVisible();

  answer = { body: { reply: 'In your wallet.' } };
  await ask(' Hello? ');
  expect(screen.getByText('In your wallet.')).toBeVisible();
  expect(screen.queryByText('The assistant rests.')).toBeNull();
  expect(backend.callsOf('POST /support/chat')[1]?.body).toEqual({
    messages: [
      { role: 'user', content: 'Where are my coins?' },
      { role: 'user', content: 'Hello?' },
    ],
  });
  await view.unmount();
  await act(async () => queryClient.clear());
});
