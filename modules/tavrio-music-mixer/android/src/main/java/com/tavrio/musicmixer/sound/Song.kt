package com.tavrio.musicmixer.sound

import java.io.Closeable
import java.util.concurrent.Semaphore
import java.util.concurrent.TimeUnit
import kotlin.concurrent.thread

/** Says in words for the user why a song can't be played. */
internal class UnplayableSong(reason: String) : Exception(reason)

/** A song file that is being decoded. */
internal interface SongDecoder : Closeable {
  /** -1 while unknown. */
  val durationMs: Long

  /** What was decoded last, and its rate. */
  val samples: FloatArray
  val sampleRate: Int

  fun seekTo(positionMs: Long)

  /** Decodes the next part into [samples]. Returns its length, 0 if it isn't ready yet, or [END]. */
  fun decode(): Int

  companion object {
    const val END = -1
  }
}

internal interface SongListener {
  fun onEnded()

  fun onError(reason: String)
}

private const val PAUSE_MS = 10L

/** After this time without a frame, the microphone counts as closed. */
private const val IDLE_NS = 250_000_000L

/** One song, decoded in a thread of its own. [listener] is called in that thread. */
internal class Song(private val open: () -> SongDecoder, private val listener: SongListener) {
  @Volatile private var isPlaying = false

  @Volatile private var isStopped = false

  @Volatile private var start = Start(0)

  @Volatile private var reel: Reel? = null

  /** Wakes the song's thread, which sleeps while the song is paused. */
  private val commands = Semaphore(0)

  /** When the sound thread last asked for sound. */
  @Volatile private var heardNs = 0L
  private var skippedNs = 0L

  /** -1 while unknown. */
  @Volatile var durationMs = -1L
    private set

  val positionMs: Long
    get() {
      val current = reel
      val from = start
      return if (current != null && current.start === from) current.positionMs else from.positionMs
    }

  init {
    thread(name = "song", isDaemon = true, block = ::run)
  }

  fun play() {
    heardNs = System.nanoTime()
    isPlaying = true
    commands.release()
  }

  fun pause() {
    isPlaying = false
  }

  fun seekTo(positionMs: Long) {
    start = Start(positionMs.coerceAtLeast(0))
    commands.release()
  }

  fun stop() {
    isPlaying = false
    isStopped = true
    commands.release()
  }

  /** What the room hears now. For the sound thread. */
  fun reelToPlay(): Reel? {
    if (!isPlaying) return null
    heardNs = System.nanoTime()
    val current = reel
    return if (current != null && current.start === start) current else null
  }

  private fun run() {
    try {
      open().use { decoder ->
        durationMs = decoder.durationMs
        while (!isStopped && !playFrom(start, decoder)) Unit
      }
    } catch (error: Throwable) {
      if (!isStopped) listener.onError((error as? UnplayableSong)?.message ?: "the file can't be read")
    }
  }

  private fun isWanted(from: Start) = !isStopped && start === from

  /** Returns true once the song has been heard to its end, and false if it shall go on elsewhere. */
  private fun playFrom(from: Start, decoder: SongDecoder): Boolean {
    decoder.seekTo(from.positionMs)
    var current: Reel? = null
    while (isWanted(from)) {
      val count = decoder.decode()
      if (count == SongDecoder.END) break
      if (count == 0) continue
      if (current?.sampleRate != decoder.sampleRate) {
        // A few files change their rate on the way.
        current?.let(::finish)
        current = Reel(decoder.sampleRate, from, current?.positionMs ?: from.positionMs)
        reel = current
      }
      write(current, decoder.samples, count)
    }
    if (!isWanted(from)) return false
    if (current == null && from.positionMs == 0L) throw UnplayableSong("the file contains no sound")
    current?.let(::finish)
    if (!isWanted(from)) return false
    stop()
    listener.onEnded()
    return true
  }

  private fun write(reel: Reel, samples: FloatArray, count: Int) {
    var done = 0
    while (isWanted(reel.start)) {
      done += reel.write(samples, done, count - done)
      if (done == count) return
      waitFor(reel)
    }
  }

  /** Waits until everything has been heard. */
  private fun finish(reel: Reel) {
    val padding = FloatArray(LowPass.MAX_REACH.toInt())
    write(reel, padding, padding.size)
    reel.complete(padding.size)
    while (isWanted(reel.start) && !reel.isFinished) waitFor(reel)
  }

  /** While the microphone is closed, the song goes on unheard, as it does on this phone's loudspeaker. */
  private fun waitFor(reel: Reel) {
    if (isPlaying) commands.tryAcquire(PAUSE_MS, TimeUnit.MILLISECONDS) else commands.acquire()
    val now = System.nanoTime()
    if (!isPlaying || now - heardNs < IDLE_NS) return
    reel.skip(now - maxOf(heardNs, skippedNs))
    skippedNs = now
  }
}
