// react-native-svg gives each drawn element 25 functions for touches, although most elements are never touched.
// This gives them to an element when one of them is first used.
const { default: giveTouches } = require('react-native-svg/src/lib/SvgTouchableMixin');

const all = {};
giveTouches(all);
// React reads the lifecycle methods of every element, so only the other functions are delayed.
const names = Object.keys(all).filter((name) => /^(_|touchable)/.test(name));

function prepare(prototype) {
  for (const name of names)
    Object.defineProperty(prototype, name, {
      get() {
        giveTouches(this);
        return this[name];
      },
      set(value) {
        Object.defineProperty(this, name, { value, writable: true });
      },
    });
}

module.exports = (element) => {
  const prototype = Object.getPrototypeOf(element);
  if (!Object.hasOwn(prototype, 'touchableHandlePress')) prepare(prototype);
};
