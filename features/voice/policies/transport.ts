// Adapts the voice connection to difficult networks.
import { FATAL_CODES } from './reconnect';

export type IceTransportPolicy = 'all' | 'relay';

/** ICE finds the network path of the audio. From the second failure on, every other attempt uses only relay servers. */
export const computeIceTransportPolicy = (forceRelay: boolean, failures: number): IceTransportPolicy =>
  forceRelay || (failures >= 2 && failures % 2 === 0) ? 'relay' : 'all';

/** Fields that errors of REST, the voice library and the phone may have. */
export interface ConnectFailure {
  name?: unknown;
  message?: unknown;
  status?: number;
  statusCode?: number;
  code?: unknown;
  reason?: unknown;
  reasonName?: unknown;
  data?: { code?: unknown };
  response?: { status?: number; data?: { code?: unknown }; headers?: unknown };
  isTokenFetchError?: boolean;
}

/**
 * The error's own status wins over the one in its response. Only null and undefined are passed
 * over, so a status of 0 is returned as it is.
 */
export const statusOf = (error: ConnectFailure): number | undefined =>
  error.status ?? error.response?.status ?? error.statusCode;

export const codeOf = (error: ConnectFailure): unknown =>
  error.code ?? error.data?.code ?? error.response?.data?.code;

/** Refusals. Another transport doesn't help against them. */
const REFUSALS: readonly unknown[] = [...FATAL_CODES, 'INVALID_PASSWORD', 'ROOM_FULL'];
/**
 * Must be the number 5 to match; the text '5' doesn't. A reason given by name is compared
 * separately.
 */
const CLIENT_TIMEOUT = 5;
/**
 * Expects lower case, which the caller provides. The word boundary before "ice" keeps "the price
 * failed" from matching, and `\s+` accepts several spaces.
 */
const ICE_FAILURE = /\bice(\s+connection)?\s+(failed|disconnected)\b|\bice\s+gathering\s+timed\s+out\b/;

/** Whether the media connection failed, so that another transport is worth trying. */
export function isIceOrTransportFailure(error: unknown): boolean {
  // The checks run from certain refusals to guesses from the text. The order matters because a
  // refusal may also mention the connection: status 503 with the message 'peer connection' must
  // give false.
  if (!error) return false;
  const failure = error as ConnectFailure;
  const name = String(failure.name ?? '').toLowerCase();
  if (failure.isTokenFetchError || name === 'tokenfetcherror' || name === 'apierror') return false;
  const status = statusOf(failure);
  // A missing or zero status decides nothing. Other codes below 500, such as 408 and 429, are left
  // to the checks that follow.
  if (status && ([401, 403, 404].includes(status) || status >= 500)) return false;
  if (REFUSALS.includes(codeOf(failure))) return false;

  // Errors without a message are turned into text whole, so a thrown string is searched as well.
  const message = String(failure.message ?? error).toLowerCase();
  const has = (text: string) => message.includes(text);
  if (name === 'negotiationerror' || has('negotiation timed out')) return true;
  // The name alone isn't enough, because a connection error can have other causes. Without a sign
  // of a timeout, it still has to match one of the texts below.
  if (name === 'connectionerror') {
    const isTimeout =
      failure.reason === CLIENT_TIMEOUT || String(failure.reasonName ?? '').toLowerCase() === 'timeout';
    if (isTimeout || has('connection has timed out')) return true;
  }
  return (
    has('could not establish pc connection') ||
    has('peerconnection') ||
    has('peer connection') ||
    ICE_FAILURE.test(message)
  );
}

export interface NetworkMeasure {
  rttMs?: number;
  packetLossPercent?: number;
  bandwidthKbps?: number;
  isUdpBlocked?: boolean;
}

export interface NetworkDecision {
  isWeakLink: boolean;
  suggestedBitrateBps: number;
  maxSpeakerSubscriptions: number;
  pauseMusic: boolean;
  enableRed: boolean;
  enableDtx: boolean;
  statusKey: 'voiceWeak' | 'voiceChoppy' | 'voiceListening';
  displayIndicator: string;
}

/**
 * A choppy link counts as weak too, since only 'voiceListening' clears `isWeakLink`. The music
 * pauses only in the worst case.
 */
const decision = (
  suggestedBitrateBps: number,
  pauseMusic: boolean,
  statusKey: NetworkDecision['statusKey'],
  displayIndicator: string,
): NetworkDecision => ({
  isWeakLink: statusKey !== 'voiceListening',
  suggestedBitrateBps,
  maxSpeakerSubscriptions: 4,
  pauseMusic,
  enableRed: false,
  enableDtx: false,
  statusKey,
  displayIndicator,
});

const WEAK = decision(20_000, true, 'voiceWeak', 'Weak connection');
const CHOPPY = decision(24_000, false, 'voiceChoppy', 'Voice choppy');
const GOOD = decision(32_000, false, 'voiceListening', 'Listening');

export function computeAdaptiveNetworkDecision(measure: NetworkMeasure): NetworkDecision {
  // A value that wasn't measured counts as ideal, so an empty measure gives the decision for a
  // good link.
  const { rttMs = 0, packetLossPercent = 0, bandwidthKbps = Infinity, isUdpBlocked = false } = measure;
  // One bad value is enough, and the worst case is tested first: 350 ms with 40 kbps is weak, not
  // choppy. The limits are inclusive, so 80 kbps is choppy and 81 is good. Callers get a copy, so
  // changing the result leaves the shared constants intact.
  if (rttMs >= 600 || packetLossPercent >= 8 || bandwidthKbps <= 45 || isUdpBlocked) return { ...WEAK };
  if (rttMs >= 300 || packetLossPercent >= 3 || bandwidthKbps <= 80) return { ...CHOPPY };
  return { ...GOOD };
}
