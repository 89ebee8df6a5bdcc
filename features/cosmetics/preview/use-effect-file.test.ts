import { act, renderHook } from '@testing-library/react-native';
import { ensureEffect } from '@/lib/assets';
import { later } from '@/scripts/jest/backend';
import type { AssetRecord } from '@/shared/wire/asset';
import { useEffectFile } from './use-effect-file';

jest.mock('@/lib/assets', () => ({ ensureEffect: jest.fn(), getCachedEffectUri: () => null }));

const asset = (id: string, format: AssetRecord['format']) =>
  ({ id, format, url: `https://cdn/${id}` }) as AssetRecord;
const downloads = jest.mocked(ensureEffect);

test('a picture needs no download', async () => {
  const { result } = await renderHook(() => useEffectFile(asset('ring', 'webp')));
  expect(result.current.state).toBe('ready');
  expect(downloads).not.toHaveBeenCalled();
});

test('retries a failed download, and ignores late responses for another ride', async () => {
  const answers = [later<string | null>(), later<string | null>(), later<string | null>()];
  for (const { promise } of answers) downloads.mockReturnValueOnce(promise);
  const answer = (i: number, uri: string | null) => act(async () => answers[i]!.give(uri));

  const { result, rerender } = await renderHook(({ id }: { id: string }) => useEffectFile(asset(id, 'vap')), {
    initialProps: { id: 'lion' },
  });
  await answer(0, null);
  expect(result.current.state).toBe('failed');
  await act(async () => result.current.retry());
  expect(result.current.state).toBe('loading');

  await rerender({ id: 'tiger' });
  await answer(1, 'file://lion');
  expect(result.current.state).toBe('loading');
  await answer(2, 'file://tiger');
  expect(result.current).toMatchObject({ state: 'ready', uri: 'file://tiger' });
});
