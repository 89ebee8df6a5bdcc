import { toSmallVideo } from './videos';

beforeEach(() => jest.clearAllMocks());

const mockConverter = {
  compress: jest.fn(async (_uri: string, _options: object, _onProgress: (share: number) => void) => 'small'),
  cancelCompression: jest.fn(),
};
jest.mock('react-native-nitro-modules', () => ({
  NitroModules: { createHybridObject: () => mockConverter },
}));
const mockSizes: Record<string, number> = { small: 20_000_000, larger: 130_000_000, soundOnly: 500_000 };
const mockDelete = jest.fn();
jest.mock('expo-file-system', () => ({
  File: class {
    readonly uri: string;
    constructor(uri: string) {
      this.uri = uri;
    }
    get size() {
      return mockSizes[this.uri];
    }
    delete() {
      mockDelete(this.uri);
    }
  },
}));
jest.mock('expo-video-thumbnails', () => ({
  async getThumbnailAsync(uri: string) {
    if (uri === 'soundOnly') throw new Error('Could not generate thumbnail');
    return { uri: 'frame', width: 1280, height: 720 };
  },
}));

jest.mock('./app-state', () => {
  let listener = (_state: string) => {};
  return {
    enter: (state: string) => listener(state),
    onAppStateChange(added: typeof listener) {
      listener = added;
      return () => {};
    },
  };
});
const { enter } = jest.requireMock('./app-state');

/** A minute, as a phone's camera records it. */
const filmed = { uri: 'filmed', durationMs: 60_000, fileSize: 120_000_000, mimeType: 'video/quicktime' };

test('converts what a camera has recorded, and nothing that is small already', async () => {
  expect(await toSmallVideo(filmed)).toEqual({
    uri: 'small',
    durationMs: 60_000,
    fileSize: 20_000_000,
    mimeType: 'video/mp4',
  });
  const received = { ...filmed, fileSize: 20_000_000 };
  expect(await toSmallVideo(received)).toBe(received);
  expect(mockConverter.compress).toHaveBeenCalledTimes(1);
});

test.each([
  ['fails', Promise.reject(new Error('No decoder'))],
  ['returns no pictures', Promise.resolve('soundOnly')],
  ['returns a larger file', Promise.resolve('larger')],
])('keeps the original if the converter %s', async (_, result) => {
  mockConverter.compress.mockReturnValueOnce(result);
  expect(await toSmallVideo(filmed)).toBe(filmed);
  expect(mockDelete).not.toHaveBeenCalledWith(filmed.uri);
});

test('ends at once if the user cancels, even if the converter never answers', async () => {
  mockConverter.compress.mockReturnValueOnce(new Promise(() => {}));
  expect(await toSmallVideo(filmed, (cancel) => cancel())).toBeNull();
  expect(mockConverter.cancelCompression).toHaveBeenCalled();
});

test('stops in the background, and begins anew when the user returns', async () => {
  mockConverter.compress.mockReturnValueOnce(new Promise(() => {}));
  const converted = toSmallVideo(filmed);
  enter('background');
  expect(mockConverter.cancelCompression).toHaveBeenCalled();
  enter('active');
  expect(await converted).toMatchObject({ uri: 'small' });
});
