// Runs on the browser's sound thread: moves the pitch of a voice, colours it, and closes the gate while nobody speaks.
// Phones do the same in `VoiceShaper.kt` of modules/tavrio-music-mixer. `scripts/test-kotlin.mts` compares the two.

/** The pitch is changed with this many of the last samples. */
const WINDOW = 2048;
/** The gate closes below this volume. */
const QUIET = 0.012;

class VoiceShaper extends AudioWorkletProcessor {
  static get parameterDescriptors() {
    return ['pitch', 'formant', 'gate'].map((name) => ({ name, defaultValue: 0, automationRate: 'k-rate' }));
  }

  constructor() {
    super();
    // The last samples, and where the next one goes.
    this.past = new Float32Array(WINDOW * 2);
    this.at = 0;
    // How far back in the window the first reading head is, from 0 to 1.
    this.phase = 0;
    // The low part of the sound.
    this.low = 0;
    // The gate: the recent volume, how far it is open, and the deep noise that it removes.
    this.level = 0;
    this.opening = 1;
    this.rumble = 0;
  }

  /** The sound `delay` samples ago. Between two samples it is mixed from both. */
  before(delay) {
    const { past, at } = this;
    const place = at - delay + past.length * 2;
    const index = Math.floor(place);
    const rest = place - index;
    return past[index % past.length] * (1 - rest) + past[(index + 1) % past.length] * rest;
  }

  /**
   * Changes the pitch like a tape that is played at another speed. Two heads read it, because each has to jump back
   * again and again, and is silent meanwhile.
   */
  shift(ratio) {
    this.phase = (this.phase + (1 - ratio) / WINDOW + 1) % 1;
    const other = (this.phase + 0.5) % 1;
    const weight = Math.sin(Math.PI * this.phase) ** 2;
    return this.before(this.phase * WINDOW + 1) * weight + this.before(other * WINDOW + 1) * (1 - weight);
  }

  process([[input]], [[output]], { pitch: [pitch], formant: [formant], gate: [gate] }) {
    if (!input) return true;
    const ratio = 2 ** (pitch / 12);
    const brightness = formant / 12;
    for (let i = 0; i < input.length; i += 1) {
      this.past[this.at] = input[i];
      let sound = pitch === 0 ? input[i] : this.shift(ratio);
      this.at = (this.at + 1) % this.past.length;
      if (formant !== 0) {
        this.low += 0.15 * (sound - this.low);
        sound += brightness * (sound - 2 * this.low);
      }
      if (gate > 0) {
        this.rumble += 0.0105 * (sound - this.rumble);
        sound -= this.rumble;
        this.level = Math.max(Math.abs(sound), this.level * 0.9997);
        const wanted = this.level > QUIET ? 1 : (this.level / QUIET) ** 2;
        this.opening += 0.005 * (wanted - this.opening);
        sound *= this.opening;
      }
      output[i] = sound;
    }
    return true;
  }
}

registerProcessor('voice-shaper', VoiceShaper);
