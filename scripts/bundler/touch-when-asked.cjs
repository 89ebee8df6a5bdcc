// Whatever is drawn might be pressed, and the library gives each element 25 functions of its own for that. Here an element has
// them from the moment when somebody first asks for one: most are only looked at.
const { default: giveTouches } = require('react-native-svg/src/lib/SvgTouchableMixin');

const all = {};
giveTouches(all);
// React asks every element for what it does when it comes and goes.
const names = Object.keys(all).filter((name) => /^(_|touchable)/.test(name));

function prepare(kind) {
  for (const name of names)
    Object.defineProperty(kind, name, {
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
  const kind = Object.getPrototypeOf(element);
  if (!Object.hasOwn(kind, 'touchableHandlePress')) prepare(kind);
};
