// A browser tells the callbacks of a frame when that frame was due. After a long task this can be before the start of
// an animation, and a spring that goes back in time flies off the screen.
import 'react-native-worklets';

const clock = globalThis as unknown as { _getAnimationTimestamp: () => number };
const nextFrame = window.requestAnimationFrame.bind(window);
let latestStart = 0;

// Animations take their start time from this function.
clock._getAnimationTimestamp = () => {
  latestStart = performance.now();
  return latestStart;
};

window.requestAnimationFrame = (callback) => nextFrame((due) => callback(Math.max(due, latestStart)));
