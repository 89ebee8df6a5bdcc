package com.tavrio.musicmixer.sound

import java.nio.ByteBuffer
import java.nio.ByteOrder
import kotlin.math.abs

/** How decoded sound is stored. The numbers are Android's, from `AudioFormat`. */
internal enum class Encoding(val id: Int, val bytes: Int) {
  BITS_16(2, 2),
  BITS_8(3, 1),
  FLOAT(4, 4),
  BITS_24(21, 3),
  BITS_32(22, 4);

  companion object {
    fun of(id: Int): Encoding = entries.find { it.id == id } ?: throw UnplayableSong("the file has an unknown format")
  }
}

/** Mixes the channels of decoded sound into one, and returns how many samples there were. */
internal fun readMono(sound: ByteBuffer, encoding: Encoding, channels: Int, into: FloatArray): Int {
  sound.order(ByteOrder.nativeOrder())
  val count = sound.remaining() / (encoding.bytes * channels)
  for (i in 0 until count) {
    var sum = 0f
    for (channel in 0 until channels) sum += readSample(sound, encoding)
    into[i] = sum / channels
  }
  return count
}

private fun readSample(sound: ByteBuffer, encoding: Encoding): Float =
  when (encoding) {
    Encoding.BITS_16 -> sound.getShort() / 32_768f
    Encoding.BITS_8 -> ((sound.get().toInt() and 0xff) - 128) / 128f
    // A broken file may contain infinite values, which would silence everything after them.
    Encoding.FLOAT -> sound.getFloat().takeIf { abs(it) < 8 } ?: 0f
    Encoding.BITS_24 -> {
      val low = (sound.get().toInt() and 0xff) or ((sound.get().toInt() and 0xff) shl 8)
      (low or (sound.get().toInt() shl 16)) / 8_388_608f
    }
    Encoding.BITS_32 -> sound.getInt() / 2_147_483_648f
  }
