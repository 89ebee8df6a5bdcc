const { testEnvironment } = require('jest-expo/android/jest-preset');
const ReactNativeEnvironment = require(testEnvironment);

// Jest gives a worker half a second to end, but freeing its memory can take longer. So it exits once nothing
// is left to do.
if (process.env.JEST_WORKER_ID && process.send) process.once('beforeExit', () => process.exit());

/**
 * The environment of a test file. It stops all timers at the end of the file, like a page that is closed.
 * Otherwise the timers of open requests and caches would keep the file's memory, and then the worker, alive.
 */
module.exports = class Phone extends ReactNativeEnvironment {
  timers = new Set();

  async setup() {
    await super.setup();
    for (const name of ['setTimeout', 'setInterval']) {
      this.global[name] = new Proxy(this.global[name], {
        apply: (start, self, args) => {
          const timer = Reflect.apply(start, self, args);
          this.timers.add(timer);
          return timer;
        },
      });
    }
  }

  handleTestEvent({ name, error }) {
    const { unanswered } = this.global;
    if (name === 'test_start') unanswered?.clear();
    if (name === 'test_fn_failure' && unanswered?.size && error?.stack)
      error.stack = `Calls without a response: ${[...unanswered].join(', ')}\n\n${error.stack}`;
  }

  async teardown() {
    for (const timer of this.timers) clearTimeout(timer);
    this.timers.clear();
    await super.teardown();
  }
};
