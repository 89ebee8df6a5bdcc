package com.tavrio.musicmixer

import com.livekit.reactnative.audio.processing.AudioProcessorInterface
import com.tavrio.musicmixer.sound.MicrophoneMixer
import java.nio.ByteBuffer

/**
 * Receives the microphone's sound from the voice library. How the library calls it is written in the sources of its WebRTC
 * (github.com/webrtc-sdk/webrtc):
 *
 * - `sdk/android/src/jni/pc/external_audio_processor.cc`: only the first channel arrives, as the whole band, although `numBands`
 *   may be 3. `initialize` and `process` never run at the same time. The length of a frame tells the rate.
 * - `sdk/android/src/jni/pc/external_audio_processing_factory.cc`: the buffer is the library's own memory, with numbers of 32 bits
 *   in the processor's byte order. An exception in here would end the application.
 * - `modules/audio_processing/audio_processing_impl.cc`: the numbers go from -32768 to 32768. A frame has 160, 320 or 480 of them.
 *   This runs after noise suppression, and not while the track is muted.
 * - `sdk/android/src/java/org/webrtc/audio/WebRtcAudioRecord.java`: the frames come from the recorder's thread, which has to be back
 *   within 10 ms.
 */
internal class CaptureProcessor(private val mixer: MicrophoneMixer) : AudioProcessorInterface {
  override fun isEnabled() = true

  override fun getName() = "TavrioMusicMixer"

  override fun initializeAudioProcessing(sampleRateHz: Int, numChannels: Int) {
    mixer.channelCount = numChannels
  }

  override fun resetAudioProcessing(newRate: Int) = Unit

  override fun processAudio(numBands: Int, numFrames: Int, buffer: ByteBuffer) = mixer.process(numFrames, buffer)
}
