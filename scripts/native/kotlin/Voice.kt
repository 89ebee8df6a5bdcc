package com.tavrio.app

import android.content.Context
import android.media.AudioAttributes
import android.media.AudioDeviceInfo
import android.media.AudioManager
import android.os.Build
import android.telephony.PhoneStateListener
import android.telephony.TelephonyManager
import androidx.annotation.RequiresApi
import com.livekit.reactnative.LiveKitReactNative
import com.livekit.reactnative.LivekitReactNativeModule
import com.livekit.reactnative.audio.AudioType

/** Sets up the voice library, which must happen before React Native starts. */
internal fun MainApplication.setUpVoice() {
  LiveKitReactNative.setup(this, AudioType.CommunicationAudioType())
  if (Build.VERSION.SDK_INT < Build.VERSION_CODES.S) {
    muteDuringCallsOnOldPhones(this)
    return
  }
  val audio = getSystemService(AudioManager::class.java)
  muteDuringCalls(this, audio)
  keepCallMode(audio)
  keepOffEarpiece(audio)
}

private var isRoomMuted = false

/**
 * During a phone call, Android mutes games and music, but not other voice chats. So the room is muted here. The microphone is,
 * too, because up to Android 9 the room would hear the call.
 */
private fun muteRoom(isInCall: Boolean) {
  // Android reports other changes, too. They must not open the microphone: the music mixer may have muted it.
  if (isInCall == isRoomMuted) return
  isRoomMuted = isInCall
  LiveKitReactNative.audioDeviceModule.setSpeakerMute(isInCall)
  LiveKitReactNative.audioDeviceModule.setMicrophoneMute(isInCall)
}

@RequiresApi(Build.VERSION_CODES.S)
private fun muteDuringCalls(context: Context, audio: AudioManager) {
  // Android reports only changes, and the application may start during a call.
  muteRoom(audio.mode == AudioManager.MODE_IN_CALL)
  audio.addOnModeChangedListener(context.mainExecutor) { muteRoom(it == AudioManager.MODE_IN_CALL) }
}

/** Android itself doesn't keep its listener alive. */
private var callListener: PhoneStateListener? = null

/** Up to Android 11. Later versions would ask for a permission. */
@Suppress("DEPRECATION")
private fun muteDuringCallsOnOldPhones(context: Context) {
  val listener =
    object : PhoneStateListener() {
      override fun onCallStateChanged(state: Int, phoneNumber: String?) =
        muteRoom(state == TelephonyManager.CALL_STATE_OFFHOOK)
    }
  callListener = listener
  context.getSystemService(TelephonyManager::class.java)?.listen(listener, PhoneStateListener.LISTEN_CALL_STATE)
}

/**
 * Some phones end the call mode while voices sound, such as Samsung's with Android 16 (jitsi-meet pull request 17551). The room
 * would then hear its own echo from this phone.
 */
@RequiresApi(Build.VERSION_CODES.S)
private fun MainApplication.keepCallMode(audio: AudioManager) =
  audio.addOnModeChangedListener(mainExecutor) { mode ->
    val isVoiceHeard =
      audio.activePlaybackConfigurations.any { it.audioAttributes.usage == AudioAttributes.USAGE_VOICE_COMMUNICATION }
    if (mode == AudioManager.MODE_NORMAL && isVoiceOn() && isVoiceHeard) audio.mode = AudioManager.MODE_IN_COMMUNICATION
  }

/** Where voices may sound, best first. */
private val OUTPUTS =
  listOf(
    AudioDeviceInfo.TYPE_BLE_HEADSET,
    AudioDeviceInfo.TYPE_BLUETOOTH_SCO,
    AudioDeviceInfo.TYPE_BUILTIN_SPEAKER
  )

/**
 * The voice library reaches only classic Bluetooth headsets. For other Bluetooth devices, Android would choose the earpiece.
 * During another application's call, Android would note our choice and apply it after the call: a headset would play music in
 * the quality of a call. So this concerns only our own voices.
 */
@RequiresApi(Build.VERSION_CODES.S)
private fun MainApplication.keepOffEarpiece(audio: AudioManager) =
  audio.addOnCommunicationDeviceChangedListener(mainExecutor) { device ->
    val isEarpiece = device?.type == AudioDeviceInfo.TYPE_BUILTIN_EARPIECE
    if (isEarpiece && audio.mode == AudioManager.MODE_IN_COMMUNICATION && isVoiceOn()) {
      val devices = audio.availableCommunicationDevices
      // Android throws an exception if the device has disconnected in the meantime.
      runCatching {
        OUTPUTS.firstNotNullOfOrNull { type -> devices.find { it.type == type } }?.let(audio::setCommunicationDevice)
      }
    }
  }

/** Whether the user is in a room or on a date. */
private fun MainApplication.isVoiceOn(): Boolean {
  val context = reactHost.currentReactContext
  val voice = context?.getNativeModule("LivekitReactNativeModule") as? LivekitReactNativeModule
  return voice?.audioManager?.selectedAudioDevice() != null
}
