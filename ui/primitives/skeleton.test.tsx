import { render, screen } from '@testing-library/react-native';
import { getPerfCounters } from '@/lib/perf-counters';
import { Skeleton } from './skeleton';

let mockIsActive = true;
jest.mock('../use-active', () => ({ useActive: () => mockIsActive }));

test('counts a placeholder as an animation only while it pulses', async () => {
  const running = () => getPerfCounters().activeAnimations;
  await render(<Skeleton />);
  expect(running()).toBe(1);

  mockIsActive = false;
  await screen.rerender(<Skeleton />);
  expect(running()).toBe(0);

  mockIsActive = true;
  await screen.rerender(<Skeleton />);
  expect(running()).toBe(1);
  await screen.unmount();
  expect(running()).toBe(0);
});
