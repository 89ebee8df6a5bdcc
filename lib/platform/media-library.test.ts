import { musicFiles } from './media-library';

const mockFiles = new Map([['file:///Music/own.m4a', 'song with place']]);
let mockIsFull = false;
jest.mock('expo-file-system', () => {
  class File {
    uri: string;
    constructor(...parts: (string | { uri: string })[]) {
      this.uri = parts.map((part) => (typeof part === 'string' ? part : part.uri)).join('/');
    }
    async copy({ uri }: File) {
      if (mockIsFull) throw new Error('No space left');
      mockFiles.set(uri, mockFiles.get(this.uri)!);
    }
    base64 = async () => mockFiles.get(this.uri);
    delete = () => mockFiles.delete(this.uri);
  }
  return { File, Directory: File, Paths: { document: 'file:///app', cache: 'file:///cache' } };
});
jest.mock('./without-metadata', () => ({
  hasMetadata: async (uri: string) => mockFiles.get(uri)!.includes('place'),
  async withoutMetadata(uri: string) {
    mockFiles.set(uri, 'song');
    return uri;
  },
}));
jest.mock('expo-media-library/legacy', () => ({
  getAssetsAsync: async () => ({ assets: [{ uri: 'file:///Music/#1 100% who?.mp3' }], hasNextPage: false }),
}));

test('returns a valid address for a song with special characters in its name', async () => {
  const [song] = (await musicFiles.page(null, 1)).songs;
  expect(decodeURIComponent(new URL(song?.uri ?? '').pathname)).toBe('/Music/#1 100% who?.mp3');
});

test("reads a song of the user's without its metadata, and leaves the file as it is", async () => {
  expect(await musicFiles.readBase64('file:///Music/own.m4a')).toBe('song');
  expect([...mockFiles]).toEqual([['file:///Music/own.m4a', 'song with place']]);
});

test('needs no space for a copy if a song has no metadata', async () => {
  mockFiles.set('file:///Music/plain.mp3', 'plain song');
  mockIsFull = true;
  expect(await musicFiles.readBase64('file:///Music/plain.mp3')).toBe('plain song');
});
