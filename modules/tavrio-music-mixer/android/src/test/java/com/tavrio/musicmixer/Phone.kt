package com.tavrio.musicmixer

import com.tavrio.musicmixer.sound.MicrophoneMixer
import com.tavrio.musicmixer.sound.Song
import com.tavrio.musicmixer.sound.SongDecoder
import com.tavrio.musicmixer.sound.SongListener
import java.nio.ByteBuffer
import java.nio.ByteOrder
import java.util.Collections
import java.util.concurrent.CountDownLatch
import java.util.concurrent.TimeUnit
import kotlin.math.PI
import kotlin.math.abs
import kotlin.math.cos
import kotlin.math.hypot
import kotlin.math.sin
import kotlin.test.assertTrue

internal const val VOICE_HZ = 1000.0
internal const val SONG_HZ = 440.0

internal fun tone(hertz: Double, level: Double = 0.5): (Double) -> Double = { level * sin(2 * PI * hertz * it) }

/** How loud a tone is in a sound, from 0 to 1. */
internal fun FloatArray.levelOf(hertz: Double, rate: Int = 48_000): Double {
  var (across, along) = Pair(0.0, 0.0)
  // A window keeps neighbouring tones apart.
  forEachIndexed { i, value ->
    val weight = value * (1 - cos(2 * PI * i / size))
    across += weight * sin(2 * PI * hertz * i / rate)
    along += weight * cos(2 * PI * hertz * i / rate)
  }
  return 2 * hypot(across, along) / size
}

/** The largest difference between neighbouring samples. A click makes it large. */
internal fun FloatArray.steepest() = (1 until size).maxOf { abs(this[it] - this[it - 1]) }

/** Sends what its microphone picks up through a mixer, as the voice library does. */
internal class Phone(val rate: Int = 48_000, private val voice: (Double) -> Double = { 0.0 }) {
  val mixer = MicrophoneMixer()
  val reports: MutableList<String> = Collections.synchronizedList(mutableListOf())
  private var sent = 0
  private val length = rate / 100
  private val buffer = ByteBuffer.allocateDirect(length * 4)

  /** What the room hears meanwhile. */
  fun send(milliseconds: Int, speech: (Double) -> Double = voice): FloatArray {
    val heard = FloatArray(milliseconds / 10 * length)
    for (frame in 0 until milliseconds / 10) {
      // The buffer arrives anew each time, in Java's byte order.
      val arriving = buffer.duplicate()
      buffer.order(ByteOrder.nativeOrder())
      for (i in 0 until length) buffer.putFloat(i * 4, (speech((sent + i).toDouble() / rate) * 32_768).toFloat())
      mixer.process(length, arriving)
      for (i in 0 until length) heard[frame * length + i] = buffer.getFloat(i * 4) / 32_768
      sent += length
      // Ten times as fast as a real phone. The song's thread has to keep up.
      if (mixer.song != null) Thread.sleep(1)
    }
    return heard
  }

  /** Waits until the beginning of a song is decoded, which takes longer on a busy machine. Then plays it. */
  fun play(decoder: SongDecoder) {
    val isReady = CountDownLatch(1)
    var decoded = 0
    load {
      object : SongDecoder by decoder {
        override fun decode(): Int {
          // The song's thread has already passed on what it decoded before.
          if (decoded > sampleRate / 4) isReady.countDown()
          val count = decoder.decode()
          if (count == SongDecoder.END) isReady.countDown() else decoded += count
          return count
        }
      }
    }
    assertTrue(isReady.await(10, TimeUnit.SECONDS), "the song does not start: $reports")
    mixer.song?.play()
  }

  /** Waits until the song reports something, for ten seconds at most. */
  fun waitForReport() {
    val start = System.nanoTime()
    while (reports.isEmpty() && System.nanoTime() - start < 10_000_000_000) Thread.sleep(5)
  }

  fun load(open: () -> SongDecoder) {
    mixer.song?.stop()
    val listener =
      object : SongListener {
        override fun onEnded() {
          reports.add("ended")
        }

        override fun onError(reason: String) {
          reports.add(reason)
        }
      }
    mixer.song = Song(open, listener)
  }
}

/** A song that consists of one tone. */
internal class ToneSong(
  override val sampleRate: Int = 44_100,
  hertz: Double = SONG_HZ,
  private val seconds: Double = 60.0,
  level: Double = 0.5,
) : SongDecoder {
  private val wave = tone(hertz, level)
  private var at = 0
  override val durationMs = (seconds * 1000).toLong()
  override val samples = FloatArray(1152)

  override fun seekTo(positionMs: Long) {
    at = (positionMs * sampleRate / 1000).toInt()
  }

  override fun decode(): Int {
    val count = minOf(samples.size, (seconds * sampleRate).toInt() - at)
    if (count <= 0) return SongDecoder.END
    for (i in 0 until count) samples[i] = wave((at + i).toDouble() / sampleRate).toFloat()
    at += count
    return count
  }

  override fun close() = Unit
}
