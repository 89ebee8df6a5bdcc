// Replaces library code that the phone does not need: every function in it does nothing.
module.exports = new Proxy(() => null, {
  get: (_, name) => (name === '__esModule' ? undefined : () => null),
});
