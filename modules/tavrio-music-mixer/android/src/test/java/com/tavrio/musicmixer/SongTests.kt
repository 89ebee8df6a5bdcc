package com.tavrio.musicmixer

import com.tavrio.musicmixer.sound.Encoding
import com.tavrio.musicmixer.sound.SongDecoder
import com.tavrio.musicmixer.sound.UnplayableSong
import com.tavrio.musicmixer.sound.readMono
import java.nio.ByteBuffer
import java.nio.ByteOrder
import kotlin.math.abs
import kotlin.test.assertEquals
import kotlin.test.assertTrue

private fun assertNear(wanted: Long, found: Long) = assertTrue(abs(wanted - found) <= 50, "$found ms instead of $wanted ms")

internal fun testSongs() {
  test("tells the position, keeps it in a pause, and moves to another one") {
    val phone = Phone()
    phone.play(ToneSong())
    val song = phone.mixer.song!!
    phone.send(1500)
    assertNear(1500, song.positionMs)
    song.pause()
    phone.send(500)
    Thread.sleep(400)
    assertNear(1500, song.positionMs)
    song.seekTo(40_000)
    assertEquals(40_000, song.positionMs)
    // A paused song is decoded, too.
    Thread.sleep(400)
    song.play()
    phone.send(1000)
    assertNear(41_000, song.positionMs)
    assertEquals(60_000, song.durationMs)
  }

  test("goes on in real time while the microphone is closed") {
    val phone = Phone()
    phone.play(ToneSong())
    phone.send(200)
    val closed = System.nanoTime()
    Thread.sleep(600)
    val closedMs = (System.nanoTime() - closed) / 1_000_000
    assertNear(200 + closedMs, phone.mixer.song!!.positionMs)
    phone.send(200)
    assertNear(400 + closedMs, phone.mixer.song!!.positionMs)
  }

  test("reports the end once, after the last sample was sent") {
    val phone = Phone()
    phone.play(ToneSong(seconds = 0.7))
    val heard = phone.send(690)
    Thread.sleep(50)
    assertEquals(emptyList(), phone.reports)
    assertTrue(heard.takeLast(480).any { abs(it) > 0.4f })
    phone.send(300)
    phone.waitForReport()
    phone.send(300)
    assertEquals(listOf("ended"), phone.reports)
    assertNear(700, phone.mixer.song!!.positionMs)
  }

  test("reports the end if the song is moved beyond it") {
    val phone = Phone()
    phone.play(ToneSong(seconds = 5.0))
    phone.mixer.song!!.seekTo(9_000)
    phone.waitForReport()
    assertEquals(listOf("ended"), phone.reports)
  }

  test("a song that was replaced reports nothing") {
    val phone = Phone()
    phone.play(ToneSong(seconds = 0.2))
    phone.play(ToneSong())
    phone.send(500)
    assertEquals(emptyList(), phone.reports)
  }

  val protected = object : SongDecoder by ToneSong() {
    override fun decode() = throw UnplayableSong("the file is protected")
  }
  val files =
    mapOf<String, () -> SongDecoder>(
      "the file is protected" to { protected },
      "the file can't be read" to { throw java.io.IOException("Failed to instantiate extractor.") },
      "the file contains no sound" to { ToneSong(seconds = 0.0) },
    )
  for ((reason, open) in files) {
    test("reports that $reason, and does not touch the voice") {
      val phone = Phone(voice = tone(VOICE_HZ))
      phone.load(open)
      phone.mixer.song!!.play()
      phone.waitForReport()
      assertEquals(0.5, phone.send(200).levelOf(VOICE_HZ), 0.001)
      assertEquals(listOf(reason), phone.reports)
    }
  }

  test("reads every format of decoded sound, and mixes its channels") {
    fun bytes(size: Int, fill: ByteBuffer.() -> Unit) = ByteBuffer.allocate(size).order(ByteOrder.nativeOrder()).apply(fill).flip()
    val sounds =
      mapOf(
        Encoding.BITS_8 to bytes(2) { put(192.toByte()).put(128.toByte()) },
        Encoding.BITS_16 to bytes(4) { putShort(16_384).putShort(0) },
        Encoding.BITS_24 to bytes(6) { put(0).put(0).put(64).put(0).put(0).put(0) },
        Encoding.BITS_32 to bytes(8) { putInt(1 shl 30).putInt(0) },
        Encoding.FLOAT to bytes(8) { putFloat(0.5f).putFloat(Float.NaN) },
      )
    for ((encoding, sound) in sounds) {
      val into = FloatArray(1)
      assertEquals(1, readMono(sound, encoding, 2, into))
      assertEquals(0.25f, into[0], 1e-6f, encoding.name)
    }
  }
}
