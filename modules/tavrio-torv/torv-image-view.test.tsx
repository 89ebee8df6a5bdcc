import { render, screen } from '@testing-library/react-native';
import { TorvImageView } from './torv-image-view';

jest.mock('expo-image', () => {
  const { Text } = jest.requireActual('react-native');
  return {
    Image: ({ source, contentFit }: Record<string, string>) => <Text>{`${source} ${contentFit}`}</Text>,
  };
});

test('a phone without the native view shows the plain picture', async () => {
  const { rerender } = await render(<TorvImageView src="file:///a" fallbackUri="https://cdn/a.webp" />);
  screen.getByText('https://cdn/a.webp contain');
  await rerender(<TorvImageView src="file:///a" resizeMode="stretch" />);
  screen.getByText('file:///a fill');
  await rerender(<TorvImageView />);
  expect(screen.queryByText(/./)).toBeNull();
});
