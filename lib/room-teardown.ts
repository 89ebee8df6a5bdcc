// The way out of the active room for everybody, and the order between the end of one voice connection and the next.

export interface TeardownOptions {
  /** Another room follows at once. */
  isSwitching?: boolean;
}

type Teardown = (options?: TeardownOptions) => Promise<void>;

let leaveActiveRoom: Teardown = async () => {};

/** For the room session, which knows how. */
export const provideTeardown = (teardown: Teardown): void => {
  leaveActiveRoom = teardown;
};

/** Leaves the active room. Never fails. */
export const teardownRoom: Teardown = (options) => leaveActiveRoom(options);

export const VOICE_TEARDOWN_MAX_WAIT_MS = 1500;

let activeDisconnect: (() => unknown) | null = null;
let voiceTeardowns: Promise<unknown> = Promise.resolve();

/** For the live voice connection; null when it ends. */
export const registerActiveVoiceDisconnect = (disconnect: (() => unknown) | null): void => {
  activeDisconnect = disconnect;
};

export async function disconnectActiveVoice(): Promise<void> {
  try {
    await activeDisconnect?.();
  } catch {
    // The connection is given up either way.
  }
}

/** Every end of a voice connection goes here, wherever it starts. */
export function recordVoiceTeardown(teardown: Promise<unknown>): void {
  const settled = Promise.resolve(teardown).catch(() => {});
  voiceTeardowns = voiceTeardowns.then(() => settled);
}

/** Until the voice connections of earlier rooms have ended, though no longer than `maxWaitMs`. */
export const waitForVoiceTeardown = (maxWaitMs = VOICE_TEARDOWN_MAX_WAIT_MS): Promise<void> =>
  atMost(maxWaitMs, voiceTeardowns);

/** However the network is, leaving waits no longer than this for any of its steps. */
const LEAVING_STEP_MS = 1500;

/** One step of the way out of a room. Whether it fails or hangs, leaving goes on. */
export const leavingStep = (step: () => unknown): Promise<void> =>
  atMost(LEAVING_STEP_MS, (async () => step())());

/** Waits for `work`, whether it succeeds or not, though no longer than `ms`. */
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
