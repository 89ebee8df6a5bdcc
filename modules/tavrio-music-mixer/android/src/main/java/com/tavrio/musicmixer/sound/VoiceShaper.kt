package com.tavrio.musicmixer.sound

import kotlin.math.PI
import kotlin.math.abs
import kotlin.math.floor
import kotlin.math.max
import kotlin.math.pow
import kotlin.math.sin

/** How the voice is changed: [pitch] and [formant] in semitones. [hasGate] silences the noise between words. */
internal class VoiceShape(val pitch: Double = 0.0, val formant: Double = 0.0, val hasGate: Boolean = false) {
  val ratio = 2.0.pow(pitch / 12)
  val brightness = formant / 12
}

/** The rate for which the numbers below were chosen. */
private const val USUAL_RATE = 48_000

/** The pitch is changed with this many of the last samples. */
private const val WINDOW = 2048

/** The gate closes below this volume. */
private const val QUIET = 0.012

private const val MASK = WINDOW * 2 - 1

/** Changes a voice exactly as `public/voice-shaper.js` does in browsers. Change both together. */
internal class VoiceShaper {
  /** The last samples, and where the next one goes. */
  private val past = FloatArray(WINDOW * 2)
  private var at = 0

  /** How far back in the window the first reading head is, from 0 to 1. */
  private var phase = 0.0

  /** The low part of the sound. */
  private var low = 0.0

  /** The gate: the recent volume, how far it is open, and the deep noise that it removes. */
  private var level = 0.0
  private var opening = 1.0
  private var rumble = 0.0

  /** These depend on the rate, so that a voice sounds the same at each. */
  private var rate = 0
  private var window = 0.0
  private var lowPart = 0.0
  private var rumblePart = 0.0
  private var fading = 0.0
  private var openingPart = 0.0

  private fun setRate(newRate: Int) {
    rate = newRate
    val slowness = USUAL_RATE.toDouble() / newRate
    val adapted = { part: Double -> if (newRate == USUAL_RATE) part else 1 - (1 - part).pow(slowness) }
    window = WINDOW / max(1.0, slowness)
    lowPart = adapted(0.15)
    rumblePart = adapted(0.0105)
    openingPart = adapted(0.005)
    fading = 0.9997.pow(slowness)
  }

  /** Removes every trace of the voice, so that what was said before can't be heard later. */
  fun forget() {
    past.fill(0f)
    low = 0.0
    level = 0.0
    opening = 1.0
    rumble = 0.0
  }

  fun process(sound: FloatArray, count: Int, newRate: Int, shape: VoiceShape) {
    if (newRate != rate) setRate(newRate)
    for (i in 0 until count) {
      past[at] = sound[i]
      var value = if (shape.pitch == 0.0) sound[i].toDouble() else shift(shape.ratio)
      at = (at + 1) and MASK
      if (shape.formant != 0.0) {
        low += lowPart * (value - low)
        value += shape.brightness * (value - 2 * low)
      }
      if (shape.hasGate) value = gate(value)
      sound[i] = value.toFloat()
    }
    // Processors are slow with numbers that are almost zero.
    if (abs(low) < 1e-15) low = 0.0
    if (abs(rumble) < 1e-15) rumble = 0.0
  }

  private fun gate(value: Double): Double {
    rumble += rumblePart * (value - rumble)
    val clean = value - rumble
    level = max(abs(clean), level * fading)
    val wanted = if (level > QUIET) 1.0 else (level / QUIET) * (level / QUIET)
    opening += openingPart * (wanted - opening)
    return clean * opening
  }

  /** The sound [delay] samples ago. Between two samples it is mixed from both. */
  private fun before(delay: Double): Double {
    val place = at - delay + past.size * 2
    val index = floor(place).toInt()
    val rest = place - index
    return past[index and MASK] * (1 - rest) + past[(index + 1) and MASK] * rest
  }

  /**
   * Changes the pitch like a tape that is played at another speed. Two heads read it, because each has to jump back again and
   * again, and is silent meanwhile.
   */
  private fun shift(ratio: Double): Double {
    phase = (phase + (1 - ratio) / window + 1) % 1
    val other = (phase + 0.5) % 1
    val wave = sin(PI * phase)
    val weight = wave * wave
    return before(phase * window + 1) * weight + before(other * window + 1) * (1 - weight)
  }
}
