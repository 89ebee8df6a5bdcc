// Keeps the room's sound on the right output. Phones tend to move calls to the earpiece.
import { nativeVoiceLog, nativeVoiceWarn } from '@/lib/native-logger';
import { androidApiLevel, runtimePermissions } from '@/lib/platform/runtime-permissions';
import {
  getRouteInfo,
  hasBluetoothOutput,
  hasWiredOutput,
  releaseToSystemRouting,
  routeToBluetoothOutput,
  routeToSpeakerOutput,
  routeToWiredOutput,
} from '@/modules/tavrio-voice-service';
import { useRoomStore } from '@/store/room.store';
import { audioSession } from './media/audio-session';
import type { AudioSession } from './media/types';
import { sleep } from './policies/retry';
import {
  BLUETOOTH_PERMISSION_LEVEL,
  hasDrifted,
  type RouteDecision,
  type RouteInput,
  resolveTargetAudioRouteDetailed,
} from './routing/decide-route';

export { resolveTargetAudioRouteDetailed };

const TAG = '[AudioRouteManager]';
/**
 * Counts the first try too, so a device that never answers costs two gaps, 600 ms in all.
 */
const WIRED_ATTEMPTS = 3;
const WIRED_GAP_MS = 300;
const MINUTE_MS = 60_000;
/**
 * Limits only the periodic selections. A new target, a special moment or drift isn't counted. The
 * loudspeaker's turn comes every ten seconds, which just fits within six a minute.
 */
const MAX_REASSERTS_A_MINUTE = 6;
/**
 * Stops only the periodic selections. A new target or drift is still tried, and a success sets the
 * count back to zero.
 */
const MAX_FAILURES = 3;
/**
 * The watchdog of a connected room checks the output every five seconds. Even if the output seems right, every other
 * check selects the loudspeaker again, and every third check a Bluetooth device.
 */
const SPEAKER_REASSERT_TICKS = 2;
/**
 * At one check every five seconds, this makes 15 seconds.
 */
const BLUETOOTH_REASSERT_TICKS = 3;
/** Events after which the phone may have moved the sound to the earpiece without a notice. */
const SPEAKER_MOMENTS = [
  'room-connect',
  'livekit-reconnected',
  'app-resume',
  'speaker-unmute',
  'watchdog-start',
];

const messageOf = (error: unknown) => (error as Error)?.message ?? error;

/**
 * Each trigger goes through `reconcileRoute`: `decide` reads the phone, the store and the user's
 * pick, then `apply` selects the output or leaves it alone. What was applied last, the tick
 * counters and the failure count carry over between calls and settle whether an unchanged target
 * is selected again.
 */
export class AudioRouteManagerService {
  /**
   * Null means that nothing counts as applied, so the next target is treated as new.
   */
  private lastAppliedTarget: string | null = null;
  private lastDecision: RouteDecision | null = null;
  private userSelectedOutput: string | null = null;
  /**
   * Serves the log only. A call that overlaps with another isn't held back.
   */
  private isReconciling = false;
  private forcedCorrectionCount = 0;
  private consecutiveFailures = 0;
  /**
   * Counts watchdog checks since the loudspeaker became the target, not selections.
   */
  private speakerWatchdogTicks = 0;
  private bluetoothWatchdogTicks = 0;
  /**
   * Times in milliseconds of the periodic selections that succeeded.
   */
  private periodicReassertTimestamps: number[] = [];

  constructor(private readonly session: AudioSession) {}

  getUserSelectedOutput = () => this.userSelectedOutput;
  getLastDecision = () => this.lastDecision;
  getLastAppliedTarget = () => this.lastAppliedTarget;
  getForcedCorrectionCount = () => this.forcedCorrectionCount;
  getConsecutiveFailures = () => this.consecutiveFailures;
  getSpeakerWatchdogTicks = () => this.speakerWatchdogTicks;
  getBluetoothWatchdogTicks = () => this.bluetoothWatchdogTicks;

  /** Resets the state for the next call. The output picked by the user is kept. */
  reset(): void {
    this.lastAppliedTarget = null;
    this.lastDecision = null;
    this.periodicReassertTimestamps = [];
    this.forcedCorrectionCount = 0;
    this.consecutiveFailures = 0;
    this.forgetTicks();
  }

  setUserSelectedOutput(output: string): void {
    // Set before the reconciliation starts, so that run already sees the pick. It may also drop it
    // at once, if the device isn't there or a Bluetooth device is connected.
    this.userSelectedOutput = output;
    void this.reconcileRoute('user_picker_selection');
  }

  /** Only checks the permission. Never opens the phone's dialog. */
  async checkBluetoothPermission(): Promise<boolean> {
    // Below this level, or where the permission doesn't exist, there is nothing to ask for, so
    // Bluetooth counts as permitted.
    if (androidApiLevel() < BLUETOOTH_PERMISSION_LEVEL || !runtimePermissions.exists('bluetooth'))
      return true;
    try {
      return await runtimePermissions.check('bluetooth');
    } catch {
      // A check that fails counts as a refusal.
      return false;
    }
  }

