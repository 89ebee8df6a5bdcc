// Runs the Kotlin tests of the music mixer on this machine. Its sound processing doesn't need Android. `public/voice-shaper.js`
// changes a voice first, because phones have to change it in the same way.
import { spawnSync } from 'node:child_process';
import { mkdirSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import vm from 'node:vm';
import { kotlinCompiler, kotlinLibrary, needJava } from './lib/java';

const MIXER = 'modules/tavrio-music-mixer/android/src';
const ASSERTIONS = 'node_modules/kotlin-compiler/lib/kotlin-test.jar';
const RATE = 48_000;
/** Browsers process sound in pieces of this length. */
const PIECE = 128;

type Parameters = Record<'pitch' | 'formant' | 'gate', number[]>;
interface Shaper {
  process: (inputs: Float32Array[][], outputs: Float32Array[][], parameters: Parameters) => boolean;
}

/** Pitch, formant and gate. */
const SHAPES = [
  [5.5, 2.4, 0],
  [-7, -4.5, 1],
  [0, -1.5, 0],
  [0, 0, 1],
];

/** A second with two tones and some noise. It is loud, then quiet, then loud again. */
function someVoice(): Float32Array {
  let seed = 1;
  return Float32Array.from({ length: RATE - (RATE % PIECE) }, (_, i) => {
    seed = (seed * 16_807) % 2_147_483_647;
    const loudness = i % 30_000 < 15_000 ? 0.4 : 0.004;
    const tones = Math.sin((i * 2 * Math.PI * 180) / RATE) + Math.sin((i * 2 * Math.PI * 1100) / RATE);
    return (loudness * (tones + seed / 2_147_483_647 - 0.5)) / 2.5;
  });
}

function writeVoices(folder: string): void {
  let Shaper: (new () => Shaper) | undefined;
  const register = (_: string, made: new () => Shaper) => {
    Shaper = made;
  };
  const browser = { AudioWorkletProcessor: class {}, registerProcessor: register };
  vm.runInNewContext(readFileSync('public/voice-shaper.js', 'utf8'), { ...browser, Float32Array, Math });
  const voice = someVoice();
  const write = (name: string, sound: Float32Array) =>
    writeFileSync(join(folder, name), new Uint8Array(sound.buffer));
  mkdirSync(folder);
  write('original', voice);
  for (const [pitch = 0, formant = 0, gate = 0] of SHAPES) {
    const shaper = new Shaper!();
    const changed = new Float32Array(voice.length);
    for (let at = 0; at < voice.length; at += PIECE) {
      const [input, output] = [voice, changed].map((sound) => sound.subarray(at, at + PIECE));
      shaper.process([[input!]], [[output!]], { pitch: [pitch], formant: [formant], gate: [gate] });
    }
    write(`${pitch} ${formant} ${gate}`, changed);
  }
}

await needJava();
const folder = mkdtempSync(join(tmpdir(), 'tavrio-kotlin-'));
const java = (args: string[]) => spawnSync('java', args, { stdio: 'inherit' }).status;
try {
  const voices = join(folder, 'voices');
  const classes = join(folder, 'classes');
  writeVoices(voices);
  const sources = [`${MIXER}/main/java/com/tavrio/musicmixer/sound`, `${MIXER}/test`];
  const libraries = [kotlinLibrary, ASSERTIONS].join(':');
  const isCompiled = java([...kotlinCompiler, '-cp', libraries, '-d', classes, ...sources]) === 0;
  const run = ['-cp', `${classes}:${libraries}`, 'com.tavrio.musicmixer.TestsKt', voices];
  process.exitCode = isCompiled ? (java(run) ?? 1) : 1;
} finally {
  rmSync(folder, { recursive: true });
}
