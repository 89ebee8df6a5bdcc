package com.tavrio.musicmixer

import android.net.Uri
import com.livekit.reactnative.LiveKitReactNative
import com.livekit.reactnative.audio.processing.AudioProcessingController
import com.tavrio.musicmixer.sound.MicrophoneMixer
import com.tavrio.musicmixer.sound.Song
import com.tavrio.musicmixer.sound.SongListener
import com.tavrio.musicmixer.sound.VoiceShape
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition

/**
 * All starts of JavaScript share these two. After a restart, the voice library goes on calling the processor that it was given
 * before. If that were another one, it would keep dropping the voice, and nothing could reach it any more.
 */
private val mixer = MicrophoneMixer()
private val processor = CaptureProcessor(mixer)

/** JavaScript calls these functions on its own thread, and waits for them. */
class TavrioMusicMixerModule : Module() {
  private val recorder = Recorder { appContext.reactContext }
  private var attachedTo: AudioProcessingController? = null
  private var pitch = 0.0
  private var formant = 0.0
  private var isVoiceChanged = false
  private var hasGate = false

  override fun definition() = ModuleDefinition {
    Name("TavrioMusicMixer")
    Events("onEnded", "onError")

    Function("attach") { attach() }
    Function("load") { address: String -> load(Uri.parse(address)) }
    Function("play") { mixer.song?.play() }
    Function("pause") { mixer.song?.pause() }
    Function("stop") { stop() }
    Function("seekTo") { positionMs: Double -> mixer.song?.seekTo(positionMs.toLong()) }
    Function("getPositionMs") { (mixer.song?.positionMs ?: 0L).toDouble() }
    Function("getDurationMs") { (mixer.song?.durationMs ?: -1L).toDouble() }
    Function("setGain") { level: Double -> mixer.musicLevel = level.toFloat().coerceIn(0f, 1f) }
    Function("setDropVoice") { isDropped: Boolean -> dropVoice(isDropped) }

    Function("isVoiceChangerAvailable") { true }
    Function("setVoiceChangerActive") { isActive: Boolean ->
      isVoiceChanged = isActive
      shapeVoice()
    }
    Function("setVoiceChangerParams") { newPitch: Double, newFormant: Double ->
      pitch = newPitch.coerceIn(-12.0, 12.0)
      formant = newFormant.coerceIn(-12.0, 12.0)
      shapeVoice()
    }
    Function("setSuperNoiseCancellation") { isEnabled: Boolean ->
      hasGate = isEnabled
      shapeVoice()
    }

    OnDestroy {
      stop()
      // The connection to the room may outlive JavaScript, which can no longer mute the user.
      mixer.isVoiceDropped = true
      recorder.mute()
    }
  }

  /** Null before the voice library has started. Each start of it has a controller of its own. */
  private fun findController(): AudioProcessingController? =
    try {
      LiveKitReactNative.audioProcessingController
    } catch (_: IllegalStateException) {
      null
    }

  private fun isAttached() =
    findController().let { it != null && it === attachedTo && it.capturePostProcessor === processor }

  private fun attach(): Boolean {
    if (!isAttached()) {
      val controller = findController() ?: return false
      controller.capturePostProcessor = processor
      attachedTo = controller
    }
    if (mixer.isVoiceDropped) recorder.mute() else recorder.unmute()
    return mixer.canDropVoice
  }

  private fun dropVoice(isDropped: Boolean) {
    mixer.isVoiceDropped = isDropped
    if (!isDropped) recorder.unmute() else if (isAttached()) recorder.mute()
  }

  private fun shapeVoice() {
    mixer.shape = if (isVoiceChanged) VoiceShape(pitch, formant, hasGate) else VoiceShape(hasGate = hasGate)
  }

  private fun load(address: Uri): Boolean {
    stop()
    val context = appContext.reactContext ?: return false
    if (address.scheme != "content" && address.scheme != "file") return false
    mixer.song = Song({ FileDecoder(context, address) }, Reports())
    return true
  }

  private fun stop() {
    mixer.song?.stop()
    mixer.song = null
  }

  private inner class Reports : SongListener {
    override fun onEnded() = sendEvent("onEnded")

    override fun onError(reason: String) = sendEvent("onError", mapOf("message" to reason))
  }
}
