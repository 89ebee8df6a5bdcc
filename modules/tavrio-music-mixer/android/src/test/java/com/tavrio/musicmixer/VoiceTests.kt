package com.tavrio.musicmixer

import com.tavrio.musicmixer.sound.MicrophoneMixer
import com.tavrio.musicmixer.sound.VoiceShape
import com.tavrio.musicmixer.sound.VoiceShaper
import java.io.File
import java.nio.ByteBuffer
import java.nio.ByteOrder
import kotlin.math.abs
import kotlin.test.assertContentEquals
import kotlin.test.assertEquals
import kotlin.test.assertTrue

private fun read(file: File): FloatArray {
  val numbers = ByteBuffer.wrap(file.readBytes()).order(ByteOrder.LITTLE_ENDIAN).asFloatBuffer()
  return FloatArray(numbers.remaining()).also(numbers::get)
}

internal fun testVoice(voices: File) {
  val original = read(File(voices, "original"))
  for (file in voices.listFiles()!!.filter { it.name != "original" }) {
    test("changes a voice as browsers do, with pitch, formant and gate ${file.name}") {
      val (pitch, formant, gate) = file.name.split(" ").map { it.toDouble() }
      val shaper = VoiceShaper()
      val wanted = read(file)
      val frame = FloatArray(480)
      for (at in 0..original.size - 480 step 480) {
        original.copyInto(frame, 0, at, at + 480)
        shaper.process(frame, 480, 48_000, VoiceShape(pitch, formant, gate > 0))
        for (i in frame.indices) assertEquals(wanted[at + i], frame[i], 1e-5f, "sample ${at + i}")
      }
    }
  }

  for (rate in listOf(16_000, 32_000, 48_000)) {
    test("moves a tone up by an octave at $rate Hz") {
      // The two heads cancel out some other tones, in browsers as well.
      val phone = Phone(rate, tone(375.0))
      phone.mixer.shape = VoiceShape(pitch = 12.0)
      phone.send(200)
      val heard = phone.send(500)
      assertTrue(heard.levelOf(750.0, rate) > 0.2, "the new tone is missing: ${heard.levelOf(750.0, rate)}")
      assertTrue(heard.levelOf(375.0, rate) < 0.02, "the old tone is still there: ${heard.levelOf(375.0, rate)}")
    }
  }

  test("leaves a voice exactly as it is if there is nothing to do") {
    val voice = tone(VOICE_HZ, 0.999)
    val heard = Phone(voice = voice).send(100)
    assertContentEquals(FloatArray(heard.size) { (voice(it / 48_000.0) * 32_768).toFloat() / 32_768 }, heard)
  }
}

/** What is said while the voice is dropped must not change anything that the room hears, now or later. */
internal fun testMutedVoice() {
  fun secret(time: Double) = tone(VOICE_HZ, 0.9)(time) + tone(170.0, 0.3)(time)

  val shapes = mapOf("plain" to VoiceShape(), "changed" to VoiceShape(-7.0, -4.5), "gated" to VoiceShape(5.0, 2.0, true))
  for ((name, shape) in shapes) {
    test("nothing of a $name voice is heard that was dropped from the start") {
      val phone = Phone()
      phone.mixer.isVoiceDropped = true
      phone.mixer.shape = shape
      assertTrue(phone.send(300, ::secret).all { it == 0f })
    }

    test("a $name voice leaves no trace of what was said while it was dropped") {
      val (silent, talking) =
        listOf({ _: Double -> 0.0 }, ::secret).map { whileDropped ->
          val phone = Phone()
          phone.mixer.shape = shape
          val before = phone.send(200, tone(300.0))
          phone.mixer.isVoiceDropped = true
          val meanwhile = phone.send(200, whileDropped)
          phone.mixer.isVoiceDropped = false
          // These frames were recorded before the user pressed the button.
          val late = phone.send(50, whileDropped)
          before + meanwhile + late + phone.send(300, tone(300.0))
        }
      assertContentEquals(silent, talking)
      assertTrue(talking.takeLast(4800).any { abs(it) > 0.1f }, "the voice does not come back")
    }
  }

  test("drops the voice while a song plays, ends, fails and is replaced") {
    val (silent, talking) =
      listOf({ _: Double -> 0.0 }, ::secret).map { voice ->
        val phone = Phone(voice = voice)
        phone.mixer.isVoiceDropped = true
        phone.play(ToneSong(seconds = 0.5))
        val first = phone.send(1000)
        phone.load { throw IllegalStateException() }
        val failed = phone.send(100)
        phone.play(ToneSong())
        first + failed + phone.send(300)
      }
    assertContentEquals(silent, talking)
    assertTrue(talking.copyOf(24_000).levelOf(SONG_HZ) > 0.4, "the first song is missing")
    assertTrue(talking.copyOfRange(52_800, talking.size).levelOf(SONG_HZ) > 0.4, "the next song is missing")
  }

  test("lets the voice through unchanged if the processing fails, but not while it is dropped") {
    val phone = Phone(voice = { 0.5 })
    MicrophoneMixer::class.java.getDeclaredField("shaper").apply { isAccessible = true }.set(phone.mixer, null)
    assertTrue(phone.send(50).all { it == 0.5f })
    phone.mixer.isVoiceDropped = true
    assertTrue(phone.send(50).all { it == 0f })
    phone.mixer.isVoiceDropped = false
    assertTrue(phone.send(100).takeLast(480).all { it == 0.5f })
  }

  test("sends silence instead of a dropped voice if the frame is not as expected, and says so") {
    val phone = Phone(voice = ::secret)
    val buffer = ByteBuffer.allocateDirect(160 * 4)
    fun process(): Boolean {
      for (i in 0 until 160) buffer.putFloat(i * 4, 1000f)
      phone.mixer.process(441, buffer)
      return (0 until 160).all { buffer.getFloat(it * 4) == 1000f }
    }
    assertTrue(process(), "a voice that may be heard has changed")
    phone.mixer.isVoiceDropped = true
    process()
    assertTrue((0 until 160).all { buffer.getFloat(it * 4) == 0f }, "the voice is still there")
    assertEquals(false, phone.mixer.canDropVoice)
    phone.send(10)
    assertEquals(true, phone.mixer.canDropVoice)
    phone.mixer.channelCount = 2
    assertEquals(false, phone.mixer.canDropVoice)
  }
}
