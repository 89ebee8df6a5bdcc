// Stands for what libraries ask for and a phone never shows or has already: whatever is called does nothing.
module.exports = new Proxy(() => null, {
  get: (_, name) => (name === '__esModule' ? undefined : () => null),
});
