// A browser dates a frame by when it was due. After a long task that lies before the start of animations
// that began meanwhile, and a spring that steps back in time flies off the screen.
import 'react-native-worklets';

const clock = globalThis as unknown as { _getAnimationTimestamp: () => number };
const nextFrame = window.requestAnimationFrame.bind(window);
let latestStart = 0;

clock._getAnimationTimestamp = () => {
  latestStart = performance.now();
  return latestStart;
};

window.requestAnimationFrame = (callback) => nextFrame((due) => callback(Math.max(due, latestStart)));
