import { QueryClientProvider } from '@tanstack/react-query';
import { act, render, screen } from '@testing-library/react-native';
import { useDialogStore } from '@/lib/alert';
import '@/lib/i18n/i18n';
import { queryClient } from '@/lib/query-client';
import { fakeBackend } from '@/scripts/jest/backend';
import { useAuthStore } from '@/store/auth.store';
import { backLayerRegistry } from '@/ui/back-layers';
import { BlindDateSpaceScreen } from './blind-date-space-screen';

jest.mock('expo-router', () => ({
  router: { dismissTo: jest.fn() },
  usePathname: () => '/blind-date-space',
}));
jest.mock('@/ui/use-active', () => ({ useScreenFocus: () => true, useActive: () => false }));
jest.mock('./use-blind-date-voice', () => ({ useBlindDateVoice: () => ({}) }));
jest.mock('./space/use-open-date', () => ({ useOpenDate: (id: string) => id }));
jest.mock(
  'react-native-safe-area-context',
  () => jest.requireActual('react-native-safe-area-context/jest/mock').default,
);

// The client's clean-up timers would keep Jest running.
afterAll(() => queryClient.clear());

test('the back gesture asks before it ends a date', async () => {
  useAuthStore.setState({ userId: 'asha' });
  const { callsOf } = fakeBackend({
    'POST /blind-date/d1/token': () => ({ body: {} }),
    'POST /blind-date/d1/skip': () => ({ body: {} }),
  });
  await render(<BlindDateSpaceScreen id="d1" />, {
    wrapper: ({ children }) => <QueryClientProvider client={queryClient}>{children}</QueryClientProvider>,
  });
  await act(async () => backLayerRegistry.handleBack());
  expect(callsOf('POST /blind-date/d1/skip')).toHaveLength(0);
  await act(async () => useDialogStore.getState().currentDialog?.buttons.at(-1)?.onPress?.());
  expect(callsOf('POST /blind-date/d1/skip')).toHaveLength(1);
  await screen.unmount();
});
