import { reloadAppAsync } from 'expo';
import { provideTeardown } from '../room-teardown';
import { restartApp } from './exit-app';

jest.mock('expo', () => ({ reloadAppAsync: jest.fn() }));

test('leaves the room before a restart, which would not end its voice connection', async () => {
  const leave = jest.fn(async () => expect(reloadAppAsync).not.toHaveBeenCalled());
  provideTeardown(leave);
  await restartApp();
  expect(leave).toHaveBeenCalledTimes(1);
  expect(reloadAppAsync).toHaveBeenCalledTimes(1);
});
