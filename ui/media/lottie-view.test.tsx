import { render } from '@testing-library/react-native';
import Player from 'lottie-react-native';
import { LottieView } from './lottie-view';

jest.mock('lottie-react-native', () => ({ __esModule: true, default: jest.fn(() => null) }));

// The player opens local files by their path, and requests everything else from the network.
test.each([
  ['file:///data/effects/a%20b.json', '/data/effects/a b.json'],
  ['https://cdn.example/a.json', 'https://cdn.example/a.json'],
])('passes %s to the player as %s', async (source, uri) => {
  await render(<LottieView source={source} />);
  expect(jest.mocked(Player as unknown as () => null).mock.lastCall).toMatchObject([{ source: { uri } }]);
});
