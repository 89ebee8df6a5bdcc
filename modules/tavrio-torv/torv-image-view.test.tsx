import { render, screen } from '@testing-library/react-native';
import { TorvImageView } from './torv-image-view';

jest.mock('expo-image', () => {
  const { Text } = jest.requireActual('react-native');
  return {
    Image: ({ source, contentFit }: Record<string, string>) => <Text>{`${source} ${contentFit}`}</Text>,
  };
});

jest.mock('./open-sealed', () => ({
  openSealed: async (uri: string) => {
    if (uri === 'file:///shut') throw new Error('Another key');
    return `data:${uri}`;
  },
}));

test('decrypts the picture without the native view, or shows the plain one', async () => {
  const { rerender } = await render(<TorvImageView src="file:///a" fallbackUri="https://cdn/a.webp" />);
  await screen.findByText('data:file:///a contain');
  await rerender(<TorvImageView src="file:///shut" fallbackUri="https://cdn/a.webp" />);
  await screen.findByText('https://cdn/a.webp contain');
  await rerender(<TorvImageView src="file:///shut" resizeMode="stretch" />);
  await screen.findByText('file:///shut fill');
  await rerender(<TorvImageView />);
  expect(screen.queryByText(/./)).toBeNull();
});
