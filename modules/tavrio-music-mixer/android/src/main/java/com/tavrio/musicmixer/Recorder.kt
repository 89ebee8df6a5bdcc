package com.tavrio.musicmixer

import android.content.Context
import android.media.AudioManager
import com.livekit.reactnative.LiveKitReactNative

/**
 * Mutes the sound recorder while the voice is dropped. The mixer alone isn't enough: WebRTC leaves it out while the track is muted
 * (`modules/audio_processing/audio_processing_impl.cc`), and when the track opens for music, a frame from before may still be on its
 * way to the room.
 */
internal class Recorder(private val context: () -> Context?) {
  /** An earlier start of the application's JavaScript may have left it muted. */
  private var isMuted = true

  fun mute() {
    isMuted = true
    setMuted(true)
  }

  fun unmute() {
    if (!isMuted) return
    // The application mutes the recorder during phone calls, and unmutes it afterwards. Up to Android 11, it may do so before this
    // mode ends, so the next call of `unmute` tries again.
    val audio = context()?.getSystemService(AudioManager::class.java)
    if (audio?.mode == AudioManager.MODE_IN_CALL) return
    isMuted = false
    setMuted(false)
  }

  private fun setMuted(isMuted: Boolean) {
    try {
      LiveKitReactNative.audioDeviceModule.setMicrophoneMute(isMuted)
    } catch (_: IllegalStateException) {
      // There is no recorder yet.
    }
  }
}
