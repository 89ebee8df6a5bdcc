const { testEnvironment } = require('jest-expo/android/jest-preset');
const ReactNativeEnvironment = require(testEnvironment);

// A worker has half a second to end, and tidying up its memory may take longer: once nothing is left to do, it just goes.
if (process.env.JEST_WORKER_ID && process.send) process.once('beforeExit', () => process.exit());

/**
 * What a test file runs in. Like a page that is closed, it ends its timers with the file. What the application leaves
 * waiting (a call nobody answers, a cache's time to forget) would keep the file's memory, and then the worker, alive.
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

  async teardown() {
    for (const timer of this.timers) clearTimeout(timer);
    this.timers.clear();
    await super.teardown();
  }
};
