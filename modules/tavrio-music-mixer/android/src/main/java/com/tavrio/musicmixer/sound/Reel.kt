package com.tavrio.musicmixer.sound

import java.util.concurrent.atomic.AtomicBoolean
import kotlin.math.PI
import kotlin.math.ceil
import kotlin.math.cos
import kotlin.math.max
import kotlin.math.min
import kotlin.math.sin

/** About a second. A power of two. */
private const val SIZE = 1 shl 16
private const val MASK = (SIZE - 1).toLong()

/** While a song is decoded too slowly, it pauses until this much is ready, instead of stuttering. */
private const val MIN_READY_MS = 60

/**
 * The sound of a song from the place where it was started. The song's thread writes it and the sound thread reads it, and neither
 * ever waits for the other.
 */
internal class Reel(val sampleRate: Int, val start: Start, private val firstMs: Long = start.positionMs) {
  private val samples = FloatArray(SIZE)

  /** Counts all samples so far. Only the song's thread changes it. */
  @Volatile private var written = 0L

  /** Samples before this one are no longer needed. Only the reader changes it. */
  @Volatile private var released = -LowPass.MAX_REACH

  /** Where the song ends, once that is known. */
  @Volatile private var end = Long.MAX_VALUE

  /** The next sample to be read, and how far the reader is on its way to the one after it. */
  private var place = 0L
  private var rest = 0.0
  private var isStarved = true

  /** Usually the sound thread reads. While it has nothing to do, the song's thread does. */
  private val isBeingRead = AtomicBoolean()

  @Volatile var positionMs = firstMs
    private set

  @Volatile var isFinished = false
    private set

  /** Adds up to [count] samples, and returns how many there was room for. */
  fun write(sound: FloatArray, from: Int, count: Int): Int {
    val first = written
    val fitting = min(count.toLong(), released + SIZE - first).toInt()
    for (i in 0 until fitting) samples[((first + i) and MASK).toInt()] = sound[from + i]
    written = first + fitting
    return fitting
  }

  /** Marks the end. [padding] samples of silence have been written after it. */
  fun complete(padding: Int) {
    end = written - padding
  }

  /** Reads the next [count] samples at another [rate]. False if they are not ready: [into] then contains silence. */
  fun read(into: FloatArray, count: Int, rate: Int): Boolean {
    into.fill(0f, 0, count)
    if (!isBeingRead.compareAndSet(false, true)) return false
    try {
      val step = sampleRate.toDouble() / rate
      if (!isReady(step * count, LowPass.reach(step))) return false
      if (step == 1.0 && rest == 0.0) copy(into, count) else convert(into, count, step)
      moveOn()
      return true
    } finally {
      isBeingRead.set(false)
    }
  }

  /** Goes on without being heard. */
  fun skip(nanoseconds: Long) {
    if (!isBeingRead.compareAndSet(false, true)) return
    val last = min(end, written - LowPass.MAX_REACH)
    place = max(place, min(last, place + nanoseconds * sampleRate / 1_000_000_000))
    moveOn()
    isBeingRead.set(false)
  }

  private fun isReady(length: Double, reach: Long): Boolean {
    // `end` is set after the last samples were written, so it has to be read first.
    val isComplete = end != Long.MAX_VALUE
    val ready = written - place
    val needed = length.toLong() + 1 + reach
    isStarved = !isComplete && ready < if (isStarved) max(needed, sampleRate * MIN_READY_MS / 1000L) else needed
    return !isStarved
  }

  private fun copy(into: FloatArray, count: Int) {
    val length = min(count.toLong(), end - place).toInt()
    for (i in 0 until length) into[i] = samples[((place + i) and MASK).toInt()]
    place += count
  }

  private fun convert(into: FloatArray, count: Int, step: Double) {
    for (i in 0 until count) {
      if (place >= end) break
      into[i] = LowPass.valueAt(samples, MASK, place, rest, step)
      rest += step
      val whole = rest.toLong()
      place += whole
      rest -= whole
    }
  }

  private fun moveOn() {
    released = place - LowPass.MAX_REACH
    positionMs = firstMs + min(place, end) * 1000 / sampleRate
    isFinished = place >= end
  }
}

/** Where a song was started, or was moved to. */
internal class Start(val positionMs: Long)

/** Finds the value between two samples, and removes the tones that are too high for the new rate. */
internal object LowPass {
  /** Zero crossings of the filter on each side. */
  private const val WIDTH = 10
  private const val STEPS = 128
  private const val LENGTH = WIDTH * STEPS

  /** Part of the tones that is kept. */
  private const val KEPT = 0.92

  /** Enough to convert 192 kHz to 16 kHz. */
  const val MAX_REACH = WIDTH * 12L + 2

  private val curve = FloatArray(LENGTH + 1) { heightAt(it.toDouble() / STEPS).toFloat() }
  private val slope = FloatArray(LENGTH) { curve[it + 1] - curve[it] }

  private fun heightAt(distance: Double): Double {
    val angle = PI * KEPT * distance
    val wave = if (distance == 0.0) 1.0 else sin(angle) / angle
    val place = PI * distance / WIDTH
    // Blackman's window.
    return KEPT * wave * (0.42 + 0.5 * cos(place) + 0.08 * cos(2 * place))
  }

  /** How many samples before and after a place the filter reads. */
  fun reach(step: Double): Long = min(MAX_REACH, ceil(WIDTH * max(1.0, step)).toLong() + 1)

  fun valueAt(samples: FloatArray, mask: Long, place: Long, rest: Double, step: Double): Float {
    val shrink = min(1.0, 1 / step)
    val stride = STEPS * shrink
    val before = sum(samples, mask, place, -1, rest * stride, stride)
    return (before + sum(samples, mask, place + 1, 1, (1 - rest) * stride, stride)) * shrink.toFloat()
  }

  private fun sum(samples: FloatArray, mask: Long, from: Long, direction: Int, first: Double, stride: Double): Float {
    var total = 0f
    var index = from
    var at = first
    while (at < LENGTH) {
      val whole = at.toInt()
      total += samples[(index and mask).toInt()] * (curve[whole] + slope[whole] * (at - whole).toFloat())
      at += stride
      index += direction
    }
    return total
  }
}
