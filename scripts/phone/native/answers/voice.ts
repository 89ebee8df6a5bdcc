// The voice library. Its native part runs in Node, so its results are copied into this engine.
import { emit } from '../errors';
import { type AnyFunction, host, type NativeValue } from '../lent';
import { answers } from '../modules';

const copy = (value: NativeValue) => (value === undefined ? value : JSON.parse(JSON.stringify(value)));
const webrtc: Record<string, AnyFunction> = host.voice((event, data) => emit(event, copy(data)));
/**
 * Ids of closed connections. If a call fails after its connection was closed, it never settles, because the library
 * would not catch the error.
 */
const closed = new Set<number>();

answers.native.WebRTCModule = {
  ...Object.fromEntries(
    Object.entries(webrtc).map(([name, work]) => [
      name,
      (...args: NativeValue[]) => {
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
  getUserMedia: (constraints: object, done: AnyFunction) =>
    webrtc.getUserMedia!(constraints, (stream: string, tracks: object[]) => done(stream, copy(tracks))),
  enumerateDevices: (done: AnyFunction) =>
    done([{ deviceId: 'audio-1', label: 'Audio', kind: 'audioinput', groupId: '' }]),
};
answers.native.LivekitReactNativeModule = { getAudioOutputs: () => ['speaker', 'earpiece'] };
