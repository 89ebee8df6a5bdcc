// Phones with a voice. Each is a separate Chromium whose microphone picks up a tone, by which the others recognise
// it.
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { dirname, join } from 'node:path';
import { chromium, type Page } from '@playwright/test';
import { chromiumPath, quietChromium } from './chromium';
import { openAs, type World } from './test';

const SAMPLE_RATE = 48_000;

/**
 * Writes a WAV file with a tone. It pulses four times a second, so that noise suppression takes it for a
 * voice.
 */
export function toneFile(hertz: number, seconds = 4): string {
  const samples = seconds * SAMPLE_RATE;
  const wav = Buffer.alloc(44 + samples * 2);
  // The header of a file with one channel and 16 bits per sample.
  wav.write('RIFF', 0);
  wav.writeUInt32LE(wav.length - 8, 4);
  wav.write('WAVEfmt ', 8);
  wav.writeUInt32LE(16, 16);
  wav.writeUInt16LE(1, 20);
  wav.writeUInt16LE(1, 22);
  wav.writeUInt32LE(SAMPLE_RATE, 24);
  wav.writeUInt32LE(SAMPLE_RATE * 2, 28);
  wav.writeUInt16LE(2, 32);
  wav.writeUInt16LE(16, 34);
  wav.write('data', 36);
  wav.writeUInt32LE(samples * 2, 40);
  for (let i = 0; i < samples; i += 1) {
    const time = i / SAMPLE_RATE;
    const loudness = 0.5 - 0.5 * Math.cos(2 * Math.PI * 4 * time);
    wav.writeInt16LE(Math.round(12_000 * loudness * Math.sin(2 * Math.PI * hertz * time)), 44 + i * 2);
  }
  const file = join(mkdtempSync(join(tmpdir(), 'tavrio-tone-')), 'tone.wav');
  writeFileSync(file, wav);
  return file;
}

/** Runs in the page before any other script, and collects the audio tracks that it receives. */
function keepReceivedTracks() {
  const received: MediaStreamTrack[] = [];
  const Original = window.RTCPeerConnection;
  window.RTCPeerConnection = class extends Original {
    constructor(configuration?: RTCConfiguration) {
      super(configuration);
      this.addEventListener('track', ({ track }) => {
        if (track.kind === 'audio') received.push(track);
      });
    }
  };
  Object.assign(window, { received });
}

/** Listens for half a second and returns the tones it heard, rounded to a hundred hertz. */
async function listen(): Promise<number[]> {
  const { received } = window as unknown as { received: MediaStreamTrack[] };
  const live = received.filter((track) => track.readyState === 'live' && !track.muted);
  const context = new AudioContext();
  const ears = live.map((track) => {
    const ear = context.createAnalyser();
    ear.fftSize = 8192;
    context.createMediaStreamSource(new MediaStream([track])).connect(ear);
    return { ear, spectrum: new Float32Array(ear.frequencyBinCount), loudest: -Infinity, hertz: 0 };
  });
  for (const end = performance.now() + 500; performance.now() < end; ) {
    await new Promise((resolve) => setTimeout(resolve, 40));
    for (const one of ears) {
      one.ear.getFloatFrequencyData(one.spectrum);
      one.spectrum.forEach((level, bin) => {
        if (level <= one.loudest) return;
        one.loudest = level;
        one.hertz = (bin * context.sampleRate) / one.ear.fftSize;
      });
    }
  }
  await context.close();
  const heard = ears.filter(({ loudest }) => loudest > -50).map(({ hertz }) => Math.round(hertz / 100) * 100);
  return [...new Set(heard)].sort((a, b) => a - b);
}

export interface Phone {
  page: Page;
  /** The tones that this phone is playing now. */
  hears: () => Promise<number[]>;
  close: () => Promise<void>;
}

/** Opens a phone with `name` signed in, whose microphone picks up a tone. */
export async function openPhone(world: World, name: string, hertz: number): Promise<Phone> {
  const tone = toneFile(hertz);
  const browser = await chromium.launch({
    executablePath: chromiumPath(),
    args: [...quietChromium, `--use-file-for-fake-audio-capture=${tone}`],
  });
  const context = await browser.newContext({
    baseURL: world.origin,
    viewport: { width: 393, height: 852 },
    locale: 'en-IN',
  });
  await context.addInitScript(keepReceivedTracks);
  const page = await context.newPage();
  await openAs(page, name);
  const close = async () => {
    await browser.close();
    rmSync(dirname(tone), { recursive: true });
  };
  return { page, hears: () => page.evaluate(listen), close };
}
