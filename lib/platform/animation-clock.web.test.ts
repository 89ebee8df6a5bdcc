import 'react-native-worklets';

test('never passes an animation a frame time before its start', () => {
  const frames: FrameRequestCallback[] = [];
  Object.assign(globalThis, { window: globalThis });
  window.requestAnimationFrame = (callback) => frames.push(callback);
  require('./animation-clock.web');

  const due = performance.now() - 300;
  const start = (globalThis as unknown as { _getAnimationTimestamp: () => number })._getAnimationTimestamp();
  let seen = 0;
  window.requestAnimationFrame((time) => {
    seen = time;
  });
  frames[0]?.(due);
  expect(seen).toBeGreaterThanOrEqual(start);
});
