package com.tavrio.musicmixer

import com.tavrio.musicmixer.sound.VoiceShape
import com.sun.management.ThreadMXBean
import java.lang.management.ManagementFactory
import java.nio.ByteBuffer
import kotlin.math.abs
import kotlin.math.sqrt
import kotlin.test.assertEquals
import kotlin.test.assertTrue

private fun FloatArray.loudness() = sqrt(sumOf { it.toDouble() * it } / size * 2)

internal fun testMix() {
  for (rate in listOf(8_000, 22_050, 44_100, 48_000, 96_000)) {
    for (microphone in listOf(48_000, 16_000)) {
      test("sends a song of $rate Hz at its volume and pitch to a microphone of $microphone Hz") {
        val phone = Phone(microphone)
        phone.mixer.musicLevel = 0.6f
        phone.play(ToneSong(rate))
        phone.send(100)
        val heard = phone.send(1000)
        assertEquals(0.3, heard.levelOf(SONG_HZ, microphone), 0.003)
        // Anything but the tone would make it louder.
        assertEquals(0.3, heard.loudness(), 0.003)
      }
    }
  }

  test("removes tones that are too high for the microphone") {
    val phone = Phone(16_000)
    phone.play(ToneSong(hertz = 10_000.0))
    phone.send(100)
    assertTrue(phone.send(300).loudness() < 0.005)
  }

  test("sends a song and a voice together, and turns both down if they are too loud") {
    val phone = Phone(voice = tone(VOICE_HZ, 0.9))
    phone.play(ToneSong(level = 0.9))
    val start = phone.send(100)
    val heard = phone.send(1000)
    assertTrue((start + heard).all { abs(it) < 32_767.5f / 32_768 }, "it is clipped")
    val (song, voice) = listOf(SONG_HZ, VOICE_HZ).map { heard.levelOf(it) }
    assertEquals(song, voice, 0.01)
    assertTrue(song > 0.45, "it is too quiet: $song")
    val rest = sqrt(heard.loudness().let { it * it } - song * song - voice * voice)
    assertTrue(rest < 0.02, "it is distorted: $rest")
  }

  test("does not click when a song starts, pauses, moves, gets louder or ends, or when the voice is dropped") {
    val phone = Phone(voice = tone(220.0, 0.3))
    val mixer = phone.mixer
    var heard = phone.send(50)
    fun then(action: () -> Unit) {
      action()
      Thread.sleep(30)
      heard += phone.send(73 * 10)
    }
    then { phone.play(ToneSong(seconds = 20.0, level = 0.5)) }
    then { mixer.song?.pause() }
    then { mixer.song?.play() }
    then { mixer.song?.seekTo(5_003) }
    then { mixer.musicLevel = 0.2f }
    then { mixer.isVoiceDropped = true }
    then { mixer.isVoiceDropped = false }
    then { mixer.shape = VoiceShape(3.0, 1.0) }
    then { mixer.song?.seekTo(19_700) }
    phone.waitForReport()
    assertEquals(listOf("ended"), phone.reports)
    assertTrue(heard.steepest() < 0.06, "a step of ${heard.steepest()}")
  }
}

internal fun testSpeed() {
  val phone = Phone()
  phone.mixer.shape = VoiceShape(5.5, 2.4, true)
  phone.play(ToneSong())
  val buffer = ByteBuffer.allocateDirect(480 * 4)
  val threads = ManagementFactory.getThreadMXBean() as ThreadMXBean
  val times = mutableListOf<Double>()
  var garbage = 0L
  repeat(60) { round ->
    // The song's thread refills its buffer meanwhile.
    Thread.sleep(25)
    val bytesBefore = threads.currentThreadAllocatedBytes
    val start = System.nanoTime()
    for (frame in 0 until 100) phone.mixer.process(480, buffer)
    val time = System.nanoTime() - start
    if (round >= 30) {
      garbage += threads.currentThreadAllocatedBytes - bytesBefore
      times += time / 100 / 1e6
    }
  }
  // On a busy machine, other programs slow most rounds down.
  val time = times.min()
  println("A frame of 10 ms takes %.3f ms".format(time))
  test("mixes a frame in less than 0.2 ms") { assertTrue(time < 0.2, "$time ms") }
  test("creates no garbage on the sound thread") { assertEquals(0, garbage / 3000) }
}
