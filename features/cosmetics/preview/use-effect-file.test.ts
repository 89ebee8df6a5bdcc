import { act, renderHook } from '@testing-library/react-native';
import { ensureEffect } from '@/lib/assets';
import { later } from '@/scripts/jest/backend';
import type { AssetRecord } from '@/shared/wire/asset';
import { useEffectFile } from './use-effect-file';

jest.mock('@/lib/assets', () => ({ ensureEffect: jest.fn(), getCachedEffectUri: () => null }));

const asset = (id: string, format: AssetRecord['format']) =>
  ({ id, format, url: `https://cdn/${id}` }) as AssetRecord;
const download = jest.mocked(ensureEffect);

test('is ready at once for a picture, without a download', async () => {
  const { result } = await renderHook(() => useEffectFile(asset('ring', 'webp')));
  expect(result.current.state).toBe('ready');
  expect(download).not.toHaveBeenCalled();
});

test('retries a failed download, and ignores a download that ends after the asset has changed', async () => {
  const files = [later<string | null>(), later<string | null>(), later<string | null>()];
  for (const { promise } of files) download.mockReturnValueOnce(promise);
  const finishDownload = (i: number, uri: string | null) => act(async () => files[i]!.give(uri));

  const { result, rerender } = await renderHook(({ id }: { id: string }) => useEffectFile(asset(id, 'vap')), {
    initialProps: { id: 'lion' },
  });
  await finishDownload(0, null);
  expect(result.current.state).toBe('failed');
  await act(async () => result.current.retry());
  expect(result.current.state).toBe('loading');

  await rerender({ id: 'tiger' });
  await finishDownload(1, 'file://lion');
  expect(result.current.state).toBe('loading');
  await finishDownload(2, 'file://tiger');
  expect(result.current).toMatchObject({ state: 'ready', uri: 'file://tiger' });
});
