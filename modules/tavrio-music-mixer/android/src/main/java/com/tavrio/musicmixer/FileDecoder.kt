package com.tavrio.musicmixer

import android.content.Context
import android.media.MediaCodec
import android.media.MediaExtractor
import android.media.MediaFormat
import android.net.Uri
import com.tavrio.musicmixer.sound.Encoding
import com.tavrio.musicmixer.sound.SongDecoder
import com.tavrio.musicmixer.sound.UnplayableSong
import com.tavrio.musicmixer.sound.readMono

private const val WAIT_US = 5_000L

/** Compressed sound depends on what came before it, so decoding begins a little earlier. */
private const val WARM_UP_US = 100_000L

/** A file that ends this much before its stated length is damaged. */
private const val MAX_MISSING_US = 5_000_000L

/** Decodes a song with what the phone offers. */
internal class FileDecoder(context: Context, address: Uri) : SongDecoder {
  private val extractor = MediaExtractor()
  private val format: MediaFormat
  private var codec: MediaCodec
  private val kind: String
  private val lengthUs: Long
  private val info = MediaCodec.BufferInfo()
  private var encoding = Encoding.BITS_16
  private var channels = 1

  /** Everything before this time is skipped. */
  private var wantedUs = 0L
  private var reachedUs = 0L
  private var isRead = false
  private var isDecoded = false
  private var hasInput = false
  private var hasOutput = false

  override var samples = FloatArray(0)
    private set
  override var sampleRate = 0
    private set
  override val durationMs get() = if (lengthUs > 0) lengthUs / 1000 else -1

  init {
    try {
      extractor.setDataSource(context, address, null)
      val formats = (0 until extractor.trackCount).map(extractor::getTrackFormat)
      val track = formats.indexOfFirst { it.getString(MediaFormat.KEY_MIME)?.startsWith("audio/") == true }
      if (track < 0) throw UnplayableSong("the file contains no sound")
      extractor.selectTrack(track)
      format = formats[track]
      kind = format.getString(MediaFormat.KEY_MIME)!!
      lengthUs = if (format.containsKey(MediaFormat.KEY_DURATION)) format.getLong(MediaFormat.KEY_DURATION) else -1
      codec = start()
    } catch (error: Throwable) {
      extractor.release()
      throw error
    }
  }

  private fun start(): MediaCodec {
    var made: MediaCodec? = null
    try {
      made = MediaCodec.createDecoderByType(kind)
      made.configure(format, null, null, 0)
      made.start()
      return made
    } catch (_: Exception) {
      made?.release()
      throw UnplayableSong("this phone can't play files of the type ${kind.removePrefix("audio/")}")
    }
  }

  override fun seekTo(positionMs: Long) {
    wantedUs = positionMs * 1000
    extractor.seekTo(maxOf(0, wantedUs - WARM_UP_US), MediaExtractor.SEEK_TO_PREVIOUS_SYNC)
    if (hasOutput) codec.flush()
    else if (hasInput) {
      // Before its first output, a codec forgets the file's description when it is flushed.
      codec.release()
      codec = start()
    }
    reachedUs = wantedUs
    isRead = false
    isDecoded = false
    hasInput = false
  }

  override fun decode(): Int {
    if (isDecoded) return end()
    feed()
    val index = codec.dequeueOutputBuffer(info, WAIT_US)
    if (index == MediaCodec.INFO_OUTPUT_FORMAT_CHANGED) readFormat(codec.outputFormat)
    if (index < 0) return 0
    hasOutput = true
    try {
      isDecoded = info.flags and MediaCodec.BUFFER_FLAG_END_OF_STREAM != 0
      return if (info.size > 0) take(index) else 0
    } finally {
      codec.releaseOutputBuffer(index, false)
    }
  }

  private fun feed() {
    while (!isRead) {
      val index = codec.dequeueInputBuffer(0)
      val buffer = if (index < 0) return else codec.getInputBuffer(index)!!
      val size = extractor.readSampleData(buffer, 0)
      hasInput = true
      if (size < 0) {
        isRead = true
        codec.queueInputBuffer(index, 0, 0, 0, MediaCodec.BUFFER_FLAG_END_OF_STREAM)
        return
      }
      val isEncrypted = extractor.sampleFlags and MediaExtractor.SAMPLE_FLAG_ENCRYPTED != 0
      if (isEncrypted) throw UnplayableSong("the file is protected")
      codec.queueInputBuffer(index, 0, size, extractor.sampleTime, 0)
      extractor.advance()
    }
  }

  private fun readFormat(format: MediaFormat) {
    sampleRate = format.getInteger(MediaFormat.KEY_SAMPLE_RATE)
    channels = format.getInteger(MediaFormat.KEY_CHANNEL_COUNT)
    val isNamed = format.containsKey(MediaFormat.KEY_PCM_ENCODING)
    encoding = if (isNamed) Encoding.of(format.getInteger(MediaFormat.KEY_PCM_ENCODING)) else Encoding.BITS_16
  }

  private fun take(index: Int): Int {
    val sound = codec.getOutputBuffer(index)!!
    if (sampleRate == 0) readFormat(codec.outputFormat)
    val frameBytes = encoding.bytes * channels
    val early = ((wantedUs - info.presentationTimeUs) * sampleRate / 1_000_000).coerceIn(0L, (info.size / frameBytes).toLong())
    sound.limit(info.offset + info.size)
    sound.position(info.offset + early.toInt() * frameBytes)
    val count = sound.remaining() / frameBytes
    if (samples.size < count) samples = FloatArray(count)
    reachedUs = info.presentationTimeUs
    return readMono(sound, encoding, channels, samples)
  }

  private fun end(): Int {
    // The length of an MP3 file is often only an estimate.
    val isExact = kind != MediaFormat.MIMETYPE_AUDIO_MPEG
    if (isExact && reachedUs < lengthUs - MAX_MISSING_US) throw UnplayableSong("the file ends too early")
    return SongDecoder.END
  }

  override fun close() {
    codec.release()
    extractor.release()
  }
}
