package com.tavrio.musicmixer.sound

import java.nio.ByteBuffer
import java.nio.ByteOrder
import kotlin.math.max

/** More than the voice library ever sends at once. */
private const val MAX_COUNT = 960
private const val BYTES = 4
private const val FRAMES_PER_SECOND = 100

/** The voice library's numbers go from -32768 to 32768. */
private const val SCALE = 32_768f

/** Sound reaches us up to this many frames after it was recorded, so the first ones after unmuting are still from before. */
private const val LATE_FRAMES = 5

/**
 * Makes what the room hears from what the microphone records, in frames of 10 ms. [process] runs on the sound thread, which must
 * never wait: it takes no lock and creates no object. Everything else may be called from any thread.
 */
internal class MicrophoneMixer {
  /** Whether the room must not hear the voice. */
  @Volatile var isVoiceDropped = false

  /** From 0 to 1. */
  @Volatile var musicLevel = 1f

  @Volatile var shape = VoiceShape()

  @Volatile var song: Song? = null

  /** Only the first channel arrives here, so the voice could not be kept out of a second one. */
  @Volatile var channelCount = 1

  /** False if the voice library sends something else than expected. Then the voice can't be dropped reliably. */
  @Volatile private var isFrameKnown = true

  val canDropVoice: Boolean get() = isFrameKnown && channelCount == 1

  private val voice = FloatArray(MAX_COUNT)
  private val music = FloatArray(MAX_COUNT)
  private val shaper = VoiceShaper()
  private val voiceSeam = Seam()
  private val musicSeam = Seam()
  private val limiter = Limiter()
  private var lastShape = shape
  private var lastReel: Reel? = null
  private var lastLevel = musicLevel
  private var wasVoiceDropped = false
  private var lateFrames = 0

  /** Replaces the frame in [buffer] with what the room shall hear. */
  fun process(frameLength: Int, buffer: ByteBuffer) {
    lateFrames = if (isVoiceDropped) LATE_FRAMES + 1 else max(0, lateFrames - 1)
    val isDropped = lateFrames > 0
    try {
      val count = buffer.capacity() / BYTES
      isFrameKnown = count == frameLength && count <= MAX_COUNT
      if (isFrameKnown) mix(buffer, count, isDropped) else if (isDropped) silence(buffer)
    } catch (_: Throwable) {
      // The buffer still contains the unchanged voice.
      if (isDropped || isVoiceDropped) silence(buffer)
    }
  }

  private fun silence(buffer: ByteBuffer) {
    for (i in 0 until buffer.capacity() / BYTES) buffer.putFloat(i * BYTES, 0f)
  }

  private fun mix(buffer: ByteBuffer, count: Int, wasDroppedAtStart: Boolean) {
    val rate = count * FRAMES_PER_SECOND
    buffer.order(ByteOrder.nativeOrder())
    for (i in 0 until count) voice[i] = buffer.getFloat(i * BYTES) / SCALE
    shapeVoice(count, rate)
    readMusic(count, rate)
    dropVoice(count, wasDroppedAtStart)

    val level = musicLevel
    val growth = (level - lastLevel) / count
    for (i in 0 until count) {
      lastLevel += growth
      val sound = voiceSeam.join(voice[i]) + musicSeam.join(music[i]) * lastLevel
      buffer.putFloat(i * BYTES, limiter.limit(sound) * SCALE)
    }
    lastLevel = level
  }

  private fun shapeVoice(count: Int, rate: Int) {
    val shape = shape
    if (shape !== lastShape) voiceSeam.begin()
    lastShape = shape
    shaper.process(voice, count, rate, shape)
  }

  private fun readMusic(count: Int, rate: Int) {
    val reel = song?.reelToPlay()
    val isReady = reel != null && reel.read(music, count, rate)
    if (!isReady) music.fill(0f, 0, count)
    val heard = if (isReady) reel else null
    if (heard !== lastReel) musicSeam.begin()
    lastReel = heard
  }

  /** Comes last, so that the voice is also missing from the frame during which the user was muted. */
  private fun dropVoice(count: Int, wasDroppedAtStart: Boolean) {
    val isDropped = wasDroppedAtStart || isVoiceDropped
    if (isDropped != wasVoiceDropped) voiceSeam.begin()
    wasVoiceDropped = isDropped
    if (!isDropped) return
    voice.fill(0f, 0, count)
    shaper.forget()
  }
}