  canApplyPeriodicReassert(now: number): boolean {
    // Forgets times that are a minute old or older. With `now` at 70,000, a selection at 10,000 is
    // dropped and one at 20,000 still counts.
    this.periodicReassertTimestamps = this.periodicReassertTimestamps.filter(
      (time) => time > now - MINUTE_MS,
    );
    return this.periodicReassertTimestamps.length < MAX_REASSERTS_A_MINUTE;
  }

  recordPeriodicReassert(now: number): void {
    this.periodicReassertTimestamps.push(now);
  }

  /** Decides which output the room's sound uses, and selects it if needed. Never fails. */
  async reconcileRoute(reason: string, overrides: Partial<RouteInput> = {}): Promise<RouteDecision> {
    if (this.isReconciling) nativeVoiceLog(`${TAG} Reconcile already in progress (${reason}), continuing`);
    this.isReconciling = true;
    try {
      const { decision, outputs } = await this.decide(reason, overrides);
      // Taken after the phone has been read, so the limit per minute uses the time of the
      // selection rather than of the trigger.
      const now = Date.now();
      this.lastDecision = decision;
      const { targetOutput: target, shouldSelectOutput, micFollowsHeadset } = decision;
      nativeVoiceLog(
        `${TAG} Route decision (${reason}): target=${target ?? 'default'} | shouldSelect=${shouldSelectOutput} | micFollowsHeadset=${micFollowsHeadset} | reason: ${decision.reason}`,
      );
      if (!shouldSelectOutput || !target) {
        // Once the sound returns, for example after unmuting, even the same output then counts as
        // changed and is selected again.
        this.lastAppliedTarget = null;
        this.forgetTicks();
      } else await this.apply(target, outputs, reason, decision.reason, now);
      return decision;
    } finally {
      this.isReconciling = false;
    }
  }

  private async decide(reason: string, overrides: Partial<RouteInput>) {
    let outputs: readonly string[] = [];
    try {
      outputs = await this.session.getOutputs();
    } catch (error) {
      // The list stays empty and the decision goes on with what the voice service reports about
      // Bluetooth and wired devices.
      nativeVoiceWarn(`${TAG} Reading the outputs failed (${reason}): ${messageOf(error)}`);
    }
    const hasNativeBluetoothOutput = hasBluetoothOutput();
    // True only for a wired device that the voice library doesn't list. Such a device needs its
    // own way of being selected.
    const hasExternalWiredOutput = !outputs.includes('headset') && hasWiredOutput();
    // Must come before the decision, which reads the pick that this call may clear.
    this.reviewPick(outputs, hasNativeBluetoothOutput, hasExternalWiredOutput);
    const hasBluetoothPermission = await this.checkBluetoothPermission();
    const { isSpeakerMuted, room } = useRoomStore.getState();
    // The overrides are spread last, so a caller can replace any of these inputs, even the user's
    // pick.
    const decision = resolveTargetAudioRouteDetailed({
      availableOutputs: outputs,
      speakerOn: !isSpeakerMuted,
      inCall: Boolean(room?._id),
      interruption: false,
      platform: 'android',
      androidApiLevel: androidApiLevel(),
      hasBluetoothPermission,
      hasExternalWiredOutput,
      hasNativeBluetoothOutput,
      userSelectedOutput: this.userSelectedOutput,
      ...overrides,
    });
    return { decision, outputs };
  }

  /** Forgets the user's pick when its device is gone, or when a Bluetooth device connects. */
  private reviewPick(outputs: readonly string[], hasBluetooth: boolean, hasExternalWired: boolean): void {
    const pick = this.userSelectedOutput;
    if (!pick) return;
    // With "speaker" picked and "bluetooth" in the list, the pick is cleared. A pick of
    // "bluetooth" itself passes on to the check below.
    if (pick !== 'bluetooth' && (hasBluetooth || outputs.includes('bluetooth'))) {
      nativeVoiceLog(
        `${TAG} Bluetooth active: clearing manual selection ${pick} to enforce Bluetooth priority.`,
      );
      this.userSelectedOutput = null;
      return;
    }
    // The voice library may not list a device that the phone's own service sees, so either source
    // is enough to keep the pick.
    const isThere =
      outputs.includes(pick) ||
      (pick === 'bluetooth' && hasBluetooth) ||
      (pick === 'headset' && hasExternalWired);
    if (isThere) return;
    nativeVoiceLog(`${TAG} User-selected device ${pick} disconnected. Reverting to automatic routing.`);
    this.userSelectedOutput = null;
  }

