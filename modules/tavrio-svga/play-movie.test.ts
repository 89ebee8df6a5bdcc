import type { Playback } from '../browser-media/player-canvas';
import type { Movie } from './movie';
import { playMovie } from './play-movie';

const mockFrame = { alpha: 1, width: 1, height: 1, transform: [1, 0, 0, 1, 0, 0], clipPath: '', shapes: [] };
const mockMovie = {
  ...{ width: 10, height: 10, fps: 10, frameCount: 3, images: new Map() },
  sprites: [{ imageKey: 'star', frames: [mockFrame, mockFrame, mockFrame] }],
} as unknown as Movie;
jest.mock('./movie', () => ({
  readMovie: async () => ({ ...mockMovie, images: new Map([['star', new Uint8Array()]]) }),
}));
const mockOpened: string[] = [];
jest.mock('../tavrio-torv/open-media', () => ({
  openMedia: async (src: string) => void mockOpened.push(src),
}));

/** Width and height of the movies' pictures. */
let side = 300;
Object.assign(globalThis, { createImageBitmap: async () => ({ width: side, height: side }) });

function canvasWith(drawSprite: () => void): HTMLCanvasElement {
  const context = new Proxy(
    { transform: drawSprite },
    { get: (own, name) => Reflect.get(own, name) ?? jest.fn() },
  );
  const canvas = { clientWidth: 10, clientHeight: 10, style: {}, getContext: () => context };
  return canvas as unknown as HTMLCanvasElement;
}

/** Plays on a canvas that refreshes ten times a second. Resolves to the events in their order. */
async function play(drawSprite: () => void, src = 'star.svga') {
  let now = 0;
  Object.assign(globalThis, {
    devicePixelRatio: 1,
    requestAnimationFrame: (draw: (now: number) => void) => {
      now += 100;
      return setImmediate(draw, now);
    },
  });
  const heard: unknown[] = [];
  await new Promise<void>((resolve) => {
    const end = (what: unknown) => {
      heard.push(what);
      resolve();
    };
    playMovie(canvasWith(drawSprite), {
      ...{ src, loop: false, autoPlay: true, clearsAfterStop: true },
      onStart: () => heard.push('start'),
      onComplete: () => end('end'),
      onError: end,
    });
  });
  return heard;
}

test('draws a movie frame by frame, then reports its end', async () => {
  const draw = jest.fn();
  expect(await play(draw)).toEqual(['start', 'end']);
  expect(draw).toHaveBeenCalledTimes(3);
});

test('reports a frame that cannot be drawn, so that the next effect can follow', async () => {
  const fault = new RangeError('a negative radius');
  const draw = jest.fn().mockImplementationOnce(() => {});
  draw.mockImplementation(() => {
    throw fault;
  });
  expect(await play(draw)).toEqual(['start', fault]);
});

test('keeps the pictures of small movies, but not those of a gift that fills the screen', async () => {
  mockOpened.length = 0;
  for (const src of ['frame', 'gift', 'frame', 'gift']) {
    side = src === 'gift' ? 3000 : 300;
    await play(jest.fn(), src);
  }
  expect(mockOpened).toEqual(['frame', 'gift', 'gift']);
});

test('pauses a looping movie while it is out of sight', async () => {
  const requested = new Set<number>();
  Object.assign(globalThis, {
    requestAnimationFrame: () => requested.add(1) && 1,
    cancelAnimationFrame: (id: number) => requested.delete(id),
  });
  const playback = await new Promise<Playback>((resolve) => {
    const started = playMovie(canvasWith(jest.fn()), {
      ...{ src: 'star.svga', loop: true, autoPlay: true, clearsAfterStop: false },
      onStart: () => setImmediate(resolve, started),
      onComplete: jest.fn(),
      onError: jest.fn(),
    });
  });
  const changes = [true, false, true].map((isSeen) => {
    playback.setSeen?.(isSeen);
    return requested.size;
  });
  playback.stop();
  expect([...changes, requested.size]).toEqual([1, 0, 1, 0]);
});
