// Leaves the active room, and lets its voice connection end before the next one starts.

export interface TeardownOptions {
  /** The user is moving to another room. */
  isSwitching?: boolean;
}

type Teardown = (options?: TeardownOptions) => Promise<void>;

let leaveActiveRoom: Teardown = async () => {};

/** Called by the room session, which knows how to leave. */
export const provideTeardown = (teardown: Teardown): void => {
  leaveActiveRoom = teardown;
};

/** Leaves the active room. Never fails. */
export const teardownRoom: Teardown = (options) => leaveActiveRoom(options);

export const VOICE_TEARDOWN_MAX_WAIT_MS = 1500;

let activeDisconnect: (() => unknown) | null = null;
let voiceTeardowns: Promise<unknown> = Promise.resolve();

/** Called by the open voice connection, and with null when it ends. */
export const registerActiveVoiceDisconnect = (disconnect: (() => unknown) | null): void => {
  activeDisconnect = disconnect;
};

export async function disconnectActiveVoice(): Promise<void> {
  try {
    await activeDisconnect?.();
  } catch {
    // The connection counts as closed either way.
  }
}

/** Call it whenever a voice connection is closed, so that the next one can wait for it. */
export function recordVoiceTeardown(teardown: Promise<unknown>): void {
  const settled = Promise.resolve(teardown).catch(() => {});
  voiceTeardowns = voiceTeardowns.then(() => settled);
}

/** Waits until the voice connections of earlier rooms have ended, but at most `maxWaitMs`. */
export const waitForVoiceTeardown = (maxWaitMs = VOICE_TEARDOWN_MAX_WAIT_MS): Promise<void> =>
  atMost(maxWaitMs, voiceTeardowns);

/** Time limit for each step of leaving, so that a bad network doesn't keep the user in the room. */
const LEAVING_STEP_MS = 1500;

/** Runs one step of leaving a room. If it fails or hangs, leaving goes on. */
export const leavingStep = (step: () => unknown): Promise<void> =>
  atMost(LEAVING_STEP_MS, (async () => step())());

/** Waits for `work`, whether it succeeds or not, but at most `ms`. */
function atMost(ms: number, work: Promise<unknown>): Promise<void> {
  return new Promise((resolve) => {
    const timer = setTimeout(resolve, ms);
    const done = () => {
      clearTimeout(timer);
      resolve();
    };
    work.then(done, done);
  });
}