  private async apply(
    target: string,
    outputs: readonly string[],
    reason: string,
    decisionReason: string,
    now: number,
  ): Promise<void> {
    const isWatchdog = reason === 'watchdog';
    const isChanged = target !== this.lastAppliedTarget;
    // The rhythm starts again at zero for a new target, so its first repeat is a full interval
    // away.
    if (isChanged) this.forgetTicks();
    // Leaves before the checks for drift and turns, so an unlisted wired device is routed again on
    // every call.
    if (target === 'headset' && !outputs.includes('headset')) return this.routeToExternalWired(reason);
    // Counted before the turn is tested below: the first unchanged check gives 1, the second 2,
    // which is the loudspeaker's turn.
    if (isWatchdog && !isChanged) {
      if (target === 'bluetooth') this.bluetoothWatchdogTicks += 1;
      if (target === 'speaker') this.speakerWatchdogTicks += 1;
    }

    const isAdrift = hasDrifted(target, getRouteInfo());
    const isDue = isChanged || (target === 'speaker' && SPEAKER_MOMENTS.includes(reason));
    const isPeriodic = !isAdrift && !isDue;
    // Without a new target, a special moment or drift, only a watchdog check on its turn goes on.
    // An "audio-device-change" with the same target ends here. `mayReassert` comes last because it
    // logs a warning when it refuses, which should happen only on a turn.
    if (isPeriodic && !(isWatchdog && this.isReassertTick(target) && this.mayReassert(reason, now))) return;

    // Drift found by the watchdog on an unchanged target is still repaired below, but isn't logged
    // or counted as a forced correction.
    const isCorrection = isChanged || !isWatchdog;
    if (isCorrection)
      nativeVoiceLog(`${TAG} FORCED CORRECTION to ${target} (reason: ${reason}, trigger: ${decisionReason})`);
    try {
      // Up to Android 11, a phone call leaves the loudspeaker off. The voice library ignores an output that it believes
      // selected, so another one comes first.
      const isMaybeOff = reason === 'app-resume' && androidApiLevel() < 31;
      if (target === 'speaker' && isMaybeOff) await this.session.selectOutput('earpiece');
      await this.session.selectOutput(target);
      // The phone's own routing follows the library's selection. Bluetooth gets it on drift as
      // well, the loudspeaker only on a correction.
      if (target === 'bluetooth' && (isCorrection || isAdrift)) routeToBluetoothOutput();
      if (target === 'speaker' && isCorrection) routeToSpeakerOutput();
      // Reached only if the selection succeeded. After an error the old value stays, so a new
      // target still counts as changed on the next call and is tried again.
      this.lastAppliedTarget = target;
      this.consecutiveFailures = 0;
      if (isCorrection) {
        this.forcedCorrectionCount += 1;
        nativeVoiceLog(`${TAG} Selected ${target}`);
      } else if (isPeriodic) this.recordPeriodicReassert(now);
    } catch (error) {
      this.consecutiveFailures += 1;
      nativeVoiceWarn(
        `${TAG} Selecting ${target} failed (${this.consecutiveFailures} in a row): ${messageOf(error)}`,
      );
    }
  }

  private isReassertTick(target: string): boolean {
    // Ticks 3, 6, 9 and so on. Targets other than Bluetooth and the loudspeaker have no turn.
    if (target === 'bluetooth') return this.bluetoothWatchdogTicks % BLUETOOTH_REASSERT_TICKS === 0;
    return target === 'speaker' && this.speakerWatchdogTicks % SPEAKER_REASSERT_TICKS === 0;
  }

  private mayReassert(reason: string, now: number): boolean {
    // Tested before the limit per minute, because failed selections aren't recorded there and
    // would never reach it.
    if (this.consecutiveFailures >= MAX_FAILURES) {
      nativeVoiceWarn(
        `${TAG} Periodic watchdog re-assert backed off after ${MAX_FAILURES} consecutive failures (${reason})`,
      );
      return false;
    }
    if (this.canApplyPeriodicReassert(now)) return true;
    nativeVoiceWarn(
      `${TAG} Periodic route re-assert capped (max ${MAX_REASSERTS_A_MINUTE}/min). Backing off (${reason})`,
    );
    return false;
  }

  /** Selects a wired device that the voice library doesn't list. Only the phone's voice service can do that. */
  private async routeToExternalWired(reason: string): Promise<void> {
    let isRouted = routeToWiredOutput();
    // If the calls return false, false and true, the loop waits twice and ends with the third. A
    // first call that succeeds skips it.
    for (let attempt = 1; !isRouted && attempt < WIRED_ATTEMPTS; attempt += 1) {
      await sleep(WIRED_GAP_MS);
      isRouted = routeToWiredOutput();
    }
    // Handing the choice back to the system is the last resort, tried only after the attempts
    // above. If it works, the headset counts as applied.
    if (!isRouted && !releaseToSystemRouting()) {
      nativeVoiceWarn(`${TAG} Could not route to external earphone (${reason}) | ${getRouteInfo()}`);
      // The last applied target stays as it was, and the failure isn't added to the count that
      // stops periodic selections.
      return;
    }
    this.lastAppliedTarget = 'headset';
    this.consecutiveFailures = 0;
    nativeVoiceLog(`${TAG} Routed to external earphone (${reason}) | ${getRouteInfo()}`);
  }

  private forgetTicks(): void {
    this.speakerWatchdogTicks = 0;
    this.bluetoothWatchdogTicks = 0;
  }
}

/** The only instance: rooms, the tools menu and calls share the phone's audio. */
export const audioRouteManager = new AudioRouteManagerService(audioSession);
