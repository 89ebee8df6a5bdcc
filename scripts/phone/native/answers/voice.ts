// The voice library. Its native part runs in Node, so its results are copied into this engine.
import { emit } from '../errors';
import { type Crossing, host, type Work } from '../lent';
import { answers } from '../modules';

const copy = (value: Crossing) => (value === undefined ? value : JSON.parse(JSON.stringify(value)));
const webrtc: Record<string, Work> = host.voice((event, data) => emit(event, copy(data)));
/**
 * Closed connections. The library does not catch errors of calls that were still running, so these never
 * settle.
 */
const closed = new Set<number>();

answers.native.WebRTCModule = {
  ...Object.fromEntries(
    Object.entries(webrtc).map(([name, work]) => [
      name,
      (...args: Crossing[]) => {
        if (name === 'peerConnectionClose') closed.add(args[0]);
        const answer = work(...args);
        if (typeof answer?.then !== 'function') return copy(answer);
        return answer.then(copy, (error: Error) => {
          if (!closed.has(args[0])) throw error;
          return new Promise(() => {});
        });
      },
    ]),
  ),
  getUserMedia: (constraints: object, done: Work) =>
    webrtc.getUserMedia!(constraints, (stream: string, tracks: object[]) => done(stream, copy(tracks))),
  enumerateDevices: (done: Work) =>
    done([{ deviceId: 'audio-1', label: 'Audio', kind: 'audioinput', groupId: '' }]),
};
answers.native.LivekitReactNativeModule = { getAudioOutputs: () => ['speaker', 'earpiece'] };
