import { QueryClientProvider } from '@tanstack/react-query';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { useDialogStore } from '@/lib/alert';
import { queryClient } from '@/lib/query-client';
import { fakeBackend } from '@/scripts/jest/backend';
import { AppUpdateSection, policyWith } from './app-update-section';

const PATH = '/system-config/app-version';
const current = { latestBuild: 230, minSupportedBuild: 220, message: 'Faster rooms' };
const typed = (latest: string, min: string, message = '') => ({ latest, min, message });

test.each([
  [typed('', ''), [230, 220, 'Faster rooms']],
  [typed('0', '0'), [230, 0, 'Faster rooms']],
  [typed('240abc', 'none', ' New '), [240, 0, 'New']],
])('%j over the current policy', (fields, [latestBuild, minSupportedBuild, message]) => {
  expect(policyWith(current, fields)).toMatchObject({ latestBuild, minSupportedBuild, message });
});

test('a policy that cannot be read is not overwritten', async () => {
  const backend = fakeBackend({ [`GET ${PATH}`]: () => ({ status: 403, body: { message: 'Not now' } }) });
  await render(
    <QueryClientProvider client={queryClient}>
      <AppUpdateSection />
    </QueryClientProvider>,
  );
  await waitFor(() => expect(screen.getByText('Could not load: Not now')).toBeVisible());
  await fireEvent.changeText(screen.getByLabelText('Message shown to users'), 'Hello');
  await act(async () => void fireEvent.press(screen.getByText('Save update policy')));
  expect(useDialogStore.getState().currentDialog).toMatchObject({ title: 'Error', message: 'Not now' });
  expect(backend.callsOf(`POST ${PATH}`)).toEqual([]);
});
