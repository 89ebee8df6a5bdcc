// The page that plays the sandbox's own films. It understands the calls that the client sends
// to a video site's player.
import type { Film } from '../../world/films';

/** Runs in the page. The picture only depends on the film's time, so that all phones show the same. */
function play({ durationSec }: Pick<Film, 'durationSec'>) {
  // This function reaches the page as source text, so it can use its argument and what the browser
  // offers, but no import or constant of this module. The ids it looks up must exist in the markup
  // below.
  const part = (id: string) => document.getElementById(id)!;
  const canvas = part('light') as HTMLCanvasElement;
  const pen = canvas.getContext('2d')!;
  // The film's time at the last change of state or seek. While playing, the time since startedAt
  // is added to it.
  let position = 0;
  let startedAt = 0;
  // As video sites number the states of their players: -1 not started, 0 ended, 1 playing, 2 paused.
  let state = -1;
  let sound: { context: AudioContext; volume: GainNode } | null = null;
  let volume = 100;
  let isMuted = false;
  let lastNote = -1;

  // With position 30 and a start 5 seconds ago, this gives 35 while playing and 30 otherwise, kept
  // between 0 and the film's length.
  const now = () => {
    const time = state === 1 ? position + (performance.now() - startedAt) / 1000 : position;
    return Math.min(durationSec, Math.max(0, time));
  };
  const say = (event: string, info?: unknown) => parent.postMessage(JSON.stringify({ event, info }), '*');
  const tell = () => say('infoDelivery', { currentTime: now(), playerState: state });
  // State changes and seeks all pass through here, which keeps position, startedAt and state
  // consistent. The default for time is evaluated before state changes, so pausing still captures
  // the playing time.
  const become = (next: number, time = now()) => {
    position = time;
    startedAt = performance.now();
    // Seeking within the same state sends the new time but no onStateChange.
    const hasChanged = next !== state;
    state = next;
    if (hasChanged) say('onStateChange', state);
    tell();
    document.body.classList.toggle('playing', state === 1);
    part('toggle').setAttribute('aria-label', state === 1 ? 'Pause video' : 'Play video');
  };
  const setLoudness = () => {
    // Full volume gives a gain of 100 / 900, about 0.11. Before the first start there is no sound,
    // and start applies the stored values later.
    if (sound) sound.volume.gain.value = isMuted ? 0 : volume / 900;
  };
  const start = () => {
    // Starting at the end of the film begins again from 0.
    become(1, now() >= durationSec ? 0 : now());
    // Created once, at the first start, and reused after a pause. Browsers may keep audio
    // suspended until the user has acted, hence the resume below.
    sound ??= (() => {
      const context = new AudioContext();
      const gain = context.createGain();
      gain.connect(context.destination);
      return { context, volume: gain };
    })();
    setLoudness();
    void sound.context.resume();
  };
  const stop = () => become(2);

  const calls: Record<string, (...args: number[]) => void> = {
    playVideo: start,
    pauseVideo: stop,
    // Seeking in an ended film plays it again, while a paused one stays paused at the new time.
    seekTo: (seconds = 0) => become(state === 0 ? 1 : state, Math.min(durationSec, Math.max(0, seconds))),
    setVolume(next = 100) {
      volume = next;
      setLoudness();
    },
    mute() {
      isMuted = true;
      setLoudness();
    },
    unMute() {
      isMuted = false;
      setLoudness();
    },
  };
  addEventListener('message', ({ source, data }) => {
    // Only strings from the embedding window count. Other messages are ignored before JSON.parse
    // could throw on them.
    if (source !== parent || typeof data !== 'string') return;
    const message = JSON.parse(data) as { event: string; func?: string; args?: number[] };
    // The embedding client opens the conversation with listening and gets onReady with the current
    // time in return. Other messages name a function, and names missing in calls are ignored.
    if (message.event === 'listening') {
      say('onReady');
      tell();
    } else if (message.func) calls[message.func]?.(...(message.args ?? []));
  });

  part('toggle').addEventListener('click', () => (state === 1 ? stop() : start()));
  part('bar').addEventListener('click', ({ clientX }) => {
    const { left, width } = part('bar').getBoundingClientRect();
    // A click 50 pixels into a bar of 200 gives 30 seconds in a film of 120.
    calls.seekTo!(((clientX - left) / width) * durationSec);
  });
  part('full').addEventListener('click', () =>
    document.fullscreenElement ? document.exitFullscreen() : document.documentElement.requestFullscreen(),
  );

  // 125 seconds become 2:05. Hours are not split off, so 3725 seconds become 62:05.
  const clock = (seconds: number) =>
    `${Math.floor(seconds / 60)}:${String(Math.floor(seconds % 60)).padStart(2, '0')}`;
  // Semitones above the base tone of 220 Hz.
  const NOTES = [0, 2, 4, 7, 9, 12, 9, 7, 4, 7, 2, 4];
  const pluck = (time: number) => {
    // Two beats a second. As draw calls this on every frame, lastNote keeps a beat from sounding
    // more than once.
    const beat = Math.floor(time * 2);
    if (!sound || state !== 1 || beat === lastNote) return;
    lastNote = beat;
    const tone = sound.context.createOscillator();
    const envelope = sound.context.createGain();
    tone.type = 'triangle';
    // The melody follows from the beat alone, so it is the same on all phones. Steps of 5 visit
    // all 12 notes, and every 8 beats the pattern shifts by one. Beat 9 gives (45 + 1) % 12 = 10,
    // so 2 semitones and about 247 Hz.
    tone.frequency.value = 220 * 2 ** (NOTES[(beat * 5 + (beat >> 3)) % NOTES.length]! / 12);
    envelope.gain.value = 1;
    // The tone fades with a time constant of 0.35 seconds and is below 1% when it is stopped at
    // 1.8, which avoids an audible click.
    envelope.gain.setTargetAtTime(0, sound.context.currentTime + 0.05, 0.35);
    tone.connect(envelope).connect(sound.volume);
    tone.start();
    tone.stop(sound.context.currentTime + 1.8);
  };
  const draw = () => {
    const time = now();
    // No timer ends the film; this frame loop notices it. The test for state 1 makes that happen
    // once.
    if (state === 1 && time >= durationSec) become(0, durationSec);
    const [width, height] = [innerWidth, innerHeight];
    // Assigning a size resets the canvas even if it is equal, so it is done only after a real
    // change.
    if (canvas.width !== width || canvas.height !== height) Object.assign(canvas, { width, height });
    const slow = time / 14;
    // The scale stays between 1.06 and 1.22. That leaves at least 3% of spare picture on each
    // side, more than the shift uses, so no edge shows.
    part('scene').style.transform =
      `scale(${1.14 + 0.08 * Math.sin(slow)}) translate(${2.5 * Math.sin(slow * 0.7)}%, ${2 * Math.cos(slow)}%)`;
    pen.clearRect(0, 0, width, height);
    // Each speck is computed from its index and the time, without stored positions, so seeking
    // needs no catching up. The remainder of 1 wraps it around: at 10 seconds the first one is at
    // 8% of the width and 30% above the bottom.
    for (let i = 0; i < 46; i++) {
      const x = ((i * 0.618 + time * (0.008 + 0.002 * (i % 5))) % 1) * width;
      const y = height - ((i * 0.377 + time * (0.03 + 0.01 * (i % 4))) % 1) * height;
      pen.globalAlpha = 0.25 + 0.45 * Math.abs(Math.sin(time + i));
      pen.fillStyle = i % 3 ? '#ffe9b0' : '#ffffff';
      pen.beginPath();
      // An end angle of 7 exceeds a full turn of about 6.28, so the circle is closed.
      pen.arc(x, y, 0.8 + (i % 4) * 0.6, 0, 7);
      pen.fill();
    }
    part('done').style.width = `${(100 * time) / durationSec}%`;
    part('time').textContent = `${clock(time)} / ${clock(durationSec)}`;
    pluck(time);
    requestAnimationFrame(draw);
  };
  // Reports the time four times a second, also while paused.
  setInterval(tell, 250);
  draw();
}

