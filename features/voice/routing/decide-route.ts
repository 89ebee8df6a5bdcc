// Decides where the room's sound plays: on Bluetooth, else on the output that the user has picked, else on a headset,
// else on the loudspeaker.

export interface RouteInput {
  availableOutputs: readonly string[];
  /** The user has not muted room sound. */
  speakerOn: boolean;
  /** A room is loaded. */
  inCall: boolean;
  /** A phone call or the system is using the audio. */
  interruption: boolean;
  platform: string;
  androidApiLevel?: number;
  hasBluetoothPermission?: boolean;
  /** A wired or USB output that only the phone's voice service can see. */
  hasExternalWiredOutput?: boolean;
  hasNativeBluetoothOutput?: boolean;
  userSelectedOutput?: string | null;
}

export interface RouteDecision {
  /** Null keeps the phone's own routing. */
  targetOutput: string | null;
  shouldSelectOutput: boolean;
  audioMode: 'normal' | 'communication';
  micFollowsHeadset: boolean;
  reason: string;
}

const keepPhoneRouting = (
  reason: string,
  audioMode: RouteDecision['audioMode'] = 'normal',
): RouteDecision => ({
  targetOutput: null,
  shouldSelectOutput: false,
  audioMode,
  micFollowsHeadset: false,
  reason,
});

const select = (targetOutput: string, reason: string): RouteDecision => ({
  targetOutput,
  shouldSelectOutput: true,
  audioMode: 'communication',
  micFollowsHeadset: targetOutput !== 'speaker',
  reason,
});

/** Android 12. From this version on, Bluetooth devices need a permission. */
export const BLUETOOTH_PERMISSION_LEVEL = 31;

export function resolveTargetAudioRouteDetailed(input: RouteInput): RouteDecision {
  const { availableOutputs, userSelectedOutput: pick, hasExternalWiredOutput = false } = input;
  const hasBluetooth = availableOutputs.includes('bluetooth') || input.hasNativeBluetoothOutput === true;
  const hasWired = availableOutputs.includes('headset') || hasExternalWiredOutput;
  const isBluetoothAllowed =
    input.platform !== 'android' ||
    (input.androidApiLevel ?? 0) < BLUETOOTH_PERMISSION_LEVEL ||
    input.hasBluetoothPermission !== false;

  if (!input.inCall) return keepPhoneRouting('Not in active voice room');
  if (input.interruption) return keepPhoneRouting('Suspended due to active phone call or OS interruption');
  if (!input.speakerOn) return keepPhoneRouting('Speaker off is absolute (silence)', 'communication');
  if (hasBluetooth) {
    if (isBluetoothAllowed)
      return select(
        'bluetooth',
        'Bluetooth communication device active (SCO/communication profile, highest priority)',
      );
    return hasWired
      ? select('headset', 'BLUETOOTH_CONNECT denied on Android 12+, falling back to wired headset')
      : select('speaker', 'BLUETOOTH_CONNECT denied on Android 12+, falling back to loudspeaker');
  }
  if (pick && (availableOutputs.includes(pick) || (pick === 'headset' && hasExternalWiredOutput)))
    return select(pick, `User manual device picker override: ${pick}`);
  if (hasWired) return select('headset', 'Wired headset active');
  return select('speaker', 'No headset connected: explicitly routing room audio to loudspeaker');
}

/** In the phone's description of the route, the device follows this text: its name, 1 (earpiece) or 2 (loudspeaker). */
const CURRENT_DEVICE = 'commdevicetype=';

/** Whether the phone has moved the sound elsewhere, judged by its description of the route. */
export function hasDrifted(target: string, routeInfo: string): boolean {
  const info = routeInfo.toLowerCase();
  const isAnyOf = (...fragments: string[]) => fragments.some((fragment) => info.includes(fragment));
  switch (target) {
    case 'speaker':
      return isAnyOf('earpiece', `${CURRENT_DEVICE}earpiece`, `${CURRENT_DEVICE}1`);
    case 'bluetooth':
      return (
        isAnyOf(
          `${CURRENT_DEVICE}speaker`,
          `${CURRENT_DEVICE}earpiece`,
          `${CURRENT_DEVICE}2`,
          `${CURRENT_DEVICE}1`,
        ) ||
        (isAnyOf('speakerphone=true') && !isAnyOf('bluetooth'))
      );
    case 'headset':
      // If the phone can't tell the route, assume that it is unchanged.
      return !isAnyOf('headset', 'wired', 'usb', 'unavailable');
    default:
      return false;
  }
}
