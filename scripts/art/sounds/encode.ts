import { spawn } from 'node:child_process';
import { mkdirSync } from 'node:fs';
import { dirname } from 'node:path';
import { type Clip, master, RATE } from './synth';

/** Runs ffmpeg; `feed` writes what it reads. */
export function ffmpeg(
  args: string[],
  feed: (write: (data: Buffer) => Promise<void>) => Promise<void>,
): Promise<void> {
  const child = spawn('ffmpeg', ['-hide_banner', '-loglevel', 'error', '-y', ...args], {
    stdio: ['pipe', 'inherit', 'inherit'],
  });
  const write = (data: Buffer) =>
    new Promise<void>((done, failed) => child.stdin.write(data, (error) => (error ? failed(error) : done())));
  const ended = new Promise<void>((done, failed) => {
    child.once('error', failed);
    child.once('close', (code) => (code ? failed(new Error(`ffmpeg ended with ${code}`)) : done()));
  });
  return Promise.all([ended, feed(write).finally(() => child.stdin.end())]).then(() => {});
}

/** Peaks of steady or noisy clips, which sound louder than others with the same peak. */
const PEAKS = {
  'card_slide.mp3': 0.25,
  'whistle.mp3': 0.45,
  'rocket.mp3': 0.5,
  'get_angry.mp3': 0.6,
};

/** Writes a clip; the file's ending decides the format. */
export function writeSound(file: string, clip: Clip): Promise<void> {
  mkdirSync(dirname(file), { recursive: true });
  const peak = Object.entries(PEAKS).find(([end]) => file.endsWith(end))?.[1];
  const samples = master(clip, peak);
  const raw = ['-f', 'f32le', '-ar', String(RATE), '-ac', '1', '-i', 'pipe:0'];
  return ffmpeg([...raw, '-map_metadata', '-1', '-b:a', '80k', file], (write) =>
    write(Buffer.from(samples.buffer)),
  );
}