/**
 * The ampersand has to be replaced first, or the one in &lt; would be escaped again. Quotes stay
 * as they are, so this suits text between tags and not attribute values.
 */
const escaped = (text: string) => text.replaceAll('&', '&amp;').replaceAll('<', '&lt;');

// The compiler adds calls of `__name` to inner functions, so the page has to define such a function.
export const filmPage = ({ title, channelTitle, thumbnail, durationSec }: Film) => `<!doctype html>
<html lang="en"><meta charset="utf-8"><meta name="viewport" content="width=device-width"><title>${escaped(title)}</title>
<style>
*{box-sizing:border-box}html,body{height:100%;margin:0;overflow:hidden;background:#000;color:#fff;font:600 13px/1.3 system-ui}
#scene,canvas,.shade{position:absolute;inset:0}#scene{background:url(${thumbnail}) center 40%/cover}
.shade{background:linear-gradient(#0009,#0000 30%,#0000 62%,#000c)}
h1{position:absolute;left:12px;top:10px;margin:0;font-size:14px;text-shadow:0 1px 4px #000}h1 small{display:block;font-weight:400;opacity:.8}
button{border:0;background:none;color:#fff;font:inherit;cursor:pointer;padding:6px}
#toggle{position:absolute;inset:0 0 40px;width:100%;display:grid;place-items:center}
#toggle i{width:56px;height:56px;border-radius:50%;background:#000a;display:grid;place-items:center;transition:opacity .3s}
#toggle i::after{content:"";border:11px solid #0000;border-left:18px solid #fff;border-right:0;margin-left:5px}
.playing #toggle i{opacity:0}
.row{position:absolute;left:12px;right:6px;bottom:2px;display:flex;align-items:center;gap:10px}
#bar{flex:1;height:20px;display:flex;align-items:center;cursor:pointer}#bar::before{content:"";position:absolute}
#track{width:100%;height:4px;border-radius:2px;background:#fff5;overflow:hidden}#done{height:100%;background:#ef2f3c}
#full{width:32px;height:32px}#full::after{content:"";display:block;width:14px;height:11px;border:2px solid #fff;border-radius:2px;margin:auto}
</style>
<div id="scene"></div><canvas id="light"></canvas><div class="shade"></div>
<h1>${escaped(title)}<small>${escaped(channelTitle)}</small></h1>
<button id="toggle" aria-label="Play video"><i></i></button>
<div class="row"><span id="time"></span><div id="bar"><div id="track"><div id="done"></div></div></div><button id="full" aria-label="Full screen"></button></div>
<script>const __name = (one) => one; (${play})(${JSON.stringify({ durationSec })})</script></html>`;
